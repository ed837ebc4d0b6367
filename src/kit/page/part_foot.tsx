import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { footing } from '../layers/messenger';

/**
 * The foot of one part of a page that is filled by several. As over a page's own foot nothing hovers
 * there, and messages stand above it.
 */
export function PartFoot({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const page = box.current!.closest<HTMLElement>('.k-page');
    if (!page) return;
    page.dataset.partFoot = '';
    footing.now += 1;
    return () => {
      delete page.dataset.partFoot;
      footing.now += 1;
    };
  }, []);
  return (
    <div ref={box} className="k-part-foot">
      {children}
    </div>
  );
}

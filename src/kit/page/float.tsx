import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { footing } from '../layers/messenger';
import { useValue } from '../look/use_value';

/**
 * What hovers over a page. On one that holds others it gives way to the foot of the page inside, which
 * may hold a button at its end, and stands above what hovers there.
 *
 * It looks whenever a foot comes or goes. A style that looked into the page by itself would have to be
 * worked out anew with everything that changes there.
 */
export function Float({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const foot = useValue(footing);
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks anew with every other foot
  useLayoutEffect(() => {
    const float = box.current!;
    if (float.closest('[data-covered]')) return;
    const inside = [...float.parentElement!.querySelectorAll('.k-page')].filter(
      (page) => !page.closest('[data-covered]'),
    );
    const some = (marks: string) => inside.some((page) => page.matches(marks));
    float.toggleAttribute('data-gone', some('[data-foot], [data-part-foot], [data-clear]'));
    float.toggleAttribute('data-lifted', some('[data-float]'));
  }, [foot]);
  return (
    <div ref={box} className="k-float">
      <div className="k-float-box">{children}</div>
    </div>
  );
}

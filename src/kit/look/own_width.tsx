import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';

/**
 * For what is laid out by the room it gets itself, which is not the window's: draws its content
 * with that width in pixels, anew whenever it changes.
 */
export function OwnWidth({
  fill,
  children,
}: {
  /** As high as its place too, for a whole page. */
  fill?: boolean;
  children: (width: number) => ReactNode;
}) {
  const box = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState<number | null>(null);
  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    setWidth(element.clientWidth);
    const observer = new ResizeObserver(() => setWidth(element.clientWidth));
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={box} style={{ width: '100%', minWidth: 0, height: fill ? '100%' : undefined }}>
      {width !== null && children(width)}
    </div>
  );
}

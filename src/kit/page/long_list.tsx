import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Column } from '../look/layout';
import { EachPart } from './crash_card';

/** How many rows are drawn at a time: more than a screenful, and quickly done on a cheap phone. */
const BATCH = 30;

interface Props {
  children: ReactNode[];
  /** The place of a row that is there from the start, however far down. */
  always?: number;
}

/** Rows below each other, of which there may be thousands. They are drawn as one comes near them. */
export function LongList({ children, always = -1 }: Props) {
  const end = useRef<HTMLDivElement>(null);
  const [drawn, setDrawn] = useState(BATCH);
  const isCut = drawn < children.length;
  // Looks anew after each batch: the end may still be near then.
  useEffect(() => {
    if (!isCut) return;
    const near = new IntersectionObserver(
      (entries) => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) setDrawn(drawn + BATCH);
      },
      {
        root: end.current!.closest('.k-scroll, .k-stretch, .k-sheet-content'),
        rootMargin: '0px 0px 1000px',
      },
    );
    near.observe(end.current!);
    return () => near.disconnect();
  }, [drawn, isCut]);
  return (
    <Column gap={10} data-key="long-list">
      <EachPart>{children.filter((_, at) => at < drawn || at === always)}</EachPart>
      {isCut && <div ref={end} />}
    </Column>
  );
}

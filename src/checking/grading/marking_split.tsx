import { type CSSProperties, type ReactNode, useEffect, useRef } from 'react';
import type { Held } from './held';
import { keysToPage } from './marking_keys';

/** The pages, and what they are worth: beside each other where there is room, else below. */
export function MarkingSplit(props: {
  held: Held;
  pages: ReactNode;
  marks: ReactNode;
  /** Of the screen's height, for the pages where they stand above. */
  share: number;
}) {
  const box = useRef<HTMLDivElement>(null);
  const { turn } = props.held;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the fields of the item before have gone, and the focus with them
  useEffect(() => keysToPage(box.current!), [turn]);
  return (
    <div ref={box} className="grading-split" style={{ '--share': props.share } as CSSProperties}>
      <div className="grading-work">{props.pages}</div>
      {props.marks}
    </div>
  );
}

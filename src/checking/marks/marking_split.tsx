import type { CSSProperties, ReactNode } from 'react';
import type { HeldItem } from '../grading/held_item';
import { useKeysOnPage } from '../grading/marking_keys';

/** The pages, and what they are worth: beside each other where there is room, else below. */
export function MarkingSplit(props: {
  held: HeldItem;
  pages: ReactNode;
  marks: ReactNode;
  /** Of the screen's height, for the pages where they stand above. */
  share: number;
}) {
  const box = useKeysOnPage(props.held.turn);
  return (
    <div ref={box} className="grading-split" style={{ '--share': props.share } as CSSProperties}>
      <div className="grading-work">{props.pages}</div>
      {props.marks}
    </div>
  );
}

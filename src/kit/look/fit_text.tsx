import './fit_text.css';
import type { CSSProperties } from 'react';
import { textLength } from '../../util/text';

/**
 * At most so wide, in sizes of the letters, is a text on one line. Told from its length: measuring
 * many of them costs a cheap phone a moment.
 */
export const roomOf = (text: string): number => Math.max(1, textLength(text)) * 0.68;

/** A figure on one line, which becomes smaller where its place is too narrow. */
export const FitText = ({ size, children }: { size: number; children: string }) => (
  <div
    className="k-fit"
    style={{ '--size': `${size}px`, '--ems': roomOf(children) } as CSSProperties}
  >
    <span>{children}</span>
  </div>
);

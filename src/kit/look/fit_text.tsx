import './fit_text.css';
import type { CSSProperties } from 'react';
import { textLength } from '../../util/text';

/**
 * At most so wide, in sizes of the letters, is a text on one line. Told from what it is made of:
 * measuring many of them costs a cheap phone a moment.
 */
export function roomOf(text: string): number {
  const narrow = text.match(/[\s/.,:;·|()-]/g)?.length ?? 0;
  const digits = text.match(/[0-9০-৯]/g)?.length ?? 0;
  const percents = text.match(/%/g)?.length ?? 0;
  const letters = textLength(text) - narrow - digits - percents;
  return Math.max(1, narrow * 0.36 + digits * 0.62 + letters * 0.75 + percents * 0.9);
}

/** Figures are mostly bold, and some systems' bold digits are wide. */
const BOLD = 1.13;

/** A figure on one line, which becomes smaller where its place is too narrow. */
export const FitText = ({ size, children }: { size: number; children: string }) => (
  <div
    className="k-fit"
    style={{ '--size': `${size}px`, '--ems': BOLD * roomOf(children) } as CSSProperties}
  >
    <span>{children}</span>
  </div>
);

import './tip.css';
import type { CSSProperties } from 'react';
import type { ShownTip } from './use_tip';

/** Stands above a row, over the thing in it that the tip is about. */
export const Tip = ({ of: { text, at } }: { of: ShownTip }) => (
  <div className="k-tip" style={{ '--at': at } as CSSProperties}>
    {text}
  </div>
);

import './notice.css';
import type { ReactNode } from 'react';

/** A cream box for what a visitor has to know first. */
export function Notice(props: { icon: ReactNode; headline?: string; children: string }) {
  return (
    <div className="invitation-notice">
      {props.icon}
      <div>
        {props.headline && <b>{props.headline}</b>}
        <p>{props.children}</p>
      </div>
    </div>
  );
}

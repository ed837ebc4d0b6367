import './anew.css';
import type { ReactNode } from 'react';
import { Spinner } from '../look/button';

/** Content that a spinner stands for while it is asked for anew. It keeps its room on the page. */
export const Anew = ({ busy, children }: { busy: boolean; children: ReactNode }) => (
  <div className="k-anew">
    <div inert={busy}>{children}</div>
    {busy && (
      <div className="k-anew-wheel">
        <Spinner color="primary" />
      </div>
    )}
  </div>
);

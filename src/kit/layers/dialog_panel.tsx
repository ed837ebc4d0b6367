import type { ReactNode, RefObject } from 'react';
import type { Layer } from '../page/navigator';

/** What the box of a layer's content is given, whatever its kind. */
export interface PanelProps {
  layer: Layer;
  panel: RefObject<HTMLDivElement | null>;
  /** What people who hear the page are told that it is. */
  names: { 'aria-label'?: string; 'aria-labelledby'?: string };
  /** Closes it without an answer, where a touch may do that. */
  dismiss: (() => void) | undefined;
  children: ReactNode;
}

/** Stands in the middle of the screen. */
export function DialogPanel({ panel, names, children }: PanelProps) {
  return (
    <div ref={panel} className="k-panel" tabIndex={-1} role="dialog" aria-modal="true" {...names}>
      {children}
    </div>
  );
}

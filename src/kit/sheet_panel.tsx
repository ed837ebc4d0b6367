/*
 * Draws a dialog as a sheet that follows a downward drag through `dragged`, its only state.
 */
import { type CSSProperties, useState } from 'react';
import type { PanelProps } from './dialog_panel';
import { useDragDown } from './drag_down';

/** Rises from the foot; a finger drags it away, unless it may not be dismissed. */
export function SheetPanel({ panel, names, layer, dismiss, children }: PanelProps) {
  const [dragged, setDragged] = useState(0);
  useDragDown(
    panel,
    dismiss
      ? {
          move: setDragged,
          // The offset is cleared first, so a sheet that stays returns to its place. A drag of 50
          // in 70 ms (0.71) dismisses, in 100 ms (0.5) it does not; beyond 120 speed is not asked.
          end: (way, milliseconds) => {
            setDragged(0);
            if (way > 120 || (way > 40 && way / milliseconds > 0.6)) dismiss();
          },
        }
      : null,
  );
  const style = {
    '--most': `${(layer.options.maxHeight ?? 0.9) * 100}%`,
    transform: dragged ? `translateY(${dragged}px)` : undefined,
  } as CSSProperties;
  return (
    <div
      ref={panel}
      className="k-panel"
      tabIndex={-1}
      role="dialog"
      aria-modal="true"
      {...names}
      style={style}
    >
      <div className="k-handle" />
      <div className="k-sheet-content">{children}</div>
    </div>
  );
}

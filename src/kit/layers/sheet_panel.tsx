import { type CSSProperties, type RefObject, useState } from 'react';
import { useDragDown } from '../page/drag_down';
import type { PanelProps } from './dialog_panel';

/** Rises from the foot; a finger drags it away, unless it may not be dismissed. */
export function SheetPanel({ panel, names, layer, dismiss, children }: PanelProps) {
  const dragged = useDragAway(panel, dismiss);
  const style = { '--most': `${(layer.options.maxHeight ?? 0.9) * 100}%`, ...dragged };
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
      {dismiss && layer.options.handle !== false && <div className="k-handle" />}
      <div className="k-sheet-content">{children}</div>
    </div>
  );
}

/** Lets a finger drag a sheet down, and closes it when that went far or fast enough. */
export function useDragAway(
  panel: RefObject<HTMLElement | null>,
  dismiss: (() => void) | undefined,
): CSSProperties {
  const [dragged, setDragged] = useState(0);
  useDragDown(
    panel,
    dismiss
      ? {
          move: setDragged,
          end: (way, milliseconds) => {
            setDragged(0);
            if (way > 120 || (way > 40 && way / milliseconds > 0.6)) dismiss();
          },
        }
      : null,
  );
  return { transform: dragged ? `translateY(${dragged}px)` : undefined };
}

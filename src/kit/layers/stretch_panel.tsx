import './stretch_panel.css';
import { type CSSProperties, useLayoutEffect } from 'react';
import type { PanelProps } from './dialog_panel';
import { useDragAway } from './sheet_panel';

/**
 * A sheet that grows as it is pulled up. It is scrolled over the page, so that pulling it up and
 * reading on are one movement, with a wheel too.
 */
export function StretchPanel({ panel, names, layer, dismiss, children }: PanelProps) {
  const { least, first, most } = layer.options.heights!;
  const dragged = useDragAway(panel, dismiss);
  useLayoutEffect(() => {
    const box = panel.current!;
    box.scrollTo(0, (box.clientHeight * (first - least)) / most);
  }, [panel, first, least, most]);
  const style = { '--least': least, '--most': most, ...dragged } as CSSProperties;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the way back and the escape key do the same
    <div
      ref={panel}
      className="k-panel k-stretch"
      tabIndex={-1}
      role="dialog"
      aria-modal="true"
      {...names}
      style={style}
      // Its empty upper part lies over the shade: a tap there closes the sheet, as on the shade itself.
      onClick={({ target, currentTarget }) => {
        if (target === currentTarget) dismiss?.();
      }}
    >
      <div className="k-stretched">
        <div className="k-stretch-top">{dismiss && <div className="k-handle" />}</div>
        {children}
      </div>
    </div>
  );
}

import { type CSSProperties, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { PanelProps } from './dialog_panel';

/** Opens below its anchor, or above it where there is more room, and stays inside the screen. */
export function MenuPanel(props: PanelProps) {
  const { panel: box, names, layer, children } = props;
  const { anchor } = layer.options;
  const [place, setPlace] = useState<CSSProperties>({ opacity: 0 });
  const settle = useEffectEvent(() => {
    const stage = box.current?.parentElement?.getBoundingClientRect();
    if (!stage || !box.current) return;
    const from = anchor?.getBoundingClientRect() ?? stage;
    const { offsetWidth: width, scrollHeight: height } = box.current;
    const gap = 8;
    const under = stage.bottom - from.bottom - gap * 2;
    const over = from.top - stage.top - gap * 2;
    const up = under < height && over > under;
    const start = from.left + width > stage.right - gap ? from.right - width : from.left;
    setPlace({
      left: Math.max(gap, Math.min(start - stage.left, stage.width - width - gap)),
      minWidth: Math.min(from.width, stage.width - gap * 2),
      maxWidth: stage.width - gap * 2,
      maxHeight: up ? over : under,
      ...(up
        ? { bottom: stage.bottom - from.top + gap / 2 }
        : { top: from.bottom - stage.top + gap / 2 }),
    });
  });
  useLayoutEffect(() => {
    settle();
    // With the field's focus a phone's keyboard goes, and the screen grows; or more entries come. The menu
    // finds its place anew.
    const sizes = new ResizeObserver(() => settle());
    const { parentElement, firstElementChild } = box.current!;
    for (const one of [parentElement, firstElementChild]) if (one) sizes.observe(one);
    return () => sizes.disconnect();
  }, [box]);
  // The chosen entry of a long list is in sight once the list has its height.
  useLayoutEffect(() => {
    const chosen = document.activeElement;
    if (place.maxHeight && box.current?.contains(chosen))
      chosen?.scrollIntoView({ block: 'center' });
  }, [box, place]);
  return (
    <div ref={box} className="k-panel" tabIndex={-1} role="menu" {...names} style={place}>
      {children}
    </div>
  );
}

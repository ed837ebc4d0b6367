/*
 * Draws the staged layers one over another, each with a shade and a panel whose shape follows the
 * layer's kind. The panel's ref is made with the layer and handed down: the box that is chosen
 * puts it on its element, a sheet listens for drags through it and a menu measures itself through
 * it. A tap on the shade and a drag that went far enough end in the same dismissal, which closes
 * the layer where its options allow that.
 */
import './layers.css';
import {
  type CSSProperties,
  type ReactNode,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { CrashBoundary } from './crash_card';
import { useDragDown } from './drag_down';
import { type Layer, type StagedLayer, stagedLayers } from './navigator';
import { useFocusBack } from './navigator_view';
import { LayerContext, PageContext, titleId } from './page_context';
import { useValue } from './use_value';

/** Every open dialog, sheet and menu; those of covered pages wait unseen. */
export function LayersView() {
  // A leaving layer keeps its key but changes from a LayerView to a bare div, so React unmounts
  // its content and the state in it at once; just the shade remains.
  return useValue(stagedLayers).map((staged) =>
    staged.leaving ? (
      <div key={staged.layer.id} className="k-layer" data-leaving data-kind={staged.layer.kind}>
        <div className="k-shade" />
      </div>
    ) : (
      <LayerView key={staged.layer.id} {...staged} />
    ),
  );
}

function LayerView({ layer, hidden, top }: StagedLayer) {
  const panel = useRef<HTMLDivElement>(null);
  useFocusBack(layer, panel, top);
  const { kind, options } = layer;
  const dismiss = () => {
    // Left unset counts as true; with any other value a tap on the shade does nothing.
    if ((options.dismissible ?? true) === true) layer.close();
  };
  // A layer that isn't on top is inert, so neither focus nor taps reach it.
  return (
    <div className="k-layer" data-kind={kind} data-hidden={hidden || undefined} inert={!top}>
      {/* biome-ignore lint/a11y: the way back and the escape key do the same */}
      <div className="k-shade" onClick={dismiss} />
      <PanelBox layer={layer} panel={panel} onDragged={dismiss}>
        <PageContext value={layer.owner}>
          <LayerContext value={layer}>
            <CrashBoundary>
              <Content layer={layer} />
            </CrashBoundary>
          </LayerContext>
        </PageContext>
      </PanelBox>
    </div>
  );
}

/** Made once, and inside the boundary: a dialog that fails at once takes nothing else along. */
function Content({ layer }: { layer: Layer }) {
  const [content] = useState(() => layer.content(layer.close));
  return content;
}

interface PanelProps {
  layer: Layer;
  panel: React.RefObject<HTMLDivElement | null>;
  onDragged: () => void;
  children: ReactNode;
}

/**
 * What is neither menu nor sheet becomes a dialog. A label in the options names the panel,
 * otherwise the element with the layer's title id does.
 */
function PanelBox({ layer, panel, onDragged, children }: PanelProps) {
  const { kind, options } = layer;
  const common = {
    ref: panel,
    className: 'k-panel',
    tabIndex: -1,
    'aria-label': options.label,
    'aria-labelledby': options.label ? undefined : titleId(layer),
  };
  if (kind === 'menu') {
    return (
      <MenuBox common={common} anchor={options.anchor}>
        {children}
      </MenuBox>
    );
  }
  if (kind === 'sheet') {
    return (
      <SheetBox common={common} layer={layer} onDragged={onDragged}>
        {children}
      </SheetBox>
    );
  }
  return (
    <div {...common} role="dialog" aria-modal="true">
      {children}
    </div>
  );
}

type Common = {
  ref: React.RefObject<HTMLDivElement | null>;
  className: string;
  tabIndex: number;
  'aria-label': string | undefined;
  'aria-labelledby': string | undefined;
};

/** Rises from the foot; a finger drags it away, unless it may not be dismissed. */
function SheetBox(props: {
  common: Common;
  layer: Layer;
  onDragged: () => void;
  children: ReactNode;
}) {
  const { common, layer, onDragged, children } = props;
  const [dragged, setDragged] = useState(0);
  // The same test as for the shade; without it a sheet that can't be dismissed would still follow
  // the finger.
  const free = (layer.options.dismissible ?? true) === true;
  useDragDown(
    common.ref,
    free
      ? {
          move: setDragged,
          end: (way, milliseconds) => {
            setDragged(0);
            // 130 pixels close it at any speed; 60 pixels do in 80 milliseconds (0.75 a
            // millisecond), but not in 200 (0.3).
            if (way > 120 || (way > 40 && way / milliseconds > 0.6)) onDragged();
          },
        }
      : null,
  );
  const style = {
    '--most': `${(layer.options.maxHeight ?? 0.9) * 100}%`,
    transform: dragged ? `translateY(${dragged}px)` : undefined,
  } as CSSProperties;
  return (
    <div {...common} role="dialog" aria-modal="true" style={style}>
      <div className="k-handle" />
      <div className="k-sheet-content">{children}</div>
    </div>
  );
}

/** Opens below its anchor, or above it where there is more room, and stays inside the screen. */
function MenuBox(props: { common: Common; anchor: Element | undefined; children: ReactNode }) {
  const { common, anchor, children } = props;
  // Unseen until measured: the first settle replaces this whole object, and the opacity with it.
  const [place, setPlace] = useState<CSSProperties>({ opacity: 0 });
  const box = common.ref;
  const settle = useEffectEvent(() => {
    const stage = box.current?.parentElement?.getBoundingClientRect();
    if (!stage || !box.current) return;
    const from = anchor?.getBoundingClientRect() ?? stage;
    // The scroll height counts entries that an earlier maximum height cut off, so measuring again
    // still finds the full length.
    const { offsetWidth: width, scrollHeight: height } = box.current;
    const gap = 8;
    const under = stage.bottom - from.bottom - gap * 2;
    const over = from.top - stage.top - gap * 2;
    // On a stage from 0 to 800, an anchor from 700 to 740 leaves 44 under it and 684 over it: a
    // menu 200 high opens upwards, its bottom at 104.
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
    // The keyboard of the field that had the focus goes, and the screen grows under the menu.
    const screen = new ResizeObserver(() => settle());
    if (box.current?.parentElement) screen.observe(box.current.parentElement);
    return () => screen.disconnect();
  }, [box]);
  // The chosen entry of a long list is in sight once the list has its height.
  useLayoutEffect(() => {
    // Skipped on the first pass, which has no maximum height yet; each settle sets a new place and
    // so runs it again.
    const chosen = document.activeElement;
    if (place.maxHeight && box.current?.contains(chosen))
      chosen?.scrollIntoView({ block: 'center' });
  }, [box, place]);
  return (
    <div {...common} role="menu" style={place}>
      {children}
    </div>
  );
}

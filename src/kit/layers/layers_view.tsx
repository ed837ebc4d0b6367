import './layers.css';
import { useRef, useState } from 'react';
import { useValue } from '../look/use_value';
import { CrashBoundary } from '../page/crash_card';
import { type Layer, type StagedLayer, stagedLayers } from '../page/navigator';
import { useFocusBack } from '../page/navigator_view';
import { LayerContext, PageContext, titleId } from '../page/page_context';
import { DialogPanel } from './dialog_panel';
import { MenuPanel } from './menu_panel';
import { SheetPanel } from './sheet_panel';
import { StretchPanel } from './stretch_panel';

/** Every open dialog, sheet and menu; those of covered pages wait unseen. */
export function LayersView() {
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

const panels = { dialog: DialogPanel, sheet: SheetPanel, menu: MenuPanel };

function LayerView({ layer, hidden, top }: StagedLayer) {
  const panel = useRef<HTMLDivElement>(null);
  useFocusBack(layer, panel, top);
  const { kind, options } = layer;
  const { dismissible = true, label } = options;
  const dismiss = dismissible === true ? () => layer.dismiss('touch') : undefined;
  const names = label ? { 'aria-label': label } : { 'aria-labelledby': titleId(layer) };
  const Panel = options.heights ? StretchPanel : panels[kind];
  return (
    <div className="k-layer" data-kind={kind} data-hidden={hidden || undefined} inert={!top}>
      {/* biome-ignore lint/a11y: the way back and the escape key do the same */}
      <div className="k-shade" onClick={dismiss} />
      <Panel layer={layer} panel={panel} names={names} dismiss={dismiss}>
        <PageContext value={layer.owner}>
          <LayerContext value={layer}>
            <CrashBoundary>
              <Content layer={layer} />
            </CrashBoundary>
          </LayerContext>
        </PageContext>
      </Panel>
    </div>
  );
}

/** Makes the layer's content, once. It has a boundary around it: one that fails takes nothing else along. */
function Content({ layer }: { layer: Layer }) {
  const [content] = useState(() => layer.content(layer.close));
  return content;
}

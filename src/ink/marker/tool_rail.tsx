import './tool_rail.css';
import type { Marker } from '../hand/marker';
import { ColorDots, ColorMenu } from './color_picker';
import { MoreMenu, PageButtons, UndoButtons } from './page_actions';
import { SizePicker } from './size_picker';
import { ToolButtons } from './tool_buttons';
import { useRoomy } from './use_roomy';

/** A teacher's tools, at the left of the page. */
export function ToolRail({ marker }: { marker: Marker }) {
  const roomy = useRoomy();
  return (
    <div className="rail-side" data-roomy={roomy || undefined}>
      <div className="rail">
        {roomy ? <RoomyRail marker={marker} /> : <NarrowRail marker={marker} />}
      </div>
    </div>
  );
}

function RoomyRail({ marker }: { marker: Marker }) {
  return (
    <>
      <div className="rail-group">
        <ToolButtons marker={marker} />
        <SizePicker marker={marker} />
        <MoreMenu marker={marker} caption="আরও" />
      </div>
      <hr />
      <ColorDots marker={marker} />
      <hr />
      <div className="rail-group">
        <UndoButtons marker={marker} />
        <PageButtons marker={marker} />
      </div>
    </>
  );
}

function NarrowRail({ marker }: { marker: Marker }) {
  return (
    <>
      <ToolButtons marker={marker} />
      <hr />
      <ColorMenu marker={marker} />
      <SizePicker marker={marker} />
      <hr />
      <div className="rail-group">
        <UndoButtons marker={marker} />
      </div>
      <MoreMenu marker={marker} />
    </>
  );
}

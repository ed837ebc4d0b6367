/*
 * Lays out the tools in one of two arrangements, as the window's width allows. The wide one shows
 * the page's actions as buttons; the narrow one leaves them to the menu. Both only pass the marker
 * down, so when the width changes and one rail replaces the other, the tool in the hand and the
 * ink stay as they were.
 */
import './tool_rail.css';
import type { Marker } from '../hand/marker';
import { ColorDots, ColorMenu } from './color_picker';
import { MoreMenu, PageButtons, UndoButtons } from './page_actions';
import { SizePicker } from './size_picker';
import { ToolButtons } from './tool_buttons';
import { useRoomy } from './use_roomy';

interface Props {
  marker: Marker;
  /** The marks written on the page add up to a total: the tool for marks says so. */
  hasTotal: boolean;
}

/** A teacher's tools, at the left of the page. */
export function ToolRail(props: Props) {
  // False becomes undefined for `data-roomy`, as React would otherwise write "false", and a
  // selector for the bare attribute would still match.
  const roomy = useRoomy();
  return (
    <div className="rail-side" data-roomy={roomy || undefined}>
      <div className="rail">{roomy ? <RoomyRail {...props} /> : <NarrowRail {...props} />}</div>
    </div>
  );
}

function RoomyRail({ marker, hasTotal }: Props) {
  return (
    <>
      <div className="rail-group">
        <ToolButtons marker={marker} hasTotal={hasTotal} />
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

function NarrowRail({ marker, hasTotal }: Props) {
  return (
    <>
      <ToolButtons marker={marker} hasTotal={hasTotal} />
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

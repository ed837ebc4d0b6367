/*
 * Lets a teacher choose a size for the tool in the hand, from a button whose face shows the
 * present one. `sizesOf` names the setting that belongs to the tool, and this key decides both the
 * samples in the menu and the face of the button. A choice goes out through `pickSize`.
 */
import { ALargeSmall } from 'lucide-react';
import { chooseFrom } from '../../kit/layers/menu';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import type { Marker } from '../hand/marker';
import { inkColor } from '../hand/pen';
import { pickSize, sizesOf, stampOf } from '../hand/tools';
import { InkPrefs, PEN_SIZES } from '../ink_settings';
import { RailButton } from './rail_button';
import { STAMPS } from './tool_buttons';

/** How large the tool in the hand draws. */
export function SizePicker({ marker }: { marker: Marker }) {
  const page = usePage();
  const tool = useValue(marker.tool);
  const settings = useValue(InkPrefs.value);
  const { key, title, sizes } = sizesOf(tool);
  const now = settings[key];
  const color = inkColor(settings);
  const Stamp = STAMPS[stampOf(tool, settings.stamp)].icon;

  // `at` is a place in the list of sizes, not a size: for 0, 1 and 2 the stamps are 12, 16 and 20
  // pixels large.
  const sample = (at: number) => {
    if (key === 'stampSize') return <Stamp size={12 + 4 * at} color={color} />;
    if (key === 'textSize') return <b style={{ fontSize: 11 + 4 * at, color }}>১২</b>;
    const height = 1.25 * PEN_SIZES[at]!.size;
    return <i className="rail-line-sample" style={{ height, background: color }} />;
  };
  const entries = sizes.map(({ name }, at) => ({
    value: at,
    label: name,
    icon: <span className="rail-sample">{sample(at)}</span>,
    'data-key': `ink-size-${at}`,
  }));
  // Also reckoned from the place in the list: 5 pixels at 0, 10.6 at 2.
  const dot = 5 + 2.8 * now;
  return (
    <div className="rail-labelled">
      <RailButton
        label={`${title}: ${sizes[now]!.name}`}
        onPress={async (anchor) => {
          const options = { chosen: now, label: title };
          const chosen = await chooseFrom(page, anchor, entries, options);
          // The first size has the value 0, so a test for truth would ignore it.
          if (chosen !== undefined) pickSize(marker, chosen);
        }}
        data-key="ink-size"
      >
        {key === 'stampSize' && <Stamp size={14 + 3 * now} />}
        {key === 'textSize' && <ALargeSmall size={14 + 3 * now} />}
        {key === 'size' && (
          <i className="rail-pen-dot" style={{ width: dot, height: dot, background: color }} />
        )}
      </RailButton>
      <span className="rail-caption">মাপ</span>
    </div>
  );
}

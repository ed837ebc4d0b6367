/*
 * Offers the ink colors in two forms: a row of buttons, and one button that opens a menu. Both
 * follow InkPrefs, so a color chosen elsewhere shows here too. Both pass a place in INK_COLORS to
 * pickColor, which stores it and puts the pen in place of the hand or the eraser.
 */
import { chooseFrom } from '../../kit/layers/menu';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import type { Marker } from '../hand/marker';
import { pickColor } from '../hand/tools';
import { INK_COLORS, InkPrefs } from '../ink_settings';
import { RailButton } from './rail_button';

const dot = (color: string, size: number, chosen: boolean) => (
  <i
    className="rail-dot"
    data-chosen={chosen}
    style={{ width: size, height: size, background: color }}
  />
);

/** The colors beside each other. */
export function ColorDots({ marker }: { marker: Marker }) {
  const settings = useValue(InkPrefs.value);
  return (
    <div className="rail-group">
      {INK_COLORS.map(({ color, name }, at) => (
        <button
          key={color}
          type="button"
          className="rail-color"
          data-key={`ink-color-${at}`}
          aria-label={name}
          title={name}
          aria-pressed={at === settings.color}
          onClick={() => pickColor(marker, at)}
        >
          {dot(color, 18, at === settings.color)}
        </button>
      ))}
    </div>
  );
}

/** The colors as a menu, for a narrow rail. */
export function ColorMenu({ marker }: { marker: Marker }) {
  const page = usePage();
  const settings = useValue(InkPrefs.value);
  // Loading clamps the stored place to the table and the pickers offer only places within it, so
  // the lookup finds a color.
  const { color, name } = INK_COLORS[settings.color]!;
  const entries = INK_COLORS.map((one, at) => ({
    value: at,
    label: one.name,
    icon: dot(one.color, 22, at === settings.color),
    'data-key': `ink-color-${at}`,
  }));
  return (
    <RailButton
      label={`রং: ${name}`}
      onPress={async (anchor) => {
        const options = { chosen: settings.color, label: name };
        const chosen = await chooseFrom(page, anchor, entries, options);
        // Place 0 is the first color, so a plain truth test would ignore it.
        if (chosen !== undefined) pickColor(marker, chosen);
      }}
      data-key="ink-color"
    >
      {dot(color, 22, true)}
    </RailButton>
  );
}

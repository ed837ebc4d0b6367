/*
 * Offers two buttons for reading: one turns the page through the marker, the other goes to
 * `toggleEnhance`. Nothing is kept here: whether the second looks pressed is read from `InkPrefs`,
 * the same setting that the picture is drawn with, so the two agree.
 */
import { Contrast, RotateCwSquare } from 'lucide-react';
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';
import { toggleEnhance } from '../hand/tools';
import { InkPrefs } from '../ink_settings';

/** What helps to read a page that is not to be marked. */
export function ReadingTools({ marker }: { marker: Marker }) {
  const { enhance } = useValue(InkPrefs.value);
  return (
    <>
      <button
        type="button"
        className="marker-round"
        data-key="view-rotate"
        aria-label="পাতা ঘোরান"
        title="পাতা ঘোরান"
        onClick={marker.rotate}
      >
        <RotateCwSquare size={20} />
      </button>
      <button
        type="button"
        className="marker-round"
        data-key="view-enhance"
        aria-label="লেখা গাঢ় করে দেখুন"
        title="লেখা গাঢ় করে দেখুন"
        aria-pressed={enhance}
        onClick={() => toggleEnhance(marker)}
      >
        <Contrast size={20} />
      </button>
    </>
  );
}

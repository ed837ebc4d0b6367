import { preferences } from '../../device/preferences';
import { Value } from '../../util/value';

const KEY = 'khata_pane_open';

/** Whether question paper and answer key stand beside the script, where there is room for them. */
export const paneOpen = new Value(preferences.text(KEY) !== 'false');

export function togglePane(): void {
  paneOpen.now = !paneOpen.now;
  preferences.setText(KEY, String(paneOpen.now));
}

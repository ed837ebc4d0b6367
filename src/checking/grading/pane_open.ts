import { preferences } from '../../device/preferences';
import { useMedia } from '../../kit/look/use_media';
import { useIsWide } from '../../kit/look/wide';
import { Value } from '../../util/value';

const KEY = 'khata_pane_open';

/** Whether question paper and answer key stand beside the script, where there is room for them. */
export const paneOpen = new Value(preferences.text(KEY) !== 'false');

export function togglePane(): void {
  paneOpen.now = !paneOpen.now;
  preferences.setText(KEY, String(paneOpen.now));
}

/**
 * Whether there is room for the pane. A phone held sideways has none; the stylesheets ask by the same
 * media query.
 */
export function useRoomForPane(): boolean {
  const isLow = useMedia('(min-width: 560px) and (max-width: 960px) and (max-height: 480px)');
  return useIsWide() && !isLow;
}

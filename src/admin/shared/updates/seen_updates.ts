import { preferences } from '../../../device/preferences';
import { Value } from '../../../util/value';
import { UPDATES } from './updates';

const KEPT = 'admin_updates_seen';

/** The newest version that was looked at on this device; "-" before the first look. */
export const adminUpdatesSeen = new Value(preferences.text(KEPT) ?? '-');

/**
 * How many versions are newer than the one that was seen last. Where that is unknown, only the newest counts.
 */
export function adminUpdatesUnseen(seen: string): number {
  const at = UPDATES.findIndex(({ version }) => version === seen);
  return at < 0 ? 1 : at;
}

export function markAdminUpdatesSeen(): void {
  const [{ version }] = UPDATES;
  if (adminUpdatesSeen.now === version) return;
  adminUpdatesSeen.now = version;
  preferences.setText(KEPT, version);
}

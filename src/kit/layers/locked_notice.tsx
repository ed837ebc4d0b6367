import { Lock } from 'lucide-react';
import { Icon } from '../look/icon';
import { showSnack } from './messenger';

/** Tells that a feature, though shown, is locked by the administrators for now. */
export function showLockedMessage(name: string): void {
  const icon = <Icon of={Lock} size={18} color="white" />;
  showSnack(`${name} — গোছানোর কাজ চলছে, শীঘ্রই খুলে দেওয়া হবে`, { seconds: 3, icon });
}

import { Lock } from 'lucide-react';
import { showSnack } from './messenger';

/** Tells that a feature, though shown, is locked by the administrators for now. */
export function showLockedMessage(name: string): void {
  const icon = <Lock size={18} color="var(--white)" style={{ flex: 'none' }} />;
  showSnack(`${name} — গোছানোর কাজ চলছে, শীঘ্রই খুলে দেওয়া হবে`, { seconds: 3, icon });
}

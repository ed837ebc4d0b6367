import { inkWaits } from '../ink/saving/ink_waits';

/** What a teacher drew before a restart, and could not be sent, goes out whatever page is opened. */
export async function sendUnsentInk(): Promise<void> {
  if (!(await inkWaits())) return;
  const { sendWaitingInk } = await import('../ink/saving/waiting_ink');
  await sendWaitingInk();
}

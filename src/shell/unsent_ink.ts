import { hasLeftScripts } from '../checking/grading/claims_on_device';
import { hasKeptInk } from '../ink/saving/ink_on_device';

/**
 * What a teacher drew before a restart, and could not be sent, goes out whatever page is opened; and a
 * script that they have left since is free for the others.
 */
export async function sendUnsentInk(): Promise<void> {
  if (await hasKeptInk()) {
    const { sendWaitingInk } = await import('../ink/saving/ink_outbox');
    await sendWaitingInk();
  }
  if (await hasLeftScripts()) {
    const { releaseLeftScripts } = await import('../checking/grading/script_claims');
    await releaseLeftScripts();
  }
}

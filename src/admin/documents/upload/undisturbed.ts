import { keepAwake } from '../../../device/awake';

/** Keeps the screen on while `work` runs, and asks before the client is closed. */
export async function undisturbed<T>(work: () => Promise<T>): Promise<T> {
  const letSleep = keepAwake();
  const stay = (event: BeforeUnloadEvent) => event.preventDefault();
  addEventListener('beforeunload', stay);
  try {
    return await work();
  } finally {
    letSleep();
    removeEventListener('beforeunload', stay);
  }
}

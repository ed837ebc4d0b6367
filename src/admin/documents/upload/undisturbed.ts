import { keepAwake } from '../../../device/awake';

/** While files go up the screen stays on, and who closes the client is asked first. */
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

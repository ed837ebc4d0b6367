import { lineBack } from '../device/line';
import { HttpFailure, Unheard } from '../util/failure';

/** So often a thing is tried at the most. */
const ATTEMPTS = 3;

/** Nobody answered; what was sent may have arrived all the same. */
export const isSilence = (failure: unknown): boolean =>
  failure instanceof Unheard ||
  (failure instanceof HttpFailure && failure.status === null && failure.kind !== 'cancel');

/**
 * Tries up to three times, for what can go out twice without harm. After silence the next attempt waits
 * until the device has a line; `again` tells which other failures are worth one, which then goes out at
 * once.
 */
export async function persist<T>(
  attempt: () => Promise<T>,
  again: (failure: unknown) => boolean = () => false,
): Promise<T> {
  for (let left = ATTEMPTS - 1; ; left--) {
    try {
      return await attempt();
    } catch (failure) {
      const silence = isSilence(failure);
      if (left === 0 || !(silence || again(failure))) throw failure;
      if (silence) await lineBack();
    }
  }
}

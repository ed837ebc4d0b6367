import { lineBack } from '../device/line';
import { HttpFailure, Unheard } from '../util/failure';

/** How often a thing is tried at the most. */
const ATTEMPTS = 3;

/** Nobody answered: what was sent may have arrived all the same. */
const isSilence = (failure: unknown): boolean =>
  (failure instanceof Unheard && failure.trace === 'none') ||
  (failure instanceof HttpFailure && failure.status === null && failure.kind !== 'cancel');

/**
 * Tries up to three times, for what can go out twice without harm. After silence the next attempt waits
 * until the device has a line, and one without a line doesn't count; `again` tells which other failures
 * are worth another attempt, which then goes out at once.
 */
export async function persist<T>(
  attempt: () => Promise<T>,
  again: (failure: unknown) => boolean = () => false,
): Promise<T> {
  for (let left = ATTEMPTS - 1; ; left--) {
    try {
      return await attempt();
    } catch (failure) {
      if (isSilence(failure)) left += Number(await lineBack());
      else if (!again(failure)) throw failure;
      if (left === 0) throw failure;
    }
  }
}

import { HttpFailure } from '../../util/failure';
import { GoneFile } from './careful_import';

const RESTART = 'নতুন সংস্করণ এসেছে। এটি খুলতে অ্যাপটি আবার চালু করুন।';

/** Loads a part of the client. Where it does not come, people read that the connection failed. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load();
  } catch (cause) {
    const request = { method: 'GET', path: 'code', query: {}, headers: {} };
    if (cause instanceof GoneFile) {
      const reply = { status: 404, body: JSON.stringify({ message: RESTART }) };
      throw new HttpFailure('badResponse', request, reply, cause);
    }
    throw new HttpFailure('connectionError', request, null, cause, String(cause));
  }
}

/** Trying again is in vain: the client that runs here has been replaced by a newer one. */
export const isOutdated = (failure: unknown): boolean =>
  failure instanceof HttpFailure && failure.attached instanceof GoneFile;

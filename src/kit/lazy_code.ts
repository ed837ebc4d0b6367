import { HttpFailure } from '../util/failure';

/** Loads a part of the client. Where it does not come, people read that the connection failed. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load();
  } catch (cause) {
    const request = { method: 'GET', path: 'code', query: {}, headers: {} };
    throw new HttpFailure('connectionError', request, null, cause, String(cause));
  }
}

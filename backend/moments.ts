import { localIso, readIso } from '../src/util/dates';
import { refuseField } from './refusal';

/**
 * A moment that the client sends. Without a zone it is local, as it is for the client; journeys run
 * their backend in their browser's zone. Null for none, and what is no moment is refused.
 */
export function sentMoment(sent: Record<string, unknown>, name: string): number | null {
  const value = sent[name];
  if (value == null || value === '') return null;
  return readIso(value)?.getTime() ?? refuseField(name, 'তারিখ ও সময় ঠিকভাবে দিন।');
}

/** The moment as the client sends it: who saves a form without a change moves nothing. */
export const toldMoment = (at: number | null): string | null =>
  at === null ? null : localIso(new Date(at));

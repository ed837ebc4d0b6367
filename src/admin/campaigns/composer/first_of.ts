import { asText } from '../../../util/parse';

/** The first six, and a mark where there are more. */
export const firstOf = (entries: readonly unknown[]): string =>
  entries.slice(0, 6).map(asText).join(', ') + (entries.length > 6 ? '…' : '');

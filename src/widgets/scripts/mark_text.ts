import { asText } from '../../util/parse';

/** A mark as teachers write it: 8, 7.5, 7.25. */
export function markText(value: unknown): string {
  if (typeof value !== 'number') return asText(value);
  return Number.isInteger(value) ? String(value) : value.toFixed(2).replace(/0$/, '');
}

import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';

/** An amount as the backend tells it, a number or its text; null for anything else. */
export function amountIn(value: unknown): number | null {
  const text = asText(value).trim();
  return /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(text) ? Number(text) : null;
}

/** ‘১২.৫০’ */
export const decimals = (amount: number): string => bn(amount.toFixed(2));

/** ‘৳১২.৫০’ */
export const money = (value: unknown): string => `৳${decimals(amountIn(value) ?? 0)}`;

/** Several counts of a record at once. */
export const countsOf = <K extends string>(record: JsonMap, ...names: K[]): Record<K, number> =>
  Object.fromEntries(names.map((name) => [name, asCount(record[name])])) as Record<K, number>;

import { bn, grouped } from './digits';
import { asText } from './parse';

/*
 * Amounts of taka, one function for each look: in the digits that the backend sends or in Bengali ones,
 * with the sign set off or not.
 */

/** ৳1200, in the very digits that the backend sends. */
export const sentMoney = (amount: unknown): string => `৳${asText(amount)}`;

/** ৳ 1200, in the very digits that the backend sends. */
export const spacedMoney = (amount: unknown): string => `৳ ${asText(amount)}`;

/** ৳1,200; for whole numbers. */
export const groupedMoney = (amount: number): string => `৳${grouped(amount)}`;

/** ৳১২০০ */
export const bnMoney = (amount: number | string): string => `৳${bn(amount)}`;

/** ৳ ১২০০ */
export const spacedBnMoney = (amount: number): string => `৳ ${bn(amount)}`;

/** ৳১,২০০; for whole numbers, and what was paid back looks like what was paid. */
export const groupedBnMoney = (amount: number): string => `৳${bn(grouped(Math.abs(amount)))}`;

/** ৳১২০০.৫০; what is no amount is none. */
export const exactBnMoney = (amount: unknown): string =>
  `৳${bn((amountIn(amount) ?? 0).toFixed(2))}`;

/** An amount as the backend tells it, a number or its text; null for anything else. */
export function amountIn(value: unknown): number | null {
  const text = asText(value).trim();
  return /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(text) ? Number(text) : null;
}

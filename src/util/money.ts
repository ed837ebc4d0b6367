import { bn } from './digits';
import { asText } from './parse';

/** Taka, as students read them: ৳১২০০. */
export const money = (amount: number): string => `৳${bn(amount)}`;

/** What a course or a product costs, with the sign set off: ৳ ১২০০. */
export const priceTag = (amount: number): string => `৳ ${bn(amount)}`;

/** An amount in the very digits that the backend sends, as in the store and the console: ৳1200. */
export const sentMoney = (amount: unknown): string => `৳${asText(amount)}`;

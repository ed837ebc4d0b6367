import { bn } from './digits';
import { asText } from './parse';

/** Taka, as students read them: ৳১২০০. */
export const money = (amount: number): string => `৳${bn(amount)}`;

/** The same where it is what a course or a product costs: ৳ ১২০০. */
export const priceTag = (amount: number): string => `৳ ${bn(amount)}`;

/** What the store and its payments name, in the digits that the backend sends: ৳1200. */
export const storePrice = (amount: unknown): string => `৳${asText(amount)}`;

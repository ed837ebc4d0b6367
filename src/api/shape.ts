import { isMap } from '../util/parse';

/** For what a call cannot do without: a value of another shape fails the call. */
const need =
  <T>(fits: (value: unknown) => value is T) =>
  (value: unknown, what: string): T => {
    if (fits(value)) return value;
    throw new TypeError(`সার্ভারের উত্তর বোঝা যায়নি (${what})`);
  };

export const needMap = need(isMap);
export const needList = need((value): value is unknown[] => Array.isArray(value));
export const needText = need((value) => typeof value === 'string');
export const needWhole = need((value): value is number => Number.isInteger(value));
export const needNumber = need((value) => typeof value === 'number');

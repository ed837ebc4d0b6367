import { ascii } from './digits';

/**
 * How people type numbers. Each is a pattern as a field takes it, in either kind of digits; "1e3",
 * "1,499" and "-5" are none, and neither is "499.50" where whole numbers are asked for. As many digits
 * as a number holds without rounding. Browsers read them by the flag v, and old ones by u.
 */
export const WHOLE = String.raw`\s*[0-9০-৯]{0,15}\s*`;
/** For an order, where a number below 0 comes first. */
export const SIGNED = String.raw`\s*([+\-]?[0-9০-৯]{1,15})?\s*`;
export const DECIMAL = String.raw`\s*([0-9০-৯]{1,9}(\.[0-9০-৯]{1,6})?)?\s*`;

export const isTyped = (pattern: string, text: string): boolean =>
  new RegExp(`^(?:${pattern})$`, 'u').test(text);

/**
 * Reads a typed number. An empty field gives `ifEmpty`, which is the caller's to choose; what can't be
 * read gives null, and never a number.
 */
const reader =
  (pattern: string) =>
  <E>(text: string, ifEmpty: E): number | E | null => {
    if (!isTyped(pattern, text)) return null;
    return text.trim() ? Number(ascii(text)) : ifEmpty;
  };

export const readWhole = reader(WHOLE);
export const readSigned = reader(SIGNED);
export const readDecimal = reader(DECIMAL);

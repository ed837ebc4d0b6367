import { ascii } from './digits';

/** Every mobile number in a typed or pasted text, once each, in the order in which they stand there. */
export const numbersIn = (text: string): string[] => [
  ...new Set(text.split(/[^\d+০-৯]+/).flatMap((piece) => mobileIn(piece) ?? [])),
];

/** One piece of text as a mobile number of eleven ASCII digits, or null where it is none. */
export function mobileIn(piece: string): string | null {
  const digits = ascii(piece).replace(/\D/g, '');
  const own = digits.replace(/^(00)?880/, '');
  // Spreadsheets take the first zero away.
  const mobile = own.length === 10 && own.startsWith('1') ? `0${own}` : own;
  return /^01[3-9]\d{8}$/.test(mobile) ? mobile : null;
}

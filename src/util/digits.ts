const BENGALI_ZERO = 0x09e6;

/** The value's text with Bengali digits: how the client writes every number it formats itself. */
export function bn(value: unknown): string {
  const text = typeof value === 'object' ? '' : String(value ?? '');
  return text.replace(/[0-9]/g, (digit) => String.fromCharCode(BENGALI_ZERO + Number(digit)));
}

/** "1,234,567", in ASCII digits; for whole numbers. */
export const grouped = (number: number): string => String(number).replace(/\B(?=(\d{3})+$)/g, ',');

/** The text with ASCII digits in place of Bengali ones: how typed numbers are read. */
export function ascii(text: string): string {
  return text.replace(/[\u09E6-\u09EF]/g, (digit) => String(digit.charCodeAt(0) - BENGALI_ZERO));
}

const mobileIn = (text: string) => ascii(text).replace(/\D/g, '').slice(-11);

/** Whether both are one mobile number, in whatever digits, with its country's code or without it. */
export const isSameMobile = (one: string, other: string): boolean =>
  mobileIn(one) !== '' && mobileIn(one) === mobileIn(other);

import { ascii } from './digits';

/** A JSON object as it came: any key may be missing, any value odd. */
export type JsonMap = Record<string, unknown>;

const NUMBER = /^(0[xX][\da-fA-F]+|(\d+(\.\d*)?|\.\d+)([eE][+-]?\d+)?|Infinity|NaN)$/;

/** Any value as a number, text with Bengali digits included. Null when it does not read as one. */
export function asNum(value: unknown): number | null {
  if (typeof value === 'number') return value;
  if (typeof value === 'boolean') return value ? 1 : 0;
  if (typeof value !== 'string') return null;
  const text = ascii(value).trim();
  const size = text.replace(/^[+-]/, '');
  if (!NUMBER.test(size)) return null;
  return text.startsWith('-') ? 0 - Number(size) : Number(size);
}

/** `asNum` without its fraction. Null also for what is not finite. */
export function asInt(value: unknown): number | null {
  const number = asNum(value);
  return number === null || !Number.isFinite(number) ? null : Math.trunc(number) + 0;
}

/** An id from a link or a reply: a whole number, or its decimal digits. Null for anything else. */
export function asId(value: unknown): number | null {
  return /^\d+$/.test(asText(value).trim()) ? Number(value) : null;
}

/** A text as it is, a number or a flag as its text, anything else as the empty text. */
export function asText(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';
}

export function isMap(value: unknown): value is JsonMap {
  return Object.prototype.toString.call(value) === '[object Object]';
}

/** The map itself, or an empty one. */
export function asMap(value: unknown): JsonMap {
  return isMap(value) ? value : {};
}

/** The list itself, or an empty one. */
export function asList(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/** Only a JSON true counts; 1 and "true" do not. */
export function asFlag(value: unknown): boolean {
  return value === true;
}

/** A record of the backend: its id tells it apart, and is what one acts on it by. */
export type RecordMap = JsonMap & { id: number };

/** The records of a list. What has no id is none: a request about it would hit another. */
export const asRecords = (value: unknown): RecordMap[] =>
  asList(value).flatMap((item) => {
    const record = asMap(item);
    const id = asId(record.id);
    return id === null ? [] : [{ ...record, id }];
  });

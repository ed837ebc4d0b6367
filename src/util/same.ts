import { asList, asText } from './parse';

/**
 * Two values of which each holds what the other holds. Files, and whatever else is no plain data, are the
 * same only as one.
 */
export function isSameThing(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!one || !other || typeof one !== 'object' || typeof other !== 'object') return false;
  if (one instanceof Uint8Array && other instanceof Uint8Array) {
    return one.length === other.length && one.every((byte, at) => byte === other[at]);
  }
  if (one instanceof Date && other instanceof Date) return one.getTime() === other.getTime();
  if (!isPlain(one) || !isPlain(other)) return false;
  const [some, others] = [Object.entries(one), new Map(Object.entries(other))];
  return (
    some.length === others.size &&
    some.every(([name, value]) => others.has(name) && isSameThing(value, others.get(name)))
  );
}

const isPlain = (thing: object) =>
  [Object.prototype, Array.prototype, null].includes(Object.getPrototypeOf(thing));

/** As a backend gives back what it was sent: trimmed, a price as "894.00", and nothing for "". */
export function isSameValue(one: unknown, other: unknown): boolean {
  if (typeof one === 'number' || typeof other === 'number') {
    return asText(one).trim() !== '' && Number(one) === Number(other);
  }
  if (Array.isArray(one) || Array.isArray(other)) {
    const [some, others] = [asList(one), asList(other)];
    return (
      some.length === others.length && some.every((value, at) => isSameValue(value, others[at]))
    );
  }
  return asText(one).trim() === asText(other).trim();
}

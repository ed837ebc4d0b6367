const ISO =
  /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:[.,](\d+))?)?(?:Z|([+-])(\d\d):?(\d\d)?)?)?$/i;

const MINUTE = 60_000;

/**
 * A date text of the backend. Without a zone it is local time, also when it has no time of day.
 * Null for anything else, impossible dates included.
 */
export function readIso(value: unknown): Date | null {
  const parts = typeof value === 'string' ? ISO.exec(value) : null;
  if (!parts) return null;
  const at = (index: number) => Number(parts[index] ?? 0);
  const [year, month, day, hour, minute, second] = [at(1), at(2) - 1, at(3), at(4), at(5), at(6)];
  const milli = Number((parts[7] ?? '').padEnd(3, '0').slice(0, 3));

  const utc = new Date(Date.UTC(year, month, day));
  const exists =
    utc.getUTCFullYear() === year && utc.getUTCMonth() === month && utc.getUTCDate() === day;
  if (!exists || hour > 23 || minute > 59 || second > 59) return null;

  const zoned = parts[8] !== undefined || /z$/i.test(parts[0]);
  if (!zoned) return new Date(year, month, day, hour, minute, second, milli);
  const ahead = (at(9) * 60 + at(10)) * (parts[8] === '-' ? -1 : 1);
  return new Date(Date.UTC(year, month, day, hour, minute, second, milli) - ahead * MINUTE);
}

/** The local day of a moment in figures, such as 5/3/2025; empty for what is no date. */
export function shortDay(moment: unknown): string {
  const date = readIso(moment);
  return date ? `${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()}` : '';
}

/** Local time without a zone, as the backend expects typed dates: 2025-03-31T23:59:00.000. */
export function localIso(date: Date): string {
  const shifted = new Date(date.getTime() - date.getTimezoneOffset() * MINUTE);
  return shifted.toISOString().slice(0, -1);
}

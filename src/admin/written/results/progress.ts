import { asInt, asMap, asNum, asText, isMap, type JsonMap } from '../../../util/parse';

const count = (value: unknown): string => asText(value) || '0';

/** How far the checking has come, in one line: by scripts, or by answers where nobody counts scripts. */
export function progressLine(record: JsonMap): string {
  const stats = asMap(record.stats);
  if (!isMap(stats.scripts)) {
    return `মোট ${count(stats.total)} টি উত্তর · দেখা হয়েছে ${count(stats.checked)} · বাকি ${count(stats.pending)}`;
  }
  const { total, checked, open, returned, published, avg, full } = stats.scripts;
  return [
    `জমা ${count(total)} টি খাতা`,
    `দেখা শেষ ${count(checked)}`,
    `বাকি ${count(open)}`,
    ...(asNum(returned) ? [`ফেরত ${count(returned)}`] : []),
    `ফল প্রকাশ ${count(published)}`,
    ...(avg == null ? [] : [`গড় নম্বর ${asText(avg)}/${asText(full)}`]),
  ].join(' · ');
}

/** How many scripts of the merit list, or answers of the exam, are still to be checked. */
export const pendingIn = (of: unknown): number => asInt(asMap(of).pending) ?? 0;

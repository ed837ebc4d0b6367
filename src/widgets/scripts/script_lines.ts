/*
 * Turns raw data about a script's checking into two short lines, one for its parts and one for its
 * pages. Both build their pieces from whatever is there and give null instead of an empty line, so
 * a caller can simply leave the line out.
 */
import { bn } from '../../util/digits';
import { asFlag, asInt, asList, asMap, asText, isMap } from '../../util/parse';
import { markText } from './mark_text';

/**
 * Entries that are not maps are dropped, and text in place of a list counts as no entries.
 */
const mapsIn = (value: unknown) => asList(value).filter(isMap);

/** How the parts and rounds of a script's checking stand; null where there are none. */
export function partsSummaryLine(parts: unknown, { names = true } = {}): string | null {
  const told = mapsIn(parts).map((part) => {
    const round = asInt(part.round) === 2 ? '২য় পরীক্ষা — ' : '';
    const checker = names && part.checker_name != null ? ` (${asText(part.checker_name)})` : '';
    const full = typeof part.max === 'number' ? `/${markText(part.max)}` : '';
    // Marks are told only for an approved part; any other reads as pending, even if it has marks.
    const state = asFlag(part.approved) ? `✓ ${markText(part.marks)}${full}` : 'বাকি';
    return `${round}${asText(part.label)}${checker} ${state}`;
  });
  return told.length > 0 ? told.join(' · ') : null;
}

/** How many pages teachers have seen; null while nobody has seen any. */
export function inkSummaryLine(ink: unknown, isOpen: boolean): string | null {
  const { total, seen, by } = asMap(ink);
  const [all, done] = [asInt(total) ?? 0, asInt(seen) ?? 0];
  if (all === 0 || done === 0) return null;
  const people = mapsIn(by).map(({ name, pages }) => `${asText(name)} ${bn(pages)}`);
  const left = all - done;
  // Empty and false pieces are filtered out before joining, so no separator is left dangling when
  // `by` is missing or no page is left.
  return [
    left === 0 ? `সব ${bn(all)} পাতা দেখা` : `${bn(done)}/${bn(all)} পাতা দেখা`,
    people.join(', '),
    left > 0 && isOpen && `${bn(left)} পাতা দেখা বাকি`,
  ]
    .filter(Boolean)
    .join(' · ');
}

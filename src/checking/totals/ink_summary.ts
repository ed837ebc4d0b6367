import { inkMarksTotal } from '../../ink/model/mark_labels';
import { hasInk, type SignedInk } from '../../ink/model/page_ink';
import { bn } from '../../util/digits';
import { asMap, asText, isMap, type JsonMap } from '../../util/parse';

/** What the ink on a script's pages says at one moment. */
export interface InkSummary {
  /** What the mark labels add up to; of a part, only one's own. Null without any. */
  readonly sum: number | null;
  /** Pages without ink, counted from 1, where others have some: perhaps nobody has looked at them. */
  readonly missed: readonly number[];
  /** Who has been on how many pages, and which ones are left. Null while there is no ink. */
  readonly line: string | null;
}

export function summarizeInk(
  pages: readonly SignedInk[],
  record: JsonMap,
  meId: number | null,
): InkSummary {
  const blank = pages.flatMap((page, index) => (hasInk(page) ? [] : [index + 1]));
  const isBlank = blank.length === pages.length;
  return {
    sum: inkMarksTotal(pages, isMap(record.part) ? meId : null),
    missed: isBlank ? [] : blank,
    line: isBlank ? null : inkLine(pages, blank, asMap(record.inkers), meId),
  };
}

/** How many of the pages without ink are named. */
const NAMED = 6;

function inkLine(
  pages: readonly SignedInk[],
  blank: readonly number[],
  inkers: JsonMap,
  meId: number | null,
): string {
  const seen = `${bn(pages.length - blank.length)}/${bn(pages.length)} পাতা দেখা`;
  const nameOf = (id: number) =>
    id === meId ? 'আপনি' : asText(inkers[String(id)]) || 'আরেকজন শিক্ষক';
  const people = [...pagesByAuthor(pages)]
    .toSorted(([, one], [, other]) => other - one)
    .map(([id, count]) => `${nameOf(id)} ${bn(count)}`);
  const more = blank.length > NAMED ? ' …' : '';
  const left = blank.length > 0 && `বাকি: পাতা ${bn(blank.slice(0, NAMED).join(', '))}${more}`;
  return [seen, people.join(', '), left].filter(Boolean).join(' · ');
}

/** How many pages each teacher has drawn on, in the order of the pages. */
function pagesByAuthor(pages: readonly SignedInk[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const { by } of pages.filter(hasInk)) {
    for (const id of by) counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  return counts;
}

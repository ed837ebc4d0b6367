import { searchNorm } from '../util/search';
import type { ConsoleGroup, ConsolePage } from './pages';

/** The unseen signs that join or part Bengali letters; keyboards differ in whether they write them. */
const JOINERS = /[\u200c\u200d]/g;

const plain = (text: string) => searchNorm(text).replace(JOINERS, '');

/** The pages that a query is in, by their numbers; null for an empty one. */
export function findPages(
  groups: readonly ConsoleGroup[],
  query: string,
): readonly ConsolePage[] | null {
  const sought = plain(query);
  if (!sought) return null;
  return groups
    .flatMap((group) =>
      group.pages.filter(({ label, keywords }) =>
        [label, group.label, keywords].some((text) => plain(text).includes(sought)),
      ),
    )
    .sort((a, b) => a.number - b.number);
}

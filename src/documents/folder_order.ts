import { asInt, asText, type JsonMap, type RecordMap } from '../util/parse';
import { searchNorm } from '../util/search';

/** Whether what was typed stands in the texts, as one piece. */
export const isFound = (query: string, ...texts: unknown[]): boolean =>
  searchNorm(texts.map(asText).join(' ')).includes(searchNorm(query));

export type DocumentOrder = 'newest' | 'mostRead' | 'name';

/** The documents of a folder that are wanted, in the order wanted. They come newest first. */
export function ordered(
  documents: readonly RecordMap[],
  query: string,
  order: DocumentOrder,
): RecordMap[] {
  const found = documents.filter(({ title, description }) => isFound(query, title, description));
  switch (order) {
    case 'newest':
      return found;
    case 'mostRead':
      return found.sort((a, b) => viewsOf(b) - viewsOf(a));
    case 'name':
      return found.sort((a, b) => byCharacters(asText(a.title), asText(b.title)));
  }
}

const viewsOf = ({ views }: JsonMap): number => asInt(views) ?? 0;

/** By the characters' numbers, the same on every device. */
const byCharacters = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);

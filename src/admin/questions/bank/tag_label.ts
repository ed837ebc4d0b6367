import { asText } from '../../../util/parse';

const MARKS = new Map<string, string>([
  ['YEAR', '📅 '],
  ['BOARD', '🏛 '],
  ['SCHOOL', '🏫 '],
  ['EXAM', '📝 '],
]);

/** Where a question comes from, with a mark for what kind of place or time that is. */
export const tagLabel = (kind: unknown, value: unknown): string =>
  `${MARKS.get(asText(kind)) ?? ''}${asText(value)}`;

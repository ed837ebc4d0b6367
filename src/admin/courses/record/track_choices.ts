import { asText, type RecordMap } from '../../../util/parse';

/** The tracks that a course may stand under, and none. */
export const trackChoices = (tracks: readonly RecordMap[]) => [
  { value: null, label: 'কোনোটি নয়' },
  ...tracks.map(({ id, name }) => ({ value: id, label: asText(name) })),
];

import type { Audience } from '../../../api/desks/campaigns_calls';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';

/** All that a preview depends on: what is written, to whom, and who is left out. */
export interface Choices {
  message: string;
  /** The kinds of people, in the order in which they were chosen. */
  groups: readonly string[];
  /** The exam whose participants are written to. */
  exam: number | null;
  /** The file of numbers as the backend has read it. Requests name it by its token. */
  file: JsonMap | null;
  pasted: string;
  withoutGroups: readonly string[];
  withoutPeople: readonly RecordMap[];
  withoutNumbers: string;
  /** Leaves out who has had an advertisement lately. */
  skipsRecent: boolean;
}

export const NO_CHOICES: Choices = {
  message: '',
  groups: [],
  exam: null,
  file: null,
  pasted: '',
  withoutGroups: [],
  withoutPeople: [],
  withoutNumbers: '',
  skipsRecent: false,
};

/** The number of days in which an advertisement counts as recent. */
const RECENT = 7;

/** The choices as the backend reads them; typed numbers go as they were typed. */
export const audienceOf = (choices: Choices): Audience => ({
  message: choices.message.trim(),
  sources: sourcesOf(choices),
  exclude: excludeOf(choices),
  skipDays: choices.skipsRecent ? RECENT : null,
});

const sourcesOf = ({ groups, exam, pasted, file }: Choices): JsonMap[] => [
  ...groups.map((source) => ({ type: 'users', source })),
  ...(exam === null ? [] : [{ type: 'users', source: 'exam', meta: { exam_event_id: exam } }]),
  ...(pasted.trim() ? [{ type: 'paste', text: pasted }] : []),
  ...(file ? [{ type: 'file', token: asText(file.token) }] : []),
];

function excludeOf({ withoutGroups, withoutPeople, withoutNumbers }: Choices): JsonMap {
  const exclude: JsonMap = Object.fromEntries(withoutGroups.map((key) => [key, true]));
  if (withoutPeople.length > 0) exclude.user_ids = withoutPeople.map(({ id }) => id);
  if (withoutNumbers.trim()) exclude.text = withoutNumbers;
  return exclude;
}

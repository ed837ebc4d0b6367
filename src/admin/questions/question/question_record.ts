import { asFlag, asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import type { TopicSelection } from '../topics/taxonomy';

/** How hard a question is, in the order of menus, as the pages say it that show the bank. */
export const DIFFICULTIES = [
  { value: 'EASY', label: 'সহজ' },
  { value: 'MEDIUM', label: 'মাঝারি' },
  { value: 'HARD', label: 'কঠিন' },
];

/** The same in the forms that add questions. */
export const NEW_DIFFICULTIES = DIFFICULTIES.map((one) =>
  one.value === 'MEDIUM' ? { ...one, label: 'মধ্যম' } : one,
);

/** As the lists of questions show it: a name that is not known here as it stands. */
export const difficultyLabel = (value: unknown): string =>
  DIFFICULTIES.find((difficulty) => difficulty.value === (value ?? 'MEDIUM'))?.label ??
  asText(value);

const LETTERS = ['ক', 'খ', 'গ', 'ঘ', 'ঙ', 'চ'];

/** The letter of an option by its place, counted from 0; from the seventh on its number. */
export const optionLetter = (place: number): string => LETTERS[place] ?? String(place + 1);

/** A question as the editor holds it. */
export interface QuestionDraft {
  stem: string;
  options: readonly string[];
  /** The right option's place. */
  correct: number;
  explanation: string;
  /** Null while the record had none and nobody has chosen one: it is not sent then. */
  difficulty: string | null;
  /** Where it goes instead of its own topic, once somebody has chosen one. */
  topic: TopicSelection | null;
}

/** The options in their own order. */
function optionsOf(question: JsonMap): JsonMap[] {
  const by = (name: string) => (a: JsonMap, b: JsonMap) =>
    (asInt(a[name]) ?? 0) - (asInt(b[name]) ?? 0);
  return asList(question.options).map(asMap).sort(by('id')).sort(by('order'));
}

/** The place of the option that counts as right, -1 without one. */
export const rightPlace = (question: JsonMap): number =>
  optionsOf(question).findIndex(({ is_correct }) => asFlag(is_correct));

/** What the option says that counts as right; nothing without one. */
export const rightAnswer = (question: JsonMap): string =>
  asText(optionsOf(question)[rightPlace(question)]?.text);

/** What the editor shows of a question. It has two options at least. */
export function draftOf(question: JsonMap = {}): QuestionDraft {
  const options = optionsOf(question);
  return {
    stem: asText(question.stem),
    options: options.length > 0 ? options.map(({ text }) => asText(text)) : ['', ''],
    correct: Math.max(0, rightPlace(question)),
    explanation: asText(question.explanation),
    difficulty: question.difficulty == null ? null : difficultyOf(question.difficulty),
    topic: null,
  };
}

/** What the backend names otherwise, or not at all, is of medium difficulty. */
export const difficultyOf = (value: unknown): string =>
  DIFFICULTIES.find((difficulty) => difficulty.value === value)?.value ?? 'MEDIUM';

/** How a change is sent. Without a topic the question keeps the one that it has. */
export const updateBody = (draft: QuestionDraft): JsonMap => ({
  stem: draft.stem.trim(),
  options: draft.options.map((option) => option.trim()),
  correct: draft.correct,
  explanation: draft.explanation.trim() || null,
  ...(draft.difficulty !== null && { difficulty: draft.difficulty }),
  ...(draft.topic && { topic_id: draft.topic.topicId }),
});

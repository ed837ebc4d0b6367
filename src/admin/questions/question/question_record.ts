import { asFlag, asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import type { TopicSelection } from '../topics/taxonomy';

/** The difficulties in the order of menus, with their names on pages that show the bank. */
export const DIFFICULTIES = [
  { value: 'EASY', label: 'সহজ' },
  { value: 'MEDIUM', label: 'মাঝারি' },
  { value: 'HARD', label: 'কঠিন' },
];

/** The difficulties with their names in forms that add questions. */
export const NEW_DIFFICULTIES = DIFFICULTIES.map((one) =>
  one.value === 'MEDIUM' ? { ...one, label: 'মধ্যম' } : one,
);

/** The name of a difficulty in lists. An unknown one is shown as the backend sends it. */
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
  /** Null, and not sent, as long as the question has no difficulty and none was chosen. */
  difficulty: string | null;
  /** The topic that the question is moved to; null to leave it where it is. */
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

/** The text of the right option; empty where there is none. */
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

/** A question's difficulty. An unknown or missing one counts as medium. */
export const difficultyOf = (value: unknown): string =>
  DIFFICULTIES.find((difficulty) => difficulty.value === value)?.value ?? 'MEDIUM';

/** The request that saves the question. Without a `topic` it stays under its own. */
export const updateBody = (draft: QuestionDraft): JsonMap => ({
  stem: draft.stem.trim(),
  options: draft.options.map((option) => option.trim()),
  correct: draft.correct,
  explanation: draft.explanation.trim() || null,
  ...(draft.difficulty !== null && { difficulty: draft.difficulty }),
  ...(draft.topic && { topic_id: draft.topic.topicId }),
});

import { needList, needMap, needText, needWhole } from '../../../api/shape';
import { asInt, asText, type JsonMap } from '../../../util/parse';

/** A question out of a Word file, with the administrator's corrections. */
export interface ParsedQuestion {
  /** Its number in the file. */
  no: number | null;
  /** The heading of the file under which the question stands. */
  topicHint: string | null;
  stem: string;
  options: readonly string[];
  /** The place of the right option. One beyond the options is sent as it is. */
  correct: number;
  explanation: string;
  /** What the backend could not make out. */
  warnings: readonly string[];
  /** The question of the bank that is changed by saving this one; null for a new question. */
  existing: JsonMap | null;
  /** Ticked: it will be saved. */
  isWanted: boolean;
}

/** A heading of the file, and the topic of the bank that its questions go to. */
export interface TopicHint {
  hint: string;
  name: string;
  count: number;
  topicId: number | null;
  topic: string | null;
  subjectId: number | null;
  subject: string | null;
}

/** Reads a question strictly, as a misread one would go into the bank unnoticed. */
export function readParsed(entry: unknown): ParsedQuestion {
  const question = needMap(entry, 'questions');
  return {
    no: wholeOrNone(question.no, 'no'),
    topicHint: textOrNone(question.topic_hint, 'topic_hint')?.trim() || null,
    stem: asText(question.stem),
    options: needList(question.options ?? [], 'options').map(asText),
    correct: wholeOrNone(question.correct, 'correct') ?? 0,
    explanation: asText(question.explanation),
    warnings: readTexts(question.warnings, 'warnings'),
    existing: question.existing == null ? null : needMap(question.existing, 'existing'),
    isWanted: true,
  };
}

export function readHint(entry: unknown): TopicHint {
  const hint = needMap(entry, 'topic_hints');
  return {
    // Trimmed like `topicHint`, by which questions find their heading.
    hint: asText(hint.hint).trim(),
    name: asText(hint.name ?? hint.hint).trim(),
    count: asInt(hint.count) ?? 0,
    topicId: wholeOrNone(hint.topic_id, 'topic_id'),
    topic: textOrNone(hint.topic, 'topic'),
    subjectId: wholeOrNone(hint.subject_id, 'subject_id'),
    subject: textOrNone(hint.subject, 'subject'),
  };
}

export const readTexts = (value: unknown, what: string): string[] =>
  needList(value ?? [], what).map((text) => needText(text, what));

const wholeOrNone = (value: unknown, what: string) =>
  value == null ? null : needWhole(value, what);
const textOrNone = (value: unknown, what: string) => (value == null ? null : needText(value, what));

/**
 * The heading by which a question gets its topic; null while that heading has none. Of two equal headings the
 * last one counts.
 */
export function placeOf(hints: readonly TopicHint[], hint: string | null): TopicHint | null {
  const own = hints.findLast((one) => one.hint === hint);
  return own && own.topicId !== null ? own : null;
}

export const placeLabel = ({ subject, topic }: TopicHint): string =>
  [...(subject === null ? [] : [subject]), topic ?? ''].join(' › ');

/** The Latin letter of an option by its place, whatever the file called it. */
export const letterOf = (place: number): string => String.fromCharCode(65 + place);

/** The request that saves the question. Empty options are sent too, as `correct` counts them. */
export const payloadOf = (question: ParsedQuestion, place: TopicHint | null): JsonMap => ({
  stem: question.stem.trim(),
  options: question.options.map((option) => option.trim()),
  correct: question.correct,
  explanation: question.explanation.trim(),
  ...(place && { topic_id: place.topicId }),
});

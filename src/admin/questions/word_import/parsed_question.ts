import { needList, needMap, needText, needWhole } from '../../../api/shape';
import { asInt, asText, type JsonMap } from '../../../util/parse';

/** A question out of a Word file, as the administrator has put it right so far. */
export interface ParsedQuestion {
  /** Its number in the file. */
  no: number | null;
  /** The heading that it stands under there. */
  topicHint: string | null;
  stem: string;
  options: readonly string[];
  /** The right option's place. Where it is none of them, it is sent like that. */
  correct: number;
  explanation: string;
  /** What the backend could not make out. */
  warnings: readonly string[];
  /** The question of the bank that saving this one would change. */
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

/** Reads it strictly: a question that is half understood would go into the bank like that. */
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
    // Trimmed like the questions' own, which are looked up by it.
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

/** The heading that has a question's topic, if it has one by now. Of two that read alike the last counts. */
export function placeOf(hints: readonly TopicHint[], hint: string | null): TopicHint | null {
  const own = hints.findLast((one) => one.hint === hint);
  return own && own.topicId !== null ? own : null;
}

export const placeLabel = ({ subject, topic }: TopicHint): string =>
  [...(subject === null ? [] : [subject]), topic ?? ''].join(' › ');

/** The letter of an option by its place, whatever the file called it. */
export const letterOf = (place: number): string => String.fromCharCode(65 + place);

/** How it is sent. Blank options go along, so that the right one's place stays right. */
export const payloadOf = (question: ParsedQuestion, place: TopicHint | null): JsonMap => ({
  stem: question.stem.trim(),
  options: question.options.map((option) => option.trim()),
  correct: question.correct,
  explanation: question.explanation.trim(),
  ...(place && { topic_id: place.topicId }),
});

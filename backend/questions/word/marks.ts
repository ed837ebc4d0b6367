import { asInt } from '../../../src/util/parse';

/** The words that start each part of a question, as the console sends them: "Answer|উত্তর". */
export interface Pattern {
  question: string;
  answer: string;
  explanation: string;
}

/** What a line says of itself; null when it is an ordinary one. */
export interface Marks {
  /** A question's heading: its number, and what follows on the same line. */
  question(line: string): { no: number | null; rest: string } | null;
  answer(line: string): string | null;
  explanation(line: string): string | null;
}

const END = '(?:[:：ঃ।.=]|[–—-](?=\\s|$))';

/** "Answer|Ans" as a part of a pattern; without any word nothing is ever marked. */
function wordsOf(alternatives: string): string {
  const words = alternatives.normalize('NFC').split('|');
  const found = words.map((word) => word.trim()).filter(Boolean);
  return found.length > 0 ? `(?:${found.map(escaped).join('|')})` : '(?!)';
}

const escaped = (word: string) => word.replace(/[\\^$.*+?()[\]{}|/-]/g, '\\$&');

export function marksOf(pattern: Pattern): Marks {
  const number = '([0-9০-৯]+)(?=[\\s:：ঃ।.)=–—-]|$)[\\s:：ঃ।.)=–—-]*';
  const question = new RegExp(
    `^${wordsOf(pattern.question)}(?:[\\s.#]|নং|no\\b)*(?:${number}|${END}|$)\\s*(.*)$`,
    'iu',
  );
  // Without a sign between them only a mere label is an answer: "Answer B".
  const answer = new RegExp(
    `^${wordsOf(pattern.answer)}\\s*(?:(?:[:：ঃ।.=]|[–—-])+\\s*|(?=\\(?[A-Hক-জ0-9০-৯](?:[.)।]|$))|$)(.*)$`,
    'iu',
  );
  const explanation = new RegExp(
    `^${wordsOf(pattern.explanation)}\\s*(?:${END}+\\s*|$)(.*)$`,
    'iu',
  );
  return {
    question: (line) => {
      const found = question.exec(line);
      return found && { no: found[1] ? asNumber(found[1]) : null, rest: found[2] ?? '' };
    },
    answer: (line) => answer.exec(line)?.[1] ?? null,
    explanation: (line) => explanation.exec(line)?.[1] ?? null,
  };
}

/** The name in "Topic: Fractions", which holds for all questions below it. */
export const topicHeading = (line: string): string | null => TOPIC.exec(line)?.[1]?.trim() ?? null;

const TOPIC = new RegExp(
  '^(?:অধ্যায়|টপিক|Topic|Chapter)\\s*[0-9০-৯]*\\s*[:：ঃ–—-]\\s*(\\S.*)$'.normalize('NFC'),
  'iu',
);

/** A typed number at the start of a line, with which papers without headings begin a question. */
export function numbered(line: string): { no: number; rest: string } | null {
  const found = /^([0-9০-৯]{1,4})\s*[.)।]\s*(.*)$/.exec(line);
  return found && { no: asNumber(found[1] ?? ''), rest: found[2] ?? '' };
}

const asNumber = (digits: string) => asInt(digits) ?? 0;

const LABELS = ['ABCDEFGH', 'abcdefgh', 'কখগঘঙচছজ', '12345678', '১২৩৪৫৬৭৮'];

export interface Labelled {
  /** Which of the kinds of labels it has, and its place among them. */
  kind: number;
  index: number;
  text: string;
}

/** An option's label at the start of a line: "A.", "(খ)", "১।". */
export function labelled(line: string): Labelled | null {
  const found = /^\(?([A-Ha-hক-জ1-8১-৮])\s*[.)।]\s*(.*)$/u.exec(line);
  if (!found) return null;
  const kind = LABELS.findIndex((labels) => labels.includes(found[1] ?? ''));
  return { kind, index: LABELS[kind]?.indexOf(found[1] ?? '') ?? 0, text: found[2] ?? '' };
}

/** Options that stand beside each other on one line: "ক) ঢাকা  খ) খুলনা". */
export function beside({ kind, index, text }: Labelled): string[] {
  const next = LABELS[kind]?.[index + 1];
  const found = next && new RegExp(`\\s\\(?${next}\\s*[.)।]\\s*`, 'u').exec(text);
  if (!found) return [text];
  const rest = text.slice(found.index + found[0].length);
  return [text.slice(0, found.index).trim(), ...beside({ kind, index: index + 1, text: rest })];
}

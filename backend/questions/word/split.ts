/*
 * Turns the paragraphs of a Word file into questions with stem, options, answer and explanation.
 * Paragraphs first become trimmed lines. These are cut into one block per question, at question
 * headings or, where no line is one, around the answer lines, and each block is then taken apart
 * on its own. What can't be found doesn't stop the split: it stays empty, null or -1, and a
 * missing stem, answer or set of options is named in the question's warnings.
 */
import type { DocxPara } from '../../../src/admin/written/questions/word/docx/docx_paragraphs';
import { bn } from '../../../src/util/digits';
import { searchNorm } from '../../../src/util/search';
import {
  beside,
  labelled,
  type Marks,
  marksOf,
  numbered,
  type Pattern,
  topicHeading,
} from './marks';

/** A question as it stands in a Word file. */
export interface WrittenDown {
  no: number | null;
  /** The heading that it stands under. */
  topic: string | null;
  stem: string;
  options: string[];
  /** -1 where the file does not say which one. */
  correct: number;
  /**
   * Paragraphs parted by an empty line; those from a Word list begin with "- ".
   */
  explanation: string;
  warnings: string[];
}

interface Line {
  text: string;
  /** The list that Word numbers it in. */
  list: string | null;
  hasImage: boolean;
}

/**
 * The lines of one question, its answer and reason still among them.
 */
interface Block {
  no: number | null;
  topic: string | null;
  lines: Line[];
}

/** Splits a paper where its questions begin; one without such headings by its answers. */
export function splitQuestions(paragraphs: readonly DocxPara[], pattern: Pattern) {
  const lines = paragraphs.flatMap(linesOf);
  const marks = marksOf(pattern);
  // A single question heading in the whole paper is enough to choose 'header'; answer lines then
  // no longer decide where questions begin.
  const mode = lines.some(({ text }) => marks.question(text)) ? 'header' : 'answer';
  const blocks = mode === 'header' ? byHeading(lines, marks) : byAnswer(lines, marks);
  return { mode, questions: blocks.map((block) => questionOf(block, marks)) };
}

function linesOf({ text, numId, ilvl, hasImage }: DocxPara): Line[] {
  // The level counts too: numId 3 at ilvl 1 gives "3/1", which is another list than "3/0".
  const list = numId === null ? null : `${numId}/${ilvl}`;
  const lines = text.normalize('NFC').split('\n');
  // Only the first line of a paragraph carries its image. An empty line survives only for an
  // image, so that the warning can still be given.
  return lines
    .map((line, at) => ({ text: line.trim(), list, hasImage: hasImage && at === 0 }))
    .filter((line) => line.text || line.hasImage);
}

function byHeading(lines: Line[], marks: Marks): Block[] {
  const blocks: Block[] = [];
  let topic: string | null = null;
  let open: Block | undefined;
  for (const line of lines) {
    const heading = topicHeading(line.text);
    const question = marks.question(line.text);
    if (heading) {
      topic = heading;
      // What stands between a topic heading and the next question belongs to no block and is
      // dropped.
      open = undefined;
    } else if (question) {
      open = { no: question.no, topic, lines: [] };
      // The list is cleared so that numbering which Word gives the heading isn't taken for that of
      // an option.
      open.lines.push({ ...line, text: question.rest, list: null });
      blocks.push(open);
    } else open?.lines.push(line);
  }
  return blocks;
}

function byAnswer(lines: Line[], marks: Marks): Block[] {
  const answers = lines.flatMap(({ text }, at) => (marks.answer(text) === null ? [] : [at]));
  let topic: string | null = null;
  let last: number | null = null;
  // The callback carries topic and last from one answer to the next, so it depends on file order.
  const blocks = answers.map((answer, k) => {
    const from = (answers[k - 1] ?? -1) + 1;
    const region = lines.slice(from, answer);
    for (const { text } of region) topic = topicHeading(text) ?? topic;
    const start = from + beginning(region, last, marks);
    const first = numbered(lines[start]?.text ?? '');
    last = first?.no ?? null;
    return { no: last, topic, start, rest: first?.rest };
  });
  // A second pass, because a block ends where the next one starts: with answers at 5 and 12 and
  // the second question starting at 8, the first keeps 6 and 7 as its reason.
  return blocks.map(({ no, topic, start, rest }, k) => {
    const own = lines.slice(start, blocks[k + 1]?.start).filter(({ text }) => !topicHeading(text));
    if (own[0] && rest !== undefined) own[0] = { ...own[0], text: rest };
    return { no, topic, lines: own };
  });
}

/** Where a question begins in what stands between the answer before and its own. */
function beginning(region: Line[], last: number | null, marks: Marks): number {
  const options = optionsIn(region);
  const before = region.slice(0, options);
  const heading = before.findLastIndex(({ text }) => topicHeading(text));
  if (heading >= 0) return heading + 1;
  // After question 4 only a line numbered 5 counts, so a step "2." within a reason doesn't open a
  // question. Where the question before had no number, any will do.
  const number = before.findIndex(({ text }) => {
    const found = numbered(text);
    return found && (last === null || found.no === last + 1);
  });
  if (number >= 0) return number;
  // What follows a reason belongs to it, up to the last line.
  const isExplained = before.some(({ text }) => marks.explanation(text) !== null);
  return isExplained ? Math.max(0, options - 1) : 0;
}

/** Where the options begin that these lines end with: labelled by hand, or numbered by Word. */
function optionsIn(lines: Line[]): number {
  const list = lines.at(-1)?.list;
  let run = lines.length;
  // Stops at 1 to leave the first line for the stem. Of five lines whose last four share a list,
  // run ends at 1 and four are options; one listed line alone isn't enough.
  while (list && run > 1 && lines[run - 1]?.list === list) run--;
  if (lines.length - run > 1) return run;
  // The last ones: before them there may be statements that the question is about.
  const label = lines.findLastIndex(({ text }) => labelled(text)?.index === 0);
  return label < 0 ? lines.length : label;
}

function questionOf({ no, topic, lines }: Block, marks: Marks): WrittenDown {
  const written = lines.filter(({ text }) => text);
  const asked = upTo(written, (text) => marks.answer(text) ?? marks.explanation(text));
  const first = optionsIn(asked);
  const stem = asked.slice(0, first).map(({ text }) => text);
  const options = optionsOf(asked.slice(first));

  // The lengths of asked and told serve as offsets into written, so the three parts must follow
  // each other without a gap.
  const told = upTo(written.slice(asked.length), (text) => marks.explanation(text));
  const answerLines = told.map(({ text }, at) => (at === 0 ? (marks.answer(text) ?? text) : text));
  // It may stand on the line below its word.
  const answer = answerLines.find(Boolean) ?? '';
  // Lines between the answer and the mark of the explanation open the explanation.
  const more = told.slice(answerLines.indexOf(answer) + 1);
  const reasons = written.slice(asked.length + told.length).map((line, at) => {
    return at === 0 ? { ...line, text: marks.explanation(line.text) ?? '' } : line;
  });

  const correct = correctOf(answer, options);
  return {
    no,
    topic,
    stem: stem.join('\n'),
    options,
    correct,
    explanation: [...more, ...reasons]
      .filter(({ text }) => text)
      .map(({ text, list }) => (list ? `- ${text}` : text))
      .join('\n\n'),
    warnings: [
      ...(stem.length === 0 ? ['প্রশ্নের লেখা পাওয়া যায়নি।'] : []),
      ...(options.length < 2 ? [`অপশন পাওয়া গেছে ${bn(options.length)} টি — অন্তত ২টি লাগবে।`] : []),
      ...(correct < 0 ? [`${unclear(answer)} — সঠিক অপশনে চাপ দিন।`] : []),
      ...(lines.some(({ hasImage }) => hasImage) ? ['এই প্রশ্নের ছবি আনা যায়নি।'] : []),
    ],
  };
}

const unclear = (answer: string) =>
  answer ? `উত্তর "${answer}" কোনো অপশনের সাথে মেলেনি` : 'সঠিক উত্তর লেখা নেই';

/**
 * An empty string still counts as a mark, one with nothing behind it; only null means none.
 * Without a mark all lines come back.
 */
function upTo(lines: Line[], marked: (text: string) => string | null): Line[] {
  const end = lines.findIndex(({ text }) => marked(text) !== null);
  return end < 0 ? lines : lines.slice(0, end);
}

function optionsOf(lines: Line[]): string[] {
  const options: string[] = [];
  for (const { text, list } of lines) {
    const label = labelled(text);
    // A label counts only in its turn: after two options, only index 2 opens another. A line that
    // is neither labelled in turn nor in a list continues the option before it.
    if (label?.index === options.length) options.push(...beside(label));
    else if (list || options.length === 0) options.push(text);
    else options[options.length - 1] += ` ${text}`;
  }
  return options;
}

/** The option that an answer names by its text, or else by its label. */
function correctOf(answer: string, options: string[]): number {
  // A bare label is tried as well: "(b)" becomes "b.".
  const label = labelled(answer) ?? labelled(`${answer.replace(/[()]/g, '').trim()}.`);
  const texts = options.map(searchNorm);
  // Text goes before label: if "b) 3/4" is the answer to 2/4, 2/3, 3/4, 4/5, the text gives 2
  // although the label says 1. Of equal options the first wins.
  for (const text of [answer, label?.text]) {
    const found = text ? texts.indexOf(searchNorm(text)) : -1;
    if (found >= 0) return found;
  }
  return label && label.index < options.length ? label.index : -1;
}

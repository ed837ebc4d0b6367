/*
 * Adds, changes and removes the questions of a written exam, one at a time or many at once. Each
 * body goes through `readQuestion`, which keeps only the fields that were sent: new questions lay
 * them over `BLANK`, while a change passes them on alone. A bulk request makes its questions from
 * typed lines or from a bare count. Values out of range end the request before anything is stored.
 */
import { ascii, bn } from '../../../src/util/digits';
import { asList, asMap } from '../../../src/util/parse';
import { examById } from '../../exams/exams';
import { refuse } from '../../refusal';
import { adminFamily, body, text } from '../../request';
import type { WrittenQuestion } from '../written_parts';
import {
  addQuestions,
  changeQuestion,
  type NewQuestion,
  questionAt,
  removeQuestion,
} from './asked_questions';
import { setupRecord } from './setup_record';

/** The questions of a written exam. */
export const questionDesk = adminFamily();

type Sent = Record<string, unknown>;

/** What a body says of a question; the rest stays as it was. */
const readQuestion = (sent: Sent): Partial<NewQuestion> => ({
  ...(sent.prompt !== undefined && { prompt: text(sent.prompt).trim() }),
  ...(sent.marks !== undefined && { marks: readMarks(sent.marks) }),
  ...(sent.max_pages !== undefined && { maxPages: readPages(sent.max_pages) }),
  ...(sent.model_answer !== undefined && { modelAnswer: text(sent.model_answer).trim() }),
  ...(sent.rubric_points !== undefined && { rubricPoints: readPoints(sent.rubric_points) }),
});

function readMarks(sent: unknown): number {
  // Fractions such as 12.5 are allowed here, unlike in page counts. NaN fails both comparisons and
  // is refused.
  const isInRange = typeof sent === 'number' && sent >= 0 && sent <= 200;
  return isInRange ? sent : refuse(422, 'নম্বর ০ থেকে ২০০-এর মধ্যে হবে।');
}

function readPages(sent: unknown): number {
  const isInRange = Number.isInteger(sent) && Number(sent) >= 1 && Number(sent) <= 200;
  return isInRange ? Number(sent) : refuse(422, 'সর্বোচ্চ পাতা ১ থেকে ২০০-এর মধ্যে হবে।');
}

const readPoints = (sent: unknown): NonNullable<WrittenQuestion['rubricPoints']> =>
  asList(sent).map((point) => {
    // `text` is renamed because the imported function of that name is needed on the next line. A
    // point whose marks are not a number is kept without marks.
    const { text: line, marks } = asMap(point);
    return { text: text(line), ...(typeof marks === 'number' && { marks }) };
  });

const readOrder = ({ order }: Sent): number | null => (typeof order === 'number' ? order : null);

const BLANK: NewQuestion = { prompt: '', marks: 0, wordTarget: null, maxPages: 4 };

questionDesk.post('/written/:id/questions', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const exam = examById(world, c.req.param('id'));
  const question = { ...BLANK, ...readQuestion(sent) };
  const [added] = addQuestions(world, exam, [question], readOrder(sent));
  return c.json({ question: { id: added!.id } });
});

questionDesk.post('/written/:id/questions/bulk', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const exam = examById(world, c.req.param('id'));
  // Later spreads win: `BLANK`, then what the request says for all, then what a line says for
  // itself. With marks 5 for all, a line ending in [১২.৫] gets 12.5 and its neighbours 5.
  const common = { ...BLANK, ...readQuestion({ marks: sent.marks, max_pages: sent.max_pages }) };
  const own = text(sent.text).trim() ? questionsIn(text(sent.text)) : slots(sent.count);
  if (own.length > MOST) refuse(422, `একবারে সর্বোচ্চ ${bn(MOST)}টি প্রশ্ন যোগ করা যায়।`);
  const added = addQuestions(
    world,
    exam,
    own.map((question) => ({ ...common, ...question })),
  );
  return c.json({ ...setupRecord(c, exam), added: added.length });
});

const MOST = 100;

/** Questions that stand in the paper have a place each, to be marked by. */
function slots(count: unknown): Partial<NewQuestion>[] {
  // A number sent as a string is refused too, since `Number.isInteger` doesn't convert.
  const isInRange = Number.isInteger(count) && Number(count) >= 1 && Number(count) <= MOST;
  if (!isInRange) refuse(422, 'কয়টি প্রশ্ন — ১ থেকে ১০০-র মধ্যে একটা সংখ্যা দিন।');
  return Array.from({ length: Number(count) }, (_, index) => ({
    prompt: `প্রশ্নপত্রের ${bn(index + 1)} নম্বর প্রশ্ন`,
  }));
}

/**
 * The lookahead keeps decimals whole: "3.14 কী?" loses nothing, because a digit follows the point,
 * while "১। রচনা" loses its "১।".
 */
const NUMBERING = /^[0-9০-৯]{1,3}\s*[.)।:](?![0-9০-৯])/;
/**
 * Counts only at the very end of the line; brackets further in stay part of the prompt.
 */
const OWN_MARKS = /\[\s*([0-9০-৯]+(?:\.[0-9০-৯]+)?)\s*\]$/;

/** One a line: "১। রচনা লিখুন [১০]" is worth 10, and its number is not part of it. */
const questionsIn = (lines: string): Partial<NewQuestion>[] =>
  lines.split('\n').flatMap((written) => {
    const line = written.trim().replace(NUMBERING, '').trim();
    const marks = OWN_MARKS.exec(line)?.[1];
    const prompt = line.replace(OWN_MARKS, '').trim();
    // Blank lines fall away here, and so do lines that hold nothing but a number or marks.
    if (!prompt) return [];
    // `marks` is still a string here, so a written [0] is truthy and does override the common
    // marks. Bengali digits become ASCII before `Number` reads them.
    return { prompt, ...(marks && { marks: readMarks(Number(ascii(marks))) }) };
  });

questionDesk.put('/written/questions/:id', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const id = c.req.param('id');
  // Fields that were not sent are absent from the partial, not undefined, so they can't overwrite
  // what is stored.
  changeQuestion(world, id, readQuestion(sent), readOrder(sent));
  return c.json({ question: { id: questionAt(world, id).question.id } });
});

questionDesk.delete('/written/questions/:id', (c) => {
  removeQuestion(c.var.world, c.req.param('id'));
  return c.json({});
});

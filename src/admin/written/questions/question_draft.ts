import { Refusal } from '../../../util/failure';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { readDecimal, readWhole } from '../../../util/typed_number';
import { isWholePaper } from '../setup_record';

/** What the dialog holds of a question: the numbers as they are typed, the rubric a point a line. */
type QuestionDraft = ReturnType<typeof draftOf>;

const PAGES = 4;

const pointsOf = (question: JsonMap): JsonMap[] => asList(question.rubric_points).map(asMap);

/** A stored question to be changed, or none for a new one. */
export const draftOf = (question: JsonMap = {}) => ({
  prompt: asText(question.prompt),
  marks: typeof question.marks === 'number' && question.marks !== 0 ? String(question.marks) : '',
  modelAnswer: asText(question.model_answer),
  rubric: pointsOf(question)
    .map(({ text }) => asText(text))
    .join('\n'),
  maxPages: asText(question.max_pages) || String(PAGES),
  order: asText(question.order),
});

/** The request that saves a question. What can't be read, or is out of range, is refused in words. */
export function questionBody(typed: QuestionDraft, question: JsonMap = {}): JsonMap {
  const isWhole = isWholePaper(question);
  const marks = readDecimal(typed.marks, 0);
  const maxPages = readWhole(typed.maxPages, PAGES);
  const order = readWhole(typed.order, undefined);
  if (marks === null || marks > 200) {
    throw new Refusal('নম্বর ০ থেকে ২০০-এর মধ্যে সংখ্যায় লিখুন (না জানলে খালি রাখুন)।', 'marks');
  }
  if (!isWhole && (maxPages === null || maxPages < 1 || maxPages > 200)) {
    throw new Refusal('সর্বোচ্চ পাতা ১ থেকে ২০০-এর মধ্যে লিখুন।', 'max-pages');
  }
  if (order === null) throw new Refusal('ক্রম শুধু সংখ্যায় লিখুন (যেমন ৩)।', 'order');
  return {
    prompt: typed.prompt.trim(),
    marks,
    model_answer: typed.modelAnswer.trim(),
    // Where one question stands for the whole paper, the exam's rules say how many pages it may have.
    ...(!isWhole && { max_pages: maxPages }),
    ...(order !== undefined && { order }),
    rubric_points: rubricPoints(typed.rubric, pointsOf(question)),
  };
}

/**
 * The rubric's points out of the typed lines. An unchanged line keeps its stored point, with its marks,
 * wherever it stands now. A changed line keeps the marks of its place, unless lines were added, removed or
 * moved: then nobody can tell which one it was.
 */
function rubricPoints(written: string, stored: JsonMap[]): JsonMap[] {
  const textOf = (point: JsonMap) => asText(point.text).trim();
  const lines = written.split('\n').flatMap((line) => line.trim() || []);
  const known = stored.filter(textOf);
  const left = new Set(known);
  const unchanged = lines.map((line) => {
    const point = [...left].find((one) => textOf(one) === line);
    if (point) left.delete(point);
    return point;
  });
  const isInPlace =
    lines.length === known.length && unchanged.every((point, at) => !point || point === known[at]);
  return lines.map((text, at) => unchanged[at] ?? { ...(isInPlace && known[at]), text });
}

import { bn } from '../../../src/util/digits';
import { type Desk, deskOf, isOpenPiece, topMark } from '../../checking/pieces';
import { refit } from '../../checking/refit';
import type { Exam } from '../../exams/exams';
import { drop } from '../../records';
import { refuse } from '../../refusal';
import type { World } from '../../world';
import { fullMarks, partToSetUp, WHOLE_PAPER, type WrittenQuestion } from '../written_parts';

export type NewQuestion = Omit<WrittenQuestion, 'id'>;

/** Somebody has given a mark in one of the exam's scripts. */
function isBegun(world: World, { id }: Exam): boolean {
  const scripts = world.scripts.filter(({ examId }) => examId === id);
  const ids = new Set(scripts.map((script) => script.id));
  return (
    scripts.some(({ awardedMarks }) => awardedMarks !== null) ||
    world.pieces.some((piece) => ids.has(piece.scriptId) && !isOpenPiece(piece))
  );
}

/** Gives the exam these questions from now on; scripts that nobody has marked yet are marked by them. */
function ask(world: World, exam: Exam, questions: WrittenQuestion[]): void {
  const part = partToSetUp(world, exam);
  const { checking } = deskOf(world, exam, part);
  const asked = { ...part, questions, totalMarks: fullMarks(questions) };
  needRoom(world, { exam, part: asked, checking });
  Object.assign(part, asked);
  const ids = new Set(questions.map(({ id }) => id));
  // A share in a question that is gone would keep all others from the teachers for good.
  drop(checking.questionCheckers, ({ questionId }) => !ids.has(questionId));
  refit(world, { exam, part, checking });
  for (const { id } of world.scripts.filter(({ examId }) => examId === exam.id)) {
    for (const page of world.scriptPages.filter(({ scriptId }) => scriptId === id)) {
      // The answer to a question that is gone stays in its student's script.
      if (page.questionId !== null && !ids.has(page.questionId)) page.questionId = null;
    }
  }
}

/** Ends the request where somebody has more marks already than there would be. */
function needRoom(world: World, desk: Desk): void {
  const { exam, part, checking } = desk;
  if (checking.generalMarks !== null && checking.generalMarks >= part.totalMarks) {
    refuse(409, `খাতার সাধারণ অংশই ${bn(checking.generalMarks)} নম্বরের — মোট নম্বর তার বেশি হতে হবে।`);
  }
  const scripts = world.scripts.filter(({ examId }) => examId === exam.id);
  const given = [
    ...scripts.map(({ awardedMarks }) => ({ marks: awardedMarks ?? 0, top: part.totalMarks })),
    ...world.pieces
      .filter((piece) => scripts.some(({ id }) => id === piece.scriptId))
      .map((piece) => ({ marks: piece.marks ?? 0, top: topMark(desk, piece) })),
  ];
  const over = given.find(({ marks, top }) => marks > top);
  if (over) refuse(409, `একটি খাতায় ${bn(over.marks)} নম্বর দেওয়া হয়ে গেছে — তার কম করা যাবে না।`);
}

/** Where a question's order puts it: behind all others when it names none. */
const placed = (questions: WrittenQuestion[], question: WrittenQuestion, order: number | null) => {
  const others = questions.filter(({ id }) => id !== question.id);
  const at = order === null ? others.length : Math.max(0, order - 1);
  return others.toSpliced(at, 0, question);
};

/**
 * Adds questions. The one that stood for a whole paper goes when others come, or the paper would be worth
 * both.
 */
export function addQuestions(
  world: World,
  exam: Exam,
  added: NewQuestion[],
  order: number | null = null,
): WrittenQuestion[] {
  const { questions } = partToSetUp(world, exam);
  const isWhole = questions.length === 1 && questions[0]!.prompt.trim() === WHOLE_PAPER;
  if (isWhole && isBegun(world, exam)) {
    refuse(409, 'পুরো প্রশ্নপত্র ধরে নম্বর দেওয়া শুরু হয়ে গেছে — এখন আলাদা প্রশ্ন যোগ করা যাবে না।');
  }
  const known = world.writtenParts.flatMap((part) => part.questions.map(({ id }) => id));
  const first = Math.max(0, ...known) + 1;
  const fresh = added.map((question, index) => ({ id: first + index, ...question }));
  const kept = isWhole ? [] : questions;
  ask(
    world,
    exam,
    fresh.reduce((all, question) => placed(all, question, order), kept),
  );
  return fresh;
}

/** The question with this id, and the exam that asks it. */
export function questionAt(world: World, id: string) {
  const part = world.writtenParts.find(({ questions }) =>
    questions.some((question) => String(question.id) === id),
  );
  const exam = world.exams.find((exam) => exam.id === part?.examId);
  if (!part || !exam) refuse(404, 'প্রশ্নটি আর নেই।');
  return { exam, part, question: part.questions.find((question) => String(question.id) === id)! };
}

export function changeQuestion(
  world: World,
  id: string,
  change: Partial<NewQuestion>,
  order: number | null,
): void {
  const { exam, part, question } = questionAt(world, id);
  const changed = { ...question, ...change };
  const questions = part.questions.map((one) => (one === question ? changed : one));
  ask(world, exam, order === null ? questions : placed(questions, changed, order));
}

export function removeQuestion(world: World, id: string): void {
  const { exam, part, question } = questionAt(world, id);
  if (isBegun(world, exam)) {
    refuse(409, 'এই পরীক্ষার খাতায় নম্বর দেওয়া শুরু হয়ে গেছে — প্রশ্ন আর মোছা যাবে না।');
  }
  ask(
    world,
    exam,
    part.questions.filter((one) => one !== question),
  );
}

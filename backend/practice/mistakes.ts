/*
 * Works out a student's open mistakes afresh for each request, from the exams and practice sets
 * that they handed in; no list of them is stored. Papers of both kinds are brought into one shape,
 * put in order of time and played through a map with one entry per question. One route shows the
 * result by exam, the other draws a new practice round from it.
 */
import type { Person } from '../accounts/people';
import { isResultHidden } from '../exams/exam_reply';
import { answersOpenAt, type Exam, examById } from '../exams/exams';
import { markPaper } from '../exams/marks';
import { questionsInHand } from '../exams/secrets';
import { momentLabel } from '../labels';
import { type Question, solvedReply } from '../questions/questions';
import { body, family, signedIn } from '../request';
import type { World } from '../world';
import { drawFor } from './practice_sets';

/** The questions that a student got wrong or left blank, until they are answered right. */
export const mistakeBook = family();

interface Mistake {
  question: Question;
  /** None for one made in practice. */
  examId: number | null;
  chosenId: number | null;
}

mistakeBook.get('/mistakes', (c) => {
  const { world } = c.var;
  const book = mistakesOf(world, signedIn(c));
  const blank = book.filter(isBlank).length;
  // The null of practice mistakes is dropped here, since it has no exam to look up; they get a
  // group of their own at the end.
  const exams = [...new Set(book.map(({ examId }) => examId))]
    .flatMap((id) => (id === null ? [] : examById(world, id)))
    .sort((a, b) => b.startsAt - a.startsAt);
  const group = (examId: number | null) =>
    book.filter((mistake) => mistake.examId === examId).map(mistakeReply);
  const practised = group(null);
  return c.json({
    total: book.length,
    wrong: book.length - blank,
    blank,
    groups: [
      ...exams.map((exam) => ({
        exam_event_id: exam.id,
        title: exam.title,
        date_label: momentLabel(exam.startsAt),
        questions: group(exam.id),
      })),
      ...(practised.length > 0
        ? [{ exam_event_id: null, title: 'অনুশীলন', questions: practised }]
        : []),
    ],
  });
});

mistakeBook.post('/mistakes/quiz', async (c) => {
  const { exam_event_id, only, limit } = await body(c);
  // Without exam_event_id all mistakes count, while null picks those made in practice. Any "only"
  // other than these two words lets wrong and blank ones through.
  const wanted = mistakesOf(c.var.world, signedIn(c)).filter(
    (mistake) =>
      (exam_event_id === undefined || mistake.examId === exam_event_id) &&
      (only === 'wrong' ? !isBlank(mistake) : only === 'blank' ? isBlank(mistake) : true),
  );
  return c.json(
    drawFor(
      c,
      wanted.map(({ question }) => question),
      limit,
    ),
  );
});

const isBlank = ({ chosenId }: Mistake): boolean => chosenId === null;

const mistakeReply = ({ question, chosenId }: Mistake) => ({
  ...solvedReply(question),
  chosen_option_id: chosenId,
  is_blank: chosenId === null,
});

/** What was answered last counts: everything that the student handed in, the oldest first. */
function mistakesOf(world: World, person: Person): Mistake[] {
  const book = new Map<number, Mistake>();
  const papers = [...examPapers(world, person), ...practicePapers(world, person)];
  // The order decides the outcome: a right answer clears only mistakes made before it.
  for (const { examId, answers } of papers.sort((a, b) => a.at - b.at)) {
    for (const { question, chosenId } of answers) {
      const known = book.get(question.id);
      const isRight = question.options.some(({ id, isCorrect }) => isCorrect && id === chosenId);
      // Who skips a question in practice has not tried it.
      if (examId === null && chosenId === null) continue;
      // A new exam result replaces the entry and moves it to the end of the map. A wrong answer in
      // practice only changes the chosen option: a question missed in exam 5 stays under exam 5,
      // until exam 8 is failed on it too. Once answered right, its exam is forgotten, and a later
      // slip in practice stands under null.
      if (isRight || examId !== null) book.delete(question.id);
      if (isRight) continue;
      book.set(question.id, { question, examId: examId ?? known?.examId ?? null, chosenId });
    }
  }
  // Done last, so that a question in hand is hidden for now but its history still counts
  // afterwards.
  const secret = questionsInHand(world, person.id);
  return [...book.values()].filter(({ question }) => !secret.has(question.id));
}

interface Paper {
  at: number;
  examId: number | null;
  answers: { question: Question; chosenId: number | null }[];
}

function examPapers(world: World, person: Person): Paper[] {
  return world.attempts.flatMap((attempt) => {
    if (attempt.personId !== person.id || attempt.submittedAt === null) return [];
    const exam = examById(world, attempt.examId);
    // Such a paper joins in later by itself, and takes its place by the time it was handed in, not
    // by when the answers opened.
    if (!isOpen(world, exam)) return [];
    // A blank has to be null here, as isBlank compares with null alone.
    const answers = markPaper(world, exam, attempt).map(({ question, chosenId }) => ({
      question,
      chosenId: chosenId ?? null,
    }));
    return { at: attempt.submittedAt, examId: exam.id, answers };
  });
}

/** While others still sit the exam, its right answers stand nowhere. */
const isOpen = (world: World, exam: Exam): boolean =>
  world.now() >= answersOpenAt(exam) && !isResultHidden(world, exam);

function practicePapers(world: World, person: Person): Paper[] {
  const own = world.practiceSets.filter(({ personId }) => personId === person.id);
  return own.map(({ submittedAt, answers }) => ({
    at: submittedAt,
    examId: null,
    answers: answers.flatMap(({ questionId, chosenId }) => {
      // An answer to a question that the bank no longer has is left out.
      const question = world.questions.find(({ id }) => id === questionId);
      return question ? { question, chosenId } : [];
    }),
  }));
}

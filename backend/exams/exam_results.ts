/*
 * Serves what follows an exam: a person's analysis and answer sheet, the merit list, solutions, a
 * guest's result by mobile number, and the history of attempts. Handlers find the paper, pass a
 * time check, then mark it with markPaper and add it up with sumUp on each request. Two clocks
 * matter: needResult holds back scores and needAnswers holds back correct answers, and a route
 * that shows either must ask the matching one. Apart from the solutions for administrators, exams
 * are looked up through publishedExam.
 */
import { contactOf, type Person } from '../accounts/people';
import { isUnlocked } from '../courses/courses';
import { momentLabel } from '../labels';
import { practiceAttempts } from '../progress/papers';
import { type Question, topicOf } from '../questions/questions';
import { refuse } from '../refusal';
import { type Asked, body, family, signedIn, text } from '../request';
import type { World } from '../world';
import { isWrittenOnly, writtenPartOf } from '../written/written_parts';
import { writtenAttempts, writtenStandings } from '../written/written_reply';
import { type Attempt, lastHandedIn, triesLeft } from './attempts';
import { isResultHidden, placeReply, resultNote } from './exam_reply';
import { answersOpenAt, type Exam, examById, examState, publishedExam, questionsOf } from './exams';
import { type MarkedQuestion, markPaper, sumUp } from './marks';
import { historyOf } from './paper_history';
import { noteReader } from './secrets';
import { rankOf, standings, statistics } from './standings';

/** What comes of an exam: result, answer sheet, solutions, merit list, past attempts. */
export const examResults = family();

const examOf = (c: Asked) => publishedExam(c.var.world, c.req.param('id'));
/**
 * The shape by which attempts are matched; a signed-in person has no guest id.
 */
const student = ({ id }: Person) => ({ personId: id, guestId: null });

examResults.get('/exam-events/:id/analysis', (c) => {
  const { world } = c.var;
  const taker = student(signedIn(c));
  const exam = examOf(c);
  // The missing paper is reported before the waiting time, so somebody who has not sat the exam
  // gets a 404 even while results are hidden.
  const attempt = lastHandedIn(world, exam, taker) ?? refuse(404, 'এই পরীক্ষা আপনি এখনো দেননি।');
  needResult(world, exam);
  const paper = markPaper(world, exam, attempt);
  const marks = sumUp(exam, paper);
  const places = standings(world, exam);
  const isArchived = examState(exam, world.now()) === 'ARCHIVED';
  // After the exam is archived no tries are left, yet can_retake below is still true.
  const attemptsLeft = isArchived ? 0 : triesLeft(world, exam, taker);
  // Results may open before the answers do, so this page can show marks while answers_ready is
  // false and the label tells when to return.
  const areAnswersOpen = world.now() >= answersOpenAt(exam);
  // A rank of 0 means no place in the standings and is shown as a dash.
  return c.json({
    event: {
      title: exam.title,
      answers_ready: areAnswersOpen,
      answers_wait_label: areAnswersOpen ? '' : momentLabel(answersOpenAt(exam)),
      solutions_ready: areAnswersOpen,
      can_retake: isArchived || attemptsLeft > 0,
      is_archived: isArchived,
      attempts_left: attemptsLeft,
    },
    attempt: { ...marks, total_marks: paper.length, ...historyOf(attempt) },
    stats: {
      ...statistics(world, exam, places, marks.score),
      my_rank: rankOf(places, taker) || '—',
    },
    topics: byTopic(world, exam, paper),
  });
});

examResults.get('/exam-events/:id/answers', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const attempt =
    lastHandedIn(world, exam, student(signedIn(c))) ?? refuse(404, 'এই পরীক্ষা আপনি এখনো দেননি।');
  // The answer sheet marks the correct options, so the check has to come before it is built.
  needAnswers(world, exam);
  return c.json({ title: exam.title, items: answerSheet(world, exam, attempt) });
});

examResults.get('/exam-events/:id/leaderboard', (c) => {
  const { world } = c.var;
  const { isAdmin } = signedIn(c);
  const exam = examOf(c);
  const written = isWrittenOnly(world, exam) && writtenPartOf(world, exam);
  // Returns before needAnswers, so the answers' opening time does not hold back a written-only
  // list here.
  if (written) return c.json(writtenStandings(world, exam, written));
  needAnswers(world, exam);
  // The viewer's own role decides withAdmins, so administrators and students may be shown
  // different lists and ranks.
  return c.json(
    standings(world, exam, { withAdmins: isAdmin }).map((place, index) => ({
      ...placeReply(world, place, index),
      total_marks: exam.questionIds.length,
    })),
  );
});

examResults.get('/exam-events/:id/solutions', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  // Administrators look at a paper before anybody sits it.
  const exam = person.isAdmin ? examById(world, c.req.param('id')) : examOf(c);
  if (!isUnlocked(world, exam, person)) refuse(403, 'আগে কোর্সটি কিনুন।');
  // A written-only paper has no ticked solutions to hold back, so this reply needs no time check.
  if (isWrittenOnly(world, exam)) return c.json({ written_only: true });
  if (!person.isAdmin) {
    // The order matters: noteReader must not run for somebody whom needAnswers turns away.
    // Administrators skip both.
    needAnswers(world, exam);
    noteReader(world, exam, person.id);
  }
  return c.json(solutions(world, exam));
});

examResults.get('/share/exam/:id/solutions', (c) => {
  const exam = examOf(c);
  // Needs no login, so the exam's own flag must allow it, and the answers must be open as well.
  if (!exam.solutionsPublic) refuse(403, 'সমাধান দেখতে লগইন করুন।');
  needAnswers(c.var.world, exam);
  return c.json(solutions(c.var.world, exam));
});

examResults.post('/share/exam/:id/result', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const mobile = contactOf(text((await body(c)).mobile));
  // Looks among guests alone; a paper handed in from an account is not found by its mobile number
  // here.
  const guest = world.guests.find((guest) => guest.mobile === mobile);
  const attempt = guest && lastHandedIn(world, exam, { personId: null, guestId: guest.id });
  // An unknown number and a guest without a paper get the same reply, an ordinary answer with
  // found set to false.
  if (!attempt) return c.json({ found: false, message: 'এই নম্বরে কোনো খাতা জমা পড়েনি।' });
  needResult(world, exam);
  const { correct, wrong, score } = sumUp(exam, markPaper(world, exam, attempt));
  // The score is given as soon as results are open. Until the answers open too, a label with their
  // time takes the place of the answer sheet.
  return c.json({
    found: true,
    name: guest.name,
    title: exam.title,
    score,
    total_marks: exam.questionIds.length,
    correct_count: correct,
    wrong_count: wrong,
    submitted_label: historyOf(attempt).submitted_label,
    ...(world.now() < answersOpenAt(exam)
      ? { pending: true, result_label: momentLabel(answersOpenAt(exam)) }
      : { items: answerSheet(world, exam, attempt) }),
  });
});

examResults.get('/attempts', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const taker = student(person);
  const own = world.attempts
    .filter(({ personId, submittedAt }) => personId === taker.personId && submittedAt !== null)
    .map((attempt) => {
      const exam = publishedExam(world, attempt.examId);
      // The filter above has dropped attempts that are still open, which is why submittedAt can be
      // taken as set.
      const entry = {
        title: exam.title,
        type: attempt.isPractice ? 'PRACTICE' : 'EXAM',
        exam_event_id: exam.id,
        submitted_at: new Date(attempt.submittedAt!).toISOString(),
      };
      // Such an entry stays in the history with a note in place of its score, so one hidden result
      // does not fail the whole list.
      if (isResultHidden(world, exam)) return { ...entry, result_note: resultNote(exam) };
      const paper = markPaper(world, exam, attempt);
      const { correct, score } = sumUp(exam, paper);
      const places = standings(world, exam);
      // Practice has no rank; the 0 also keeps rank and percentile out of the entry below.
      const rank = attempt.isPractice ? 0 : rankOf(places, taker);
      // The percentile is the share of places at or below one's own: rank 3 of 20 gives (20 - 3 +
      // 1) / 20, or 90, and the first gets 100.
      return {
        ...entry,
        score,
        total_marks: paper.length,
        accuracy: percent(correct, paper.length),
        ...(rank && { rank, percentile: percent(places.length - rank + 1, places.length) }),
      };
    });
  const written = c.req.query('written') ? writtenAttempts(world, person) : [];
  // Comparing the times as text puts the newest first because ISO times in UTC sort by date. The
  // practice and written entries must use the same format, or the merged order breaks.
  return c.json(
    [...own, ...practiceAttempts(world, person), ...written].sort((a, b) =>
      b.submitted_at.localeCompare(a.submitted_at),
    ),
  );
});

function needResult(world: World, exam: Exam): void {
  if (isResultHidden(world, exam)) refuse(403, resultNote(exam));
}

/**
 * The opening moment itself already lets the reader through.
 */
function needAnswers(world: World, exam: Exam): void {
  const openAt = answersOpenAt(exam);
  if (world.now() < openAt) refuse(403, `${momentLabel(openAt)} এর পর দেখা যাবে।`);
}

/**
 * A whole number: 7 of 9 gives 78. An empty paper divides by 1 instead of 0 and gives 0, not NaN.
 */
const percent = (part: number, whole: number) => Math.round((part / (whole || 1)) * 100);

/**
 * Rows follow the world's order of topics. A question whose topic is not in that list is in no
 * row, so the totals may fall short of the paper.
 */
const byTopic = (world: World, exam: Exam, paper: MarkedQuestion[]) =>
  world.topics.flatMap((topic) => {
    const own = paper.filter(({ question }) => question.topicId === topic.id);
    if (own.length === 0) return [];
    // sumUp runs on this topic's questions with the exam's own rules, so wrong answers can cost
    // marks within a topic too. The score is taken out to be sent as marks.
    const { score, ...counts } = sumUp(exam, own);
    return {
      topic: topic.name,
      subject: topic.subject,
      total: own.length,
      ...counts,
      marks: score,
      max_marks: own.length,
      accuracy: percent(counts.correct, own.length),
    };
  });

/**
 * Includes the correct options and explanations, so callers must have checked answersOpenAt first.
 */
const answerSheet = (world: World, exam: Exam, attempt: Attempt) =>
  markPaper(world, exam, attempt).map(({ question, chosenId, status }, index) => ({
    question_id: question.id,
    index: index + 1,
    stem: question.stem,
    options: question.options.map((option) => ({
      ...solvedOption(option),
      is_chosen: option.id === chosenId,
    })),
    explanation: question.explanation,
    topic: topicOf(world, question)?.name,
    status,
  }));

/**
 * The same for every reader, with no chosen options. It checks nothing itself; who may see it and
 * when is up to the routes.
 */
const solutions = (world: World, exam: Exam) => ({
  title: exam.title,
  questions_count: exam.questionIds.length,
  items: questionsOf(world, exam).map(({ id, stem, options, explanation }, index) => ({
    id,
    index: index + 1,
    stem,
    options: options.map(solvedOption),
    explanation,
  })),
});

/**
 * Builds a new object, so an option's id and other fields stay out of the reply.
 */
const solvedOption = ({ text, isCorrect }: Question['options'][number]) => ({
  text,
  is_correct: isCorrect,
});

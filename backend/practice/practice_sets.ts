/*
 * Draws questions for practice and scores the answers in the same request that brings them. A draw
 * leaves out which option is right; that is looked up in the bank when the answers come back. The
 * stored sets serve twice: they push questions met lately to the back of later draws, and they
 * show when a set is sent again. Questions of an exam that the student has in hand are kept out of
 * draws and refused as answers.
 */
import { bn } from '../../src/util/digits';
import { isSameThing } from '../../src/util/same';
import type { Person } from '../accounts/people';
import { answersOpenAt } from '../exams/exams';
import { questionsInHand, refuseInHand } from '../exams/secrets';
import { dayOf, MINUTE } from '../labels';
import type { Question } from '../questions/questions';
import { add, recordById } from '../records';
import { type Asked, body, family, signedIn } from '../request';
import type { World } from '../world';

/** A few questions that were answered without a clock. */
export interface PracticeSet {
  id: number;
  personId: number;
  submittedAt: number;
  /**
   * Sent in seconds and kept in milliseconds: 9 becomes 9000. A missing or unreadable time is 0.
   */
  spentMs: number;
  /** In the order in which they were asked; null where nothing was chosen. */
  answers: { questionId: number; chosenId: number | null }[];
}

/** Practice sets: drawn from a track or a topic, answered, and scored at once. */
export const practice = family();

practice.post('/practice/next', async (c) => {
  const { track_id, limit } = await body(c);
  return c.json(drawFor(c, questionsOfTrack(c.var.world, track_id), limit));
});

practice.get('/exam-hub/track/:id/questions', (c) =>
  c.json(drawFor(c, questionsOfTrack(c.var.world, c.req.param('id')), c.req.query('limit'))),
);

practice.post('/practice/topic', async (c) => {
  const { world } = c.var;
  const { topic_id, limit } = await body(c);
  const topic = recordById(world.topics, topic_id, 'টপিকটি পাওয়া যায়নি।');
  const pool = world.questions.filter(({ topicId }) => topicId === topic.id);
  return c.json(drawFor(c, pool, limit));
});

practice.post('/attempt', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const sent = await body(c);
  // Unknown questions are dropped and don't count in the total. An option that is not one of the
  // question's own counts as nothing chosen.
  const asked = (Array.isArray(sent.answers) ? sent.answers : []).flatMap((answer) => {
    const question = world.questions.find(({ id }) => id === answer?.question_id);
    if (!question) return [];
    const chosen = question.options.find(({ id }) => id === answer.chosen_option_id);
    return { question, chosen };
  });
  // Has to come before the set is stored and before the reply, which names the right option of
  // each question.
  refuseInHand(
    world,
    person.id,
    asked.map(({ question }) => question.id),
  );
  const answers = asked.map(({ question, chosen }) => ({
    questionId: question.id,
    chosenId: chosen?.id ?? null,
  }));
  // A repeated set is not stored, but the student still gets the full result, worked out again
  // from what was sent.
  if (!isSentAgain(world, person, answers)) {
    const spentMs = Number(sent.time_spent_sec) * 1000 || 0;
    add(world.practiceSets, { personId: person.id, submittedAt: world.now(), spentMs, answers });
  }
  const score = asked.filter(({ chosen }) => chosen?.isCorrect).length;
  // An empty set scores 0 of 0; dividing by 1 then gives an accuracy of 0 instead of NaN.
  return c.json({
    score,
    total: asked.length,
    accuracy: Math.round((score / (asked.length || 1)) * 100),
    review: asked.map(({ question }) => ({
      question_id: question.id,
      correct_option_id: question.options.find(({ isCorrect }) => isCorrect)?.id,
      explanation: question.explanation,
    })),
  });
});

/** Nobody had heard that it arrived: the same questions in the same order are no new set. */
function isSentAgain(world: World, { id }: Person, answers: PracticeSet['answers']): boolean {
  // Only the student's last set is compared. The same answers after a different set, or ten
  // minutes or more later, are a new one.
  const last = world.practiceSets.findLast(({ personId }) => personId === id);
  const isRecent = last !== undefined && last.submittedAt > world.now() - 10 * MINUTE;
  return isRecent && isSameThing(last.answers, answers);
}

/** All that the bank has on the topics of the track's exams, or for the track itself. */
function questionsOfTrack(world: World, id: unknown): Question[] {
  const track = recordById(world.tracks, id, 'এই সেকশনটি নেই।');
  const exams = world.exams.filter(({ trackId, isDraft }) => trackId === track.id && !isDraft);
  const ids = new Set(exams.flatMap(({ questionIds }) => questionIds));
  // The exams only tell which topics belong to the track: one question on a topic brings in all
  // that the bank has on it. Drafts bring in none.
  const topicIds = new Set(
    world.questions.filter(({ id }) => ids.has(id)).map(({ topicId }) => topicId),
  );
  return world.questions.filter(
    ({ topicId, trackIds }) => topicIds.has(topicId) || trackIds?.includes(track.id),
  );
}

/** Up to `limit` questions as they are asked; those come first that this student hasn't met for longest. */
export function drawFor(c: Asked, pool: readonly Question[], limit: unknown) {
  const { world } = c.var;
  const person = signedIn(c);
  const met = lastMet(world, person);
  const secret = questionsInHand(world, person.id);
  // Questions never met have time 0 and come first, then those met longest ago; luck orders
  // equals. With questions met never, at 100 and at 200, a limit of 2 gives the first two. A limit
  // that is missing, 0 or not a number means 10. The filter makes a new array, so sorting leaves
  // the pool as it was.
  return pool
    .filter(({ id }) => !secret.has(id))
    .map((question) => ({ question, at: met.get(question.id) ?? 0, luck: Math.random() }))
    .sort((a, b) => a.at - b.at || a.luck - b.luck)
    .slice(0, Number(limit) || 10)
    .map(({ question: { id, stem, options } }) => ({
      id,
      stem,
      options: options.map(({ id, text }) => ({ id, text })),
      ...sourceOf(world, id),
    }));
}

function lastMet(world: World, { id }: Person): Map<number, number> {
  const sets = world.practiceSets.filter(({ personId }) => personId === id);
  // For a question in several sets the last pair wins, which is the latest time as long as sets
  // are stored in the order they came.
  return new Map(
    sets.flatMap(({ answers, submittedAt }) =>
      answers.map(({ questionId }) => [questionId, submittedAt] as const),
    ),
  );
}

/** The latest exam that asked it and is over. */
function sourceOf(world: World, questionId: number) {
  // An exam is named only once it has ended and its answers are open, so a draw does not tell that
  // a question belongs to one still running. Without such an exam the result is undefined, and
  // spreading that adds no fields.
  const exam = world.exams
    .filter((exam) => exam.questionIds.includes(questionId) && !exam.isDraft)
    .filter((exam) => exam.endsAt <= world.now() && answersOpenAt(exam) <= world.now())
    .sort((a, b) => b.startsAt - a.startsAt)[0];
  return exam && { source_exam: exam.title, source_year: bn(dayOf(exam.startsAt).slice(0, 4)) };
}

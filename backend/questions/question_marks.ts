/*
 * Keeps a person's vote on a question and the questions they have put by. The handlers work
 * directly on the arrays of the world, and a question named in a path goes through questionIdOf
 * before anything changes. No totals are stored: votesOn counts afresh for each reply.
 */
import type { Person } from '../accounts/people';
import { questionsInHand } from '../exams/secrets';
import { add, drop, recordById } from '../records';
import { type Asked, body, family, sender, signedIn } from '../request';
import type { World } from '../world';
import { solvedReply } from './questions';

/**
 * A person has at most one for a question, since rating drops the old one first. A withdrawn vote
 * leaves no record rather than a 0.
 */
export interface QuestionVote {
  id: number;
  questionId: number;
  personId: number;
  vote: 1 | -1;
  at: number;
  /** The exam in which it was asked. */
  examId: number | null;
}

export interface Bookmark {
  id: number;
  questionId: number;
  personId: number;
}

/** A student's votes on questions, and the questions kept for later. */
export const questionMarks = family();

questionMarks.get('/questions/votes', (c) => {
  const ids = (c.req.query('ids') ?? '').split(',').map(Number);
  const reader = sender(c);
  return c.json({
    data: Object.fromEntries(ids.map((id) => [id, votesOn(c.var.world, id, reader)])),
  });
});

questionMarks.post('/questions/:id/rate', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const questionId = questionIdOf(c);
  const { vote, exam_event_id } = await body(c);
  // Runs before the check below, so that anything but 1 or -1, such as 0, withdraws the vote.
  // Going from 1 to -1 takes one from up and adds one to down.
  drop(world.questionVotes, (old) => old.questionId === questionId && old.personId === person.id);
  if (vote === 1 || vote === -1) {
    const examId = typeof exam_event_id === 'number' ? exam_event_id : null;
    const at = world.now();
    add<QuestionVote>(world.questionVotes, { questionId, personId: person.id, vote, at, examId });
  }
  return c.json(votesOn(world, questionId, person));
});

questionMarks.get('/bookmarks/ids', (c) => {
  const person = signedIn(c);
  return c.json(bookmarkedBy(c.var.world, person));
});

questionMarks.get('/bookmarks', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  // solvedReply gives away the right option, so the questions in this set are left out of the
  // list.
  const secret = questionsInHand(world, person.id);
  const ids = bookmarkedBy(world, person).filter((id) => !secret.has(id));
  // A bookmark whose question is gone yields an empty list here and so drops out of the reply.
  const kept = ids.flatMap((id) => world.questions.find((question) => question.id === id) ?? []);
  return c.json(kept.map(solvedReply));
});

questionMarks.post('/bookmarks/:id/toggle', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const questionId = questionIdOf(c);
  const isKept = bookmarkedBy(world, person).includes(questionId);
  if (isKept) {
    drop(world.bookmarks, (old) => old.questionId === questionId && old.personId === person.id);
  } else {
    add(world.bookmarks, { questionId, personId: person.id });
  }
  return c.json({ bookmarked: !isKept });
});

/**
 * Gives the record's own numeric id, not the path's string, as votes and bookmarks are compared by
 * ===.
 */
function questionIdOf(c: Asked): number {
  return recordById(c.var.world.questions, c.req.param('id'), 'প্রশ্নটি পাওয়া যায়নি।').id;
}

/** The latest first. */
const bookmarkedBy = (world: World, person: Person): number[] =>
  world.bookmarks
    .filter(({ personId }) => personId === person.id)
    .map(({ questionId }) => questionId)
    .toReversed();

function votesOn(world: World, questionId: number, reader?: Person) {
  const votes = world.questionVotes.filter((vote) => vote.questionId === questionId);
  const count = (wanted: number) => votes.filter(({ vote }) => vote === wanted).length;
  // Without a reader this looks for undefined, finds nothing, and my_vote becomes 0.
  const mine = votes.find(({ personId }) => personId === reader?.id);
  return { up: count(1), down: count(-1), my_vote: mine?.vote ?? 0 };
}

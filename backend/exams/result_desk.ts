/*
 * Builds what administrators get for one exam: the ranked list, a single paper with its answers,
 * the cancelling of a paper, and the ratings. Ticked papers come out of world.attempts by way of
 * standings, scripts by way of writtenSittings, and both take the shape of ResultPlace before
 * resultReply turns them into rows. The ranking is put together again for each request, so a
 * change to cancelledFor, the one field written here, shows in the next list. Routes for sittings
 * and for retakes hang on the same family.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { isWrittenOnly } from '../written/written_parts';
import { type Attempt, sameTaker } from './attempts';
import { averageOf } from './exam_talk';
import { type Exam, examById } from './exams';
import { eventLabels } from './integrity_review';
import { hundredths, markPaper, sumUp } from './marks';
import { historyOf, isCancelled } from './paper_history';
import { retakeDesk } from './retake_desk';
import { sittingDesk } from './sitting_desk';
import { isOnPaper, writtenSittings } from './sittings';
import { type Place, rankOf, standings } from './standings';
import { takerReply } from './taker_reply';

/** An exam's papers and sittings, as administrators see and judge them. */
export const resultDesk = adminFamily();

// Mounted at the root, since the paths of both desks already begin with '/exams/:id'.
resultDesk.route('/', sittingDesk);
resultDesk.route('/', retakeDesk);

const examOf = (c: Asked) => examById(c.var.world, c.req.param('id'));

/**
 * Looks only among stored attempts, so the number under which a script is listed finds nothing
 * here. A paper of another exam and one not yet handed in are refused with the same words as one
 * that doesn't exist.
 */
function paperOf(c: Asked, exam: Exam): Attempt {
  const missing = 'খাতাটি পাওয়া যায়নি।';
  const paper = recordById(c.var.world.attempts, c.req.param('attemptId'), missing);
  return paper.examId === exam.id && paper.submittedAt !== null ? paper : refuse(404, missing);
}

/** One row of an exam's results. */
interface ResultPlace extends Omit<Place, 'score'> {
  /** None while somebody still checks the script. */
  score: number | null;
  /**
   * The number of questions for a ticked paper, the total marks of the written part for a script.
   */
  total: number;
}

/** Everybody who took part once. Who has ticked and written stands there with what the exam ranks by. */
resultDesk.get('/exams/:id/attempts', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const [ticked, written] = [tickedPlaces(world, exam), writtenPlaces(world, exam)];
  // The first list is the one the exam ranks by. In an exam with both parts that is the ticked
  // one, so who has ticked and written keeps the ticked row and loses the other.
  const [first, others] = isWrittenOnly(world, exam) ? [written, ticked] : [ticked, written];
  const isKnown = ({ attempt }: ResultPlace) =>
    first.some((place) => sameTaker(place.attempt, attempt));
  // The others follow as a block and are not sorted in by score: with three rows in the first
  // list, the best of the others stands at position 4.
  const places = [...first, ...others.filter((place) => !isKnown(place))];
  const items = places.map((place, at) => resultReply(world, place, at));
  // Cancelled and unmarked papers drop out, while a score of 0 stays, because ?? replaces only a
  // missing one. What is left is still in ranking order, so scores[0] is the top score. With 62.5
  // and two unmarked scripts, both the top and the average are 62.5.
  const scores = first.flatMap(({ attempt, score }) => (isCancelled(attempt) ? [] : (score ?? [])));
  return c.json({
    items,
    participants: items.length,
    top_score: scores[0] ?? 0,
    avg_score: hundredths(scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1)),
    auto_submitted_count: items.filter((row) => row.auto_submitted).length,
    cancelled_count: items.filter((row) => row.cancelled).length,
  });
});

/** By rank; below them those who have nothing but a cancelled paper. */
function tickedPlaces(world: World, exam: Exam): ResultPlace[] {
  // Administrators' own papers are included here, and so are the bots that standings mixes in.
  const ranked = standings(world, exam, { withAdmins: true });
  return [...ranked, ...cancelledPlaces(world, exam, ranked)].map((place) => ({
    ...place,
    total: exam.questionIds.length,
  }));
}

/** The scripts that were handed in, the best first; below them those that are not marked yet. */
const writtenPlaces = (world: World, exam: Exam): ResultPlace[] =>
  writtenSittings(world, exam)
    .filter(({ sitting }) => sitting.submittedAt !== null)
    .toSorted((a, b) => (b.marks ?? -1) - (a.marks ?? -1))
    .map(({ sitting, marks, total }) => ({
      attempt: sitting,
      score: marks,
      total,
      isAdmin: false,
    }));

function cancelledPlaces(world: World, exam: Exam, ranked: readonly Place[]): Place[] {
  // Person and guest number together tell takers apart, in one string that a Set can compare.
  const key = ({ personId, guestId }: Attempt) => `${personId} ${guestId}`;
  const known = new Set(ranked.map(({ attempt }) => key(attempt)));
  const places: Place[] = [];
  // Runs from the end of the list, so of several cancelled papers of one taker the last one stands
  // for them. Takers with a place in the ranking are known from the start and get no second row.
  for (const attempt of world.attempts.toReversed()) {
    if (attempt.examId !== exam.id || attempt.isPractice || !isCancelled(attempt)) continue;
    if (known.has(key(attempt))) continue;
    known.add(key(attempt));
    places.push({ attempt, score: scoreOf(world, exam, attempt), isAdmin: false });
  }
  return places;
}

const scoreOf = (world: World, exam: Exam, attempt: Attempt) =>
  sumUp(exam, markPaper(world, exam, attempt)).score;

/**
 * A bot's row carries no user, paper or offences. A script has no attempt_id either, because the
 * answers route could not open it. The percentage is kept from falling below 0 and a total of 0 is
 * divided as 1: 62.5 of 100 gives 63, and -2 of 10 gives 0.
 */
function resultReply(world: World, place: ResultPlace, at: number) {
  const { attempt, score, total, botName } = place;
  // Taken out by name so that the spread below doesn't send these two along with the rest of the
  // history.
  const { submit_reason_label, cancelled_reason, ...history } = historyOf(attempt);
  return {
    position: at + 1,
    ...(botName ? { name: botName, user_id: null, mobile: null } : takerReply(world, attempt)),
    is_bot: botName !== undefined,
    attempt_id: botName || isOnPaper(attempt) ? null : attempt.id,
    ...history,
    violations: botName ? 0 : offencesIn(world, attempt),
    score: score ?? '—',
    total_marks: total,
    percent: score === null ? null : Math.max(0, Math.round((score / (total || 1)) * 100)),
  };
}

const eventsOf = ({ integrityEvents }: World, { id }: Attempt) =>
  integrityEvents.filter(({ attemptId }) => attemptId === id);

/** Without those that were waived. */
const offencesIn = (world: World, attempt: Attempt) =>
  eventsOf(world, attempt).filter((event) => event.review !== 'WAIVED').length;

resultDesk.get('/exams/:id/attempts/:attemptId/answers', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const attempt = paperOf(c, exam);
  const paper = markPaper(world, exam, attempt);
  const { correct, wrong, score } = sumUp(exam, paper);
  // Standings leave out practice and cancelled papers. Without this check such a paper would show
  // the rank that its taker earned with another one.
  const isRanked = !attempt.isPractice && !isCancelled(attempt);
  // The search goes by taker, so a weaker second paper shows the rank of the best one. Both false
  // and 0, for a taker without a place, become null in the reply.
  const rank = isRanked && rankOf(standings(world, exam, { withAdmins: true }), attempt);
  return c.json({
    student: {
      ...takerReply(world, attempt),
      score,
      total_marks: paper.length,
      correct,
      wrong,
      rank: rank || null,
      ...historyOf(attempt),
      ip: attempt.device?.ip || null,
      app_version: attempt.device?.appVersion ?? null,
    },
    violations: eventsOf(world, attempt).map(eventLabels),
    items: paper.map(({ question, chosenId, status }, at) => ({
      index: at + 1,
      stem: question.stem,
      status,
      time_spent_ms: attempt.spentOn?.[question.id] ?? 0,
      options: question.options.map(({ id, text, isCorrect }) => ({
        text,
        is_correct: isCorrect,
        is_chosen: id === chosenId,
      })),
    })),
  });
});

resultDesk.post('/exams/:id/attempts/:attemptId/cancel', async (c) => {
  const attempt = paperOf(c, examOf(c));
  const { cancelled, reason } = await body(c);
  // Only a literal true cancels. Anything else, a missing field included, sets null, and the paper
  // counts in the standings again.
  attempt.cancelledFor = cancelled === true ? text(reason) : null;
  return c.json({ cancelled: isCancelled(attempt) });
});

resultDesk.get('/exams/:id/ratings', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const ratings = world.examRatings.filter(({ examId }) => examId === exam.id);
  const { average, count } = averageOf(world, exam);
  return c.json({
    count,
    average: average === null ? null : hundredths(average),
    distribution: Object.fromEntries(
      [1, 2, 3, 4, 5].map((stars) => [
        stars,
        ratings.filter((rating) => rating.stars === stars).length,
      ]),
    ),
    notes: ratings
      .filter(({ note }) => note.trim())
      .map(({ stars, note, personId }) => {
        // When the person is no longer found, name and mobile are undefined and so are absent from
        // the JSON, but the note itself is still listed.
        const person = world.people.find(({ id }) => id === personId);
        return { stars, note, name: person?.name, mobile: person?.mobile };
      })
      .toReversed(),
  });
});

/*
 * Answers the requests by which students browse exams: everything at once, a hub with counts, the
 * routine, the archive, the merit list and a single exam. The lists share one filter by state and
 * query, and each exam is turned into a reply for the person who asks. The merit list goes another
 * way: it takes the standings of finished exams and adds them up by student.
 */
import { type Asked, family, signedIn } from '../request';
import type { World } from '../world';
import { examReply, placeReply } from './exam_reply';
import { answersOpenAt, type Exam, examState, publishedExam } from './exams';
import { hundredths } from './marks';
import { standings } from './standings';

/** The lists in which students find exams. */
export const examCatalogue = family();

/** The exams that are on show, within the track and the type that were asked for; soonest first. */
function shownExams(c: Asked, ...states: string[]): Exam[] {
  const { world } = c.var;
  // Compared as text, since a query holds strings. A parameter that is missing or empty filters
  // nothing.
  const { track_id, course_id, type } = c.req.query();
  return world.exams
    .filter(
      (exam) =>
        exam.isVisible &&
        states.includes(examState(exam, world.now())) &&
        (!track_id || String(exam.trackId) === track_id) &&
        (!course_id || String(exam.courseId) === course_id) &&
        (!type || exam.type === type),
    )
    .toSorted((a, b) => a.startsAt - b.startsAt);
}

function replies(c: Asked, exams: Exam[]) {
  const person = signedIn(c);
  return exams.map((exam) => examReply(c.var.world, exam, person));
}

examCatalogue.get('/exam-events', (c) => {
  // What is over goes the other way round, with the latest start first, and follows the running
  // and upcoming exams.
  const latestFirst = shownExams(c, 'ARCHIVED').toReversed();
  return c.json(replies(c, [...shownExams(c, 'RUNNING', 'UPCOMING'), ...latestFirst]));
});

examCatalogue.get('/exam-events/hub', (c) => {
  const archived = shownExams(c, 'ARCHIVED');
  const all = [...shownExams(c, 'RUNNING', 'UPCOMING'), ...archived];
  // Types come in the order in which they first appear, and only those with an exam on show.
  const types = [...new Set(all.map(({ type }) => type))];
  return c.json({
    running: replies(c, shownExams(c, 'RUNNING')),
    upcoming: replies(c, shownExams(c, 'UPCOMING')),
    types: types.map((type) => ({ type, count: all.filter((exam) => exam.type === type).length })),
    archive_count: archived.length,
  });
});

examCatalogue.get('/exam-events/routine', (c) =>
  c.json(replies(c, shownExams(c, 'RUNNING', 'UPCOMING'))),
);

examCatalogue.get('/exam-events/archive', (c) =>
  c.json(replies(c, shownExams(c, 'ARCHIVED').toReversed())),
);

examCatalogue.get('/exam-events/merit', (c) => {
  // Called for the sign-in alone; the list is the same for whoever asks.
  signedIn(c);
  return c.json(meritOf(c.var.world, shownExams(c, 'ARCHIVED')));
});

// Stands after the fixed paths because handlers are tried in the order they were added. Placed
// first, it would take "hub" or "merit" for an id.
examCatalogue.get('/exam-events/:id', (c) => {
  const exam = publishedExam(c.var.world, c.req.param('id'));
  return c.json(examReply(c.var.world, exam, signedIn(c)));
});

/** The latest merit list that is out, and everybody's sum over all of them. */
export function meritOf(world: World, all: Exam[]) {
  // The filter keeps the order, so the exams must come in soonest first for the last one to be the
  // latest.
  const exams = all.filter(
    (exam) =>
      exam.questionIds.length > 0 &&
      examState(exam, world.now()) === 'ARCHIVED' &&
      answersOpenAt(exam) <= world.now(),
  );
  const latest = exams.at(-1);
  // With no result out yet the reply is an empty object, without live or total.
  if (!latest) return {};
  return {
    live: { title: latest.title, rows: rowsOf(world, latest) },
    total: { rows: sumOfAll(exams.flatMap((exam) => rowsOf(world, exam))) },
  };
}

const rowsOf = (world: World, exam: Exam) =>
  standings(world, exam).map((place, index) => ({
    ...placeReply(world, place, index),
    total_marks: exam.questionIds.length,
  }));

function sumOfAll(rows: ReturnType<typeof rowsOf>) {
  const sums = new Map<string, (typeof rows)[number]>();
  for (const row of rows) {
    // Rows without a student id are added up by name, so two such rows with one name become a
    // single sum.
    const who = row.student_id ?? row.name;
    const sum = sums.get(who);
    // 12.5 of 20 and then 15 of 25 become 27.5 of 45. The other fields are those of the row that
    // came last.
    sums.set(who, {
      ...row,
      score: hundredths(row.score + (sum?.score ?? 0)),
      total_marks: row.total_marks + (sum?.total_marks ?? 0),
    });
  }
  // Ranks are given anew by the sums. Equal sums get different ranks, in the order in which they
  // were first met.
  return [...sums.values()]
    .sort((a, b) => b.score - a.score)
    .map((row, index) => ({ ...row, rank: index + 1 }));
}

/*
 * Answers a teacher's own pages: the courses, the queue of exams and the profile with its figures.
 * Each route first gets the person from `teacher`, then takes the exams from `desksOf`, so all of
 * them agree on which exams count. The figures are worked out from the world at each request and
 * nothing is stored. Exams are grouped by `courseKey`, which puts those without a course under a
 * key of their own.
 */
import type { Person } from '../accounts/people';
import { DAY, dateLabel } from '../labels';
import { type Asked, family } from '../request';
import type { World } from '../world';
import { writtenPartOf } from '../written/written_parts';
import { teacher } from './asked';
import { checks } from './checkings';
import { type Desk, deskOf, piecesOf } from './pieces';
import { dueFrom, handedIn, waiting } from './queue';
import { shareOf } from './statistics';

/** What waits for a teacher, and who the teacher is. */
export const teacherPanel = family();

/** The exams with scripts that this teacher may check. */
const desksOf = (world: World, person: Person): Desk[] =>
  world.exams.flatMap((exam) => {
    // Drafts and exams without a written part have no desk and drop out, as does an exam for which
    // nothing has been handed in.
    const part = exam.isDraft ? undefined : writtenPartOf(world, exam);
    const desk = part && deskOf(world, exam, part);
    const isListed =
      desk && checks(world, desk.checking, person) && handedIn(world, desk).length > 0;
    return isListed ? desk : [];
  });

/** What is asked for where exams belong to no course. */
const NO_COURSE = 'none';

/**
 * A string, so that it can be compared with the query parameter as well as with the ids of
 * courses.
 */
const courseKey = ({ exam }: Desk): string => String(exam.courseId ?? NO_COURSE);

function countsOf(world: World, desk: Desk, person: Person) {
  const scripts = handedIn(world, desk);
  return {
    submitted: scripts.length,
    published: scripts.filter(({ status }) => status === 'PUBLISHED').length,
    scripts_pending: waiting(world, desk, person).length,
  };
}

teacherPanel.get('/checker/courses', (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const desks = desksOf(world, person);
  // The `Set` keeps the order in which the courses first turn up among the exams.
  const courses = [...new Set(desks.map(courseKey))].map((key) => {
    const exams = desks.filter((desk) => courseKey(desk) === key);
    const counts = exams.map((desk) => countsOf(world, desk, person));
    // Adds up one figure over the exams of the course: 3 and 5 scripts waiting make 8.
    const sum = (of: keyof (typeof counts)[number]) =>
      counts.reduce((total, count) => total + count[of], 0);
    return {
      ...courseFacts(world, key),
      exams: exams.length,
      submitted: sum('submitted'),
      published: sum('published'),
      scripts_pending: sum('scripts_pending'),
    };
  });
  return c.json({ courses });
});

/**
 * `NO_COURSE` matches no numeric id, so it gets the title for exams outside courses and no `id`.
 * The same happens to a course that is not found.
 */
function courseFacts(world: World, key: string) {
  const course = world.courses.find(({ id }) => String(id) === key);
  return course ? { id: course.id, title: course.title } : { title: 'কোর্সের বাইরের পরীক্ষা' };
}

teacherPanel.get('/checker/queue', (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const course = c.req.query('course_id');
  // A missing or empty `course_id` lists every exam, while `none` lists those without a course.
  const desks = desksOf(world, person).filter((desk) => !course || courseKey(desk) === course);
  return c.json({
    events: desks.map((desk) => ({
      event_id: desk.exam.id,
      title: desk.exam.title,
      ...countsOf(world, desk, person),
      ...(!desk.checking.isShared && { mine: shareOf(c, desk, person) }),
    })),
    me: dayOf(world, person),
  });
});

/**
 * Without `days` the limit is minus infinity, so everything marked so far counts. Pieces whose
 * `markedAt` is null are left out, also those that were reset to be marked anew.
 */
const givenBy = (world: World, person: Person, days = Number.POSITIVE_INFINITY) =>
  world.pieces.filter(
    ({ checkerId, markedAt }) =>
      checkerId === person.id && markedAt !== null && markedAt > world.now() - days * DAY,
  );

/**
 * Counts pieces and not scripts, over the last 24 hours rather than since midnight. Two pieces of
 * 40 and 65 seconds average 52.5, which is rounded to 53; with none the average is 0 instead of
 * NaN.
 */
function dayOf(world: World, person: Person) {
  const given = givenBy(world, person, 1);
  const seconds = given.reduce((sum, piece) => sum + piece.seconds, 0);
  return {
    done_24h: given.length,
    avg_seconds: given.length > 0 ? Math.round(seconds / given.length) : 0,
  };
}

teacherPanel.get('/checker/me', (c) => {
  const person = teacher(c);
  return c.json({
    teacher: {
      name: person.name,
      mobile: person.mobile,
      email: person.email,
      is_admin: person.isAdmin,
      since_label: dateLabel(person.joinedAt),
    },
    ...figuresOf(c, person),
  });
});

function figuresOf(c: Asked, person: Person) {
  const { world } = c.var;
  const desks = desksOf(world, person);
  // Counts each script once, however many of its pieces are in the list: two parts marked by the
  // same teacher are one script.
  const scripts = (pieces: { scriptId: number }[]) =>
    new Set(pieces.map(({ scriptId }) => scriptId)).size;
  // In a shared queue an open piece may have no name on it. Holds bring in the scripts that the
  // teacher has open there, and one that is both named and held still counts once.
  const held = world.holds.filter(({ personId }) => personId === person.id);
  const named = desks.flatMap((desk) =>
    handedIn(world, desk).flatMap((script) => piecesOf(world, desk, script)),
  );
  const own = named.filter(({ checkerId }) => checkerId === person.id);
  const due = desks.flatMap((desk) =>
    waiting(world, desk, person).flatMap((script) => dueFrom(world, desk, script, person)),
  );
  const courses = new Set(desks.map(courseKey));
  // The profile names real courses only, so the key for exams without one is taken out.
  courses.delete(NO_COURSE);
  // `pending` covers just the exams listed for the teacher now, whereas the two checked figures
  // take in every piece they marked, in whichever exam.
  return {
    stats: {
      assigned: scripts([...own, ...held]),
      pending: scripts(due),
      checked_total: scripts(givenBy(world, person)),
      checked_week: scripts(givenBy(world, person, 7)),
    },
    courses: [...courses].map((key) => courseFacts(world, key)),
  };
}

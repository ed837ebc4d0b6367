/*
 * Serves the admin routes that list, add, change and delete the parts of a course's syllabus, and
 * exports the lookups for a course's parts. Adding and changing share `partIn`, which yields only
 * the fields that were sent, so a partial form leaves the rest alone. Exams refer to parts by id,
 * which is why deleting a part also touches the exams.
 */
import { add, drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import { membersOf, type SyllabusPart } from './courses';

/** The parts of a course's syllabus, which its exams name. */
export const syllabusDesk = adminFamily();

syllabusDesk.get('/courses/:id/syllabus-parts', (c) => {
  const { world } = c.var;
  const course = recordById(world.courses, c.req.param('id'), 'কোর্সটি পাওয়া যায়নি।');
  return c.json(syllabusPartsOf(world, course.id).map((part) => syllabusPartReply(world, part)));
});

syllabusDesk.post('/courses/:id/syllabus-parts', async (c) => {
  const { world } = c.var;
  const course = recordById(world.courses, c.req.param('id'), 'কোর্সটি পাওয়া যায়নি।');
  const sent = partIn(await body(c));
  // `partIn` refuses a blank title but lets an absent one pass, as a change needs; a new part must
  // have one.
  if (!sent.title) refuseField('title', 'অংশের নাম লিখুন।');
  const first = { courseId: course.id, title: '', details: '', detailsHtml: '' };
  // What was sent comes last and overrides the defaults: a title alone gives a visible part with
  // order 0.
  const part = add(world.syllabusParts, { ...first, sortOrder: 0, isVisible: true, ...sent });
  return c.json(syllabusPartReply(world, part));
});

const partOf = (world: World, id: string): SyllabusPart =>
  recordById(world.syllabusParts, id, 'সিলেবাসের অংশটি আর নেই।');

syllabusDesk.put('/syllabus-parts/:id', async (c) => {
  const { world } = c.var;
  const part = partOf(world, c.req.param('id'));
  // `partIn` finishes before anything is assigned, so a refused title leaves the whole part
  // unchanged.
  Object.assign(part, partIn(await body(c)));
  return c.json(syllabusPartReply(world, part));
});

syllabusDesk.delete('/syllabus-parts/:id', (c) => {
  const { world } = c.var;
  const { id } = partOf(world, c.req.param('id'));
  drop(world.syllabusParts, (part) => part.id === id);
  // Exams keep their own lists of ids; without this they would go on naming a part that is gone.
  for (const exam of world.exams) drop(exam.syllabusPartIds, (partId) => partId === id);
  return c.json({});
});

/** What a form says of a part; a key that is absent says nothing. */
function partIn(sent: Record<string, unknown>): Partial<SyllabusPart> {
  // Only `undefined` counts as absent. A null is taken as said: it makes the order 0 and the part
  // hidden.
  const said = (key: string) => sent[key] !== undefined;
  // A key that was not sent spreads `false`, which adds nothing. An order that is no number
  // becomes 0.
  return {
    ...(said('title') && {
      title: text(sent.title).trim() || refuseField('title', 'অংশের নাম লিখুন।'),
    }),
    ...(said('details') && { details: text(sent.details) }),
    ...(said('details_html') && { detailsHtml: text(sent.details_html) }),
    ...(said('sort_order') && { sortOrder: Number(sent.sort_order) || 0 }),
    ...(said('is_visible') && { isVisible: sent.is_visible === true }),
  };
}

/**
 * Equal orders fall back on the id, so parts 7 and 3, both with order 0, come as 3, 7.
 */
export const syllabusPartsOf = (world: World, courseId: number | null): SyllabusPart[] =>
  world.syllabusParts
    .filter((part) => part.courseId === courseId)
    .toSorted((a, b) => a.sortOrder - b.sortOrder || a.id - b.id);

/**
 * Those that the exams of a course may name. An exam that was made in one part of a package stands in the
 * package, and goes on naming that part's syllabus.
 */
export function namedParts(world: World, courseId: number | null): SyllabusPart[] {
  // For null or an unknown course no members are looked up, and only parts with that same
  // `courseId` remain.
  const course = world.courses.find(({ id }) => id === courseId);
  const apart = course ? membersOf(world, course).filter(({ planPart }) => planPart !== null) : [];
  // Sorted within each course, not across them: the course's own parts come first, then those of
  // each member.
  return [courseId, ...apart.map(({ id }) => id)].flatMap((id) => syllabusPartsOf(world, id));
}

/** A part as administrators see it, hidden ones included. */
export const syllabusPartReply = (world: World, part: SyllabusPart) => ({
  id: part.id,
  title: part.title,
  details: part.details || null,
  details_html: part.detailsHtml || null,
  sort_order: part.sortOrder,
  is_visible: part.isVisible,
  exam_count: world.exams.filter(({ syllabusPartIds }) => syllabusPartIds.includes(part.id)).length,
});

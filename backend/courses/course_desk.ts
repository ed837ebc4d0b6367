/*
 * Lists, fills, saves and deletes courses for administrators. The shared record endpoints turn a
 * sent form into a course through read and answer with courseRecord; the sorted list and the
 * guarded deletion have handlers of their own, registered earlier, and Hono takes handlers in that
 * order. What buyers have paid for shapes both sides: saving remembers members that leave a
 * package, and deletion is refused while a buyer remains.
 */
import { bn } from '../../src/util/digits';
import { asInt, asList, asMap } from '../../src/util/parse';
import { examRecord } from '../exams/exam_record';
import { sentMoment, toldMoment } from '../moments';
import { recordEndpoints } from '../record_endpoints';
import { drop, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { isCounted } from '../removal';
import { adminFamily, text } from '../request';
import type { World } from '../world';
import { type Course, courseById, nextPlace, purchasesWith } from './courses';

/** Courses, as administrators fill and sell them. */
export const courseDesk = adminFamily();

courseDesk.get('/courses', (c) => {
  const { world } = c.var;
  // A sorted copy; the world's list keeps its own order, and equal places stay as they stand
  // there.
  const inOrder = world.courses.toSorted((a, b) => a.sortOrder - b.sortOrder);
  return c.json(inOrder.map((course) => courseRecord(world, course)));
});

/** Nothing is taken from those who have paid for it. */
courseDesk.delete('/courses/:id', (c) => {
  const { world } = c.var;
  const course = courseById(world, c.req.param('id'));
  const buyers = buyersOf(world, course);
  if (buyers > 0) {
    refuse(
      409,
      `কোর্সটি ${bn(buyers)} জন কিনেছেন বা কেনার টাকা পাঠিয়েছেন — মোছা যাবে না। বিক্রি বন্ধ করতে সম্পাদনা থেকে “সক্রিয়” বন্ধ করুন।`,
    );
  }
  dropCourse(world, course);
  return c.json({});
});

/** Who has bought it, alone or in a package, or waits for that. */
function buyersOf(world: World, course: Course): number {
  // A pending payment counts as bought, since the money may be on its way; a rejected one does
  // not.
  const bought = purchasesWith(world, course).filter(
    (purchase) => isCounted(purchase) && purchase.status !== 'REJECTED',
  );
  // People are counted, not purchases: one person with a pending and an approved purchase is 1.
  return new Set(bought.map(({ personId }) => personId)).size;
}

/** Takes a course away with all that is only its own. Its exams stay, in no course. */
function dropCourse(world: World, { id }: Course): void {
  drop(world.courses, (course) => course.id === id);
  // Both lists hold course ids, so leaving either out would keep a reference to a course that no
  // longer exists.
  for (const { bundleOf, formerMembers } of world.courses) {
    drop(bundleOf, (member) => member === id);
    drop(formerMembers, (member) => member.id === id);
  }
  for (const { courseIds } of world.teachers) drop(courseIds, (own) => own === id);
  // The syllabus parts are dropped below, so the exams must let go of their ids as well as of the
  // course.
  for (const exam of world.exams.filter(({ courseId }) => courseId === id)) {
    Object.assign(exam, { courseId: null, syllabusPartIds: [] });
  }
  const { syllabusParts, materialFolders, materials, corrections, coursePurchases, seats } = world;
  const isIts = ({ courseId }: { courseId: number }) => courseId === id;
  drop(syllabusParts, isIts);
  drop(materialFolders, isIts);
  drop(materials, isIts);
  drop(corrections, isIts);
  // The route has already refused if a live purchase exists, so what goes here is rejected or no
  // longer counted.
  drop(coursePurchases, isIts);
  drop(seats, isIts);
}

recordEndpoints<Course>(courseDesk, '/courses', {
  list: (c) => c.var.world.courses,
  changedBy: 'PUT',
  missing: 'কোর্সটি আর নেই।',
  // Builds a whole course: a key missing from sent gets its default, not the old value. Former
  // members, routine and syllabus are what it takes from old, so anything else to be kept must
  // already be in sent.
  read: (sent, old, c) => {
    const { world } = c.var;
    // Ids that match no course, and the course's own id, are dropped without a refusal. The
    // comparison is strict, so the string "3" does not find course 3.
    const bundleOf = asList(sent.bundle_of).filter((id): id is number =>
      world.courses.some((course) => course.id === id && course !== old),
    );
    // A member that leaves is noted with the moment it left: going from [2, 3] to [3] adds id 2,
    // until now. Earlier notes are kept even if the member returns, because purchases made before
    // that moment still depend on them. A course with members gets no plan part, whatever was
    // sent.
    return {
      title: text(sent.title).trim() || refuseField('title', 'কোর্সের নাম দিন।'),
      description: text(sent.description).trim(),
      trackId:
        sent.exam_track_id == null
          ? null
          : recordById(world.tracks, sent.exam_track_id, 'ট্র্যাকটি পাওয়া যায়নি।').id,
      price: taka(sent.price ?? 0, 'price'),
      comparePrice: sent.compare_price == null ? null : taka(sent.compare_price, 'compare_price'),
      badge: text(sent.badge).trim() || null,
      isActive: sent.is_active === true,
      sortOrder: asInt(sent.sort_order) ?? nextPlace(world),
      groupTiers: asList(sent.group_tiers).map((tier) => tierIn(asMap(tier))),
      groupOfferEndsAt: sentMoment(sent, 'group_offer_ends_at'),
      bundleOf,
      formerMembers: [
        ...(old?.formerMembers ?? []),
        ...(old?.bundleOf ?? [])
          .filter((id) => !bundleOf.includes(id))
          .map((id) => ({ id, until: world.now() })),
      ],
      planPart:
        bundleOf.length > 0 ? null : (PARTS.find((part) => part === sent.plan_part) ?? null),
      routine: old?.routine ?? { type: 'none' },
      syllabus: old?.syllabus ?? { type: 'none' },
    };
  },
  reply: (course, c) => courseRecord(c.var.world, course),
});

/**
 * The plan parts a course may have; another value is stored as null, not refused.
 */
const PARTS = ['MCQ', 'WRITTEN'] as const;

/** A price, in whole taka. */
const taka = (value: unknown, field: string): number =>
  Number.isInteger(value) && (value as number) >= 0
    ? (value as number)
    : refuseField(field, 'দাম পূর্ণসংখ্যায় লিখুন।');

/**
 * One seat is the least, so 0, 2.5 and "3" are refused. Unlike the course's own price, a tier's
 * price has no default and must be sent, though it may be 0.
 */
function tierIn({ seats, price }: Record<string, unknown>): Course['groupTiers'][number] {
  const isSome = Number.isInteger(seats) && (seats as number) >= 1;
  if (!isSome) refuseField('group_tiers', 'গ্রুপে কয় জন, পূর্ণসংখ্যায় লিখুন।');
  return { seats: seats as number, price: taka(price, 'group_tiers') };
}

/** A course with all its settings, and its exams. */
export function courseRecord(world: World, course: Course) {
  // A course without a track has no track key in the reply at all.
  const track = world.tracks.find(({ id }) => id === course.trackId);
  const exams = world.exams.filter(({ courseId }) => courseId === course.id);
  return {
    id: course.id,
    title: course.title,
    description: course.description,
    exam_track_id: course.trackId,
    ...(track && { track: { id: track.id, name: track.name } }),
    price: course.price,
    compare_price: course.comparePrice,
    badge: course.badge,
    is_active: course.isActive,
    sort_order: course.sortOrder,
    group_tiers: course.groupTiers,
    group_offer_ends_at: toldMoment(course.groupOfferEndsAt),
    bundle_of: course.bundleOf,
    plan_part: course.planPart,
    exams: exams.map((exam) => examRecord(world, exam)),
    exams_count: exams.length,
    routine_type: course.routine.type,
    syllabus_type: course.syllabus.type,
  };
}

import { examRecord } from '../exams/exam_record';
import { toldMoment } from '../moments';
import { adminFamily } from '../request';
import type { World } from '../world';
import type { Course } from './courses';

/** Courses, as administrators fill and sell them. */
export const courseDesk = adminFamily();

courseDesk.get('/courses', (c) => {
  const { world } = c.var;
  const inOrder = world.courses.toSorted((a, b) => a.sortOrder - b.sortOrder);
  return c.json(inOrder.map((course) => courseRecord(world, course)));
});

/** A course with all its settings, and its exams. */
export function courseRecord(world: World, course: Course) {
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

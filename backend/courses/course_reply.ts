import type { Person } from '../accounts/people';
import { examReply } from '../exams/exam_reply';
import { type Exam, examState } from '../exams/exams';
import { momentLabel } from '../labels';
import { toldMoment } from '../moments';
import { isCounted } from '../removal';
import type { World } from '../world';
import { shownCorrections } from './correction_desk';
import {
  type Course,
  type CourseDocument,
  hasCourse,
  isClosed,
  isOfPart,
  type Material,
  membersOf,
  packagesWith,
  type SyllabusPart,
} from './courses';
import { tiersOf } from './purchases';
import { boughtSeats, seatOf } from './seats';
import { syllabusPartsOf } from './syllabus_desk';

/**
 * The published exams of a course, the soonest first, hidden ones included: who has sat one keeps its
 * marks. One part of a package has that part's exams.
 */
export function examsOf(world: World, course: Course): Exam[] {
  const packages = packagesWith(world, course).map(({ id }) => id);
  const isOurs = (exam: Exam) =>
    exam.courseId === course.id ||
    (exam.courseId !== null && packages.includes(exam.courseId) && isOfPart(world, exam, course));
  return world.exams
    .filter((exam) => !exam.isDraft && isOurs(exam))
    .toSorted((a, b) => a.startsAt - b.startsAt);
}

/** Those that its page and its figures name. A hidden exam is found by its link alone. */
const shownExamsOf = (world: World, course: Course): Exam[] =>
  examsOf(world, course).filter(({ isVisible }) => isVisible);

const sumOfPrices = (courses: Course[]) => courses.reduce((sum, { price }) => sum + price, 0);

/** A course in the catalogue. The student view shows it as to somebody who has bought nothing. */
export function courseReply(world: World, course: Course, person: Person) {
  const members = membersOf(world, course);
  const exams = shownExamsOf(world, course);
  const { price, comparePrice, groupTiers, groupOfferEndsAt } = course;
  return {
    id: course.id,
    title: course.title,
    description: course.description,
    exam_track_id: course.trackId,
    price,
    compare_price: comparePrice,
    discount_percent:
      comparePrice && comparePrice > price ? Math.round((1 - price / comparePrice) * 100) : 0,
    badge: course.badge,
    is_free: price === 0,
    unlocked: hasCourse(world, course, person),
    purchase_pending: world.coursePurchases
      .filter(isCounted)
      .some(
        ({ courseId, personId, status }) =>
          courseId === course.id && personId === person.id && status === 'PENDING',
      ),
    plan_part: course.planPart,
    is_bundle: members.length > 0,
    includes: members.map((member) => ({
      id: member.id,
      title: member.title,
      price: member.price,
      unlocked: hasCourse(world, member, person),
    })),
    parts_total: sumOfPrices(members),
    bundle_closed: isClosed(world, course, person),
    exam_count: exams.length,
    exams: exams.map(({ id, questionIds }) => ({ id, questions_count: questionIds.length })),
    group_tiers:
      groupTiers.length === 0
        ? []
        : tiersOf(course, world.now()).map((tier) => ({
            ...tier,
            per_head: Math.round(tier.price / tier.seats),
            saves: Math.max(0, tier.seats * price - tier.price),
          })),
    group_offer_ends_at: toldMoment(groupOfferEndsAt),
  };
}

/** A course's own page. */
export function coursePageReply(world: World, course: Course, person: Person) {
  const exams = shownExamsOf(world, course);
  const inState = (...states: string[]) =>
    exams
      .filter((exam) => states.includes(examState(exam, world.now())))
      .map((exam) => examReply(world, exam, person));
  const isOpen = hasCourse(world, course, person);
  const seats = boughtSeats(world, course.id, person).filter(({ status }) => status !== 'REVOKED');
  const own = seatOf(world, course.id, person);
  return {
    ...courseReply(world, course, person),
    running: inState('RUNNING'),
    upcoming: inState('UPCOMING'),
    archive: inState('ARCHIVED').toReversed(),
    my_seat_count: seats.length,
    on_group_seat: own !== undefined && !seats.includes(own),
    bundle_offers: packagesWith(world, course)
      .filter((offer) => offer.isActive && !isOpen && !isClosed(world, offer, person))
      .map((offer) => ({
        id: offer.id,
        price: offer.price,
        parts_total: sumOfPrices(membersOf(world, offer)),
        includes: membersOf(world, offer).map(({ title }) => title),
      })),
    routine_doc: documentReply(course.routine),
    ...syllabusReply(world, course),
    // What single exams ask, from before the course had a syllabus.
    syllabus: exams
      .filter(({ syllabus }) => syllabus)
      .map(({ title, syllabus }) => ({ title, syllabus })),
    ...filesReply(world, course, isOpen),
    corrections: correctionsReply(world, course),
  };
}

/** Also of hidden exams: who has sat one reads what was wrong in it. */
function correctionsReply(world: World, course: Course) {
  const exams = examsOf(world, course);
  return shownCorrections(world, course, exams).map(({ id, title, body, at, examId }) => ({
    id,
    title,
    body,
    date_label: momentLabel(at),
    exam_title: exams.find((exam) => exam.id === examId)?.title,
  }));
}

const documentReply = ({ type, html, text }: CourseDocument) => ({ type, html, text });

export const syllabusReply = (world: World, course: Course) => ({
  syllabus_doc: documentReply(course.syllabus),
  syllabus_parts: shownParts(syllabusPartsOf(world, course.id)),
});

/** Parts of a syllabus as students see them. */
export const shownParts = (parts: readonly SyllabusPart[]) =>
  parts
    .filter(({ isVisible }) => isVisible)
    .map(({ id, title, details, detailsHtml }) => ({
      id,
      title,
      details,
      details_html: detailsHtml,
    }));

/** One part of a package has the package's files too, except those that only the other part gets. */
function filesReply(world: World, course: Course, isOpen: boolean) {
  const packages = course.planPart ? packagesWith(world, course).map(({ id }) => id) : [];
  const isOurs = ({ courseId }: { courseId: number }) =>
    courseId === course.id || packages.includes(courseId);
  const folders = world.materialFolders.filter(isOurs);
  const shown = folders.filter(
    ({ courseId, planPart, isVisible }) =>
      isVisible && (courseId === course.id || planPart === null || planPart === course.planPart),
  );
  const hidden = folders.filter((folder) => !shown.includes(folder)).map(({ id }) => id);
  return {
    material_folders: shown.map(({ id, name, description }) => ({ id, name, description })),
    materials: world.materials
      .filter((one) => isOurs(one) && one.isVisible && !hidden.includes(one.folderId ?? 0))
      .map((material) => materialReply(material, isOpen)),
  };
}

/** Who has not bought the course learns what there is, not where. */
const materialReply = (material: Material, isOpen: boolean) => ({
  id: material.id,
  folder_id: material.folderId,
  title: material.title,
  description: material.description,
  kind: material.kind,
  size_kb: sizeKb(material),
  ...(isOpen && { url: material.url || null, file_path: filePath(material) }),
});

export const sizeKb = ({ file }: Material): number => Math.ceil((file?.bytes.length ?? 0) / 1024);

/** Where the file opens for whoever is given this. */
export const filePath = ({ file, courseId, id, key }: Material): string | null =>
  file ? `/courses/${courseId}/materials/${id}/file?key=${key}` : null;

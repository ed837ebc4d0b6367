import type { Person } from '../accounts/people';
import type { StoredFile } from '../documents/library';
import type { Exam } from '../exams/exams';
import { add, recordById } from '../records';
import { isCounted } from '../removal';
import type { World } from '../world';
import { modeOf } from '../written/written_parts';
import type { CoursePurchase } from './purchases';
import { holderOf } from './seats';

export interface Course {
  id: number;
  title: string;
  /** A plan's lines are what it offers. */
  description: string;
  trackId: number | null;
  /** Of one seat; 0 is free. */
  price: number;
  /** Shown struck through beside the price. */
  comparePrice: number | null;
  badge: string | null;
  /** Off: it is not sold, and only those who have bought it see it. */
  isActive: boolean;
  sortOrder: number;
  /** What several seats cost together. */
  groupTiers: { seats: number; price: number }[];
  groupOfferEndsAt: number | null;
  /** Courses that open with this one: it is a combined package. */
  bundleOf: number[];
  /** Courses that were taken out of the package, and when. */
  formerMembers: { id: number; until: number }[];
  /** The part of a package that is sold apart: it has the exams of that part, which the package holds. */
  planPart: 'MCQ' | 'WRITTEN' | null;
  routine: CourseDocument;
  syllabus: CourseDocument;
}

export interface CourseDocument {
  type: 'none' | 'text' | 'html' | 'image' | 'pdf';
  /** Typed. */
  text?: string;
  /** Pasted from a document. */
  html?: string;
  file?: StoredFile;
}

export interface SyllabusPart {
  id: number;
  courseId: number;
  title: string;
  details: string;
  detailsHtml: string;
  sortOrder: number;
  /** Off: exams may name it, but students don't see it. */
  isVisible: boolean;
}

export interface MaterialFolder {
  id: number;
  courseId: number;
  name: string;
  description: string;
  /** Of a package: only who has this part, or all of it, sees the folder. */
  planPart: Course['planPart'];
  isVisible: boolean;
}

export interface Material {
  id: number;
  courseId: number;
  folderId: number | null;
  title: string;
  description: string;
  kind: 'pdf' | 'image' | 'link';
  /** Of a link. */
  url: string;
  isVisible: boolean;
  file?: StoredFile;
  /** Files open outside the client, where nobody is signed in: who knows this may read it. */
  key: string;
}

/** A notice that corrects a question or an answer. */
export interface Correction {
  id: number;
  courseId: number;
  examId: number | null;
  title: string;
  body: string;
  isVisible: boolean;
  at: number;
}

const NONE: CourseDocument = { type: 'none' };

/** Adds a course on sale. */
export const addCourse = (
  world: World,
  own: Pick<Course, 'title' | 'price'> & Partial<Omit<Course, 'id'>>,
): Course =>
  add<Course>(world.courses, {
    description: '',
    trackId: null,
    comparePrice: null,
    badge: null,
    isActive: true,
    sortOrder: nextPlace(world),
    groupTiers: [],
    groupOfferEndsAt: null,
    bundleOf: [],
    formerMembers: [],
    planPart: null,
    routine: NONE,
    syllabus: NONE,
    ...own,
  });

/** Behind all others. */
export const nextPlace = ({ courses }: World): number =>
  Math.max(0, ...courses.map(({ sortOrder }) => sortOrder)) + 1;

export const courseById = (world: World, id: unknown): Course =>
  recordById(world.courses, id, 'কোর্সটি পাওয়া যায়নি।');

/** One that is not on sale any more is there for its buyers alone. */
export const isShownTo = (world: World, course: Course, person: Person): boolean =>
  course.isActive || ownsCourse(world, course, person) || isPaidBy(world, course, person);

const isPaidBy = ({ coursePurchases }: World, { id }: Course, person: Person): boolean =>
  coursePurchases
    .filter(isCounted)
    .some(
      ({ courseId, personId, status }) =>
        courseId === id && personId === person.id && status !== 'REJECTED',
    );

export const membersOf = (world: World, { bundleOf }: Course): Course[] =>
  bundleOf.flatMap((id) => world.courses.find((course) => course.id === id) ?? []);

export const packagesWith = (world: World, { id }: Course): Course[] =>
  world.courses.filter(({ bundleOf }) => bundleOf.includes(id));

/** Purchases of a course, alone or in a package. One that leaves a package stays with who has paid. */
export const purchasesWith = (world: World, { id }: Course): CoursePurchase[] =>
  world.coursePurchases.filter(({ courseId, at }) => {
    if (courseId === id) return true;
    const bought = world.courses.find((course) => course.id === courseId);
    return (
      bought?.bundleOf.includes(id) ||
      bought?.formerMembers.some((former) => former.id === id && at <= former.until)
    );
  });

/** On a seat of one's own or a friend's. */
function ownsCourse(world: World, course: Course, person: Person): boolean {
  const ids = purchasesWith(world, course).map(({ id }) => id);
  return world.seats.some(
    (seat) => ids.includes(seat.purchaseId) && holderOf(world, seat) === person,
  );
}

/** Administrators have them all. */
export const hasCourse = (world: World, course: Course, person: Person): boolean =>
  course.price === 0 || person.isAdmin || ownsCourse(world, course, person);

/** Where an exam goes that is put into a course: one part of a package has those of the package. */
export const examHome = (world: World, course: Course): Course =>
  (course.planPart && packagesWith(world, course)[0]) || course;

/** Who has one of its members buys the others apart. */
export const isClosed = (world: World, course: Course, person: Person): boolean =>
  !hasCourse(world, course, person) &&
  membersOf(world, course).some((member) => member.price > 0 && hasCourse(world, member, person));

/** Whether an exam of a package belongs to the part of it that this course sells. */
export function isOfPart(world: World, exam: Exam, { planPart }: Course): boolean {
  if (planPart === null) return false;
  return (planPart === 'MCQ') === (modeOf(world, exam) === 'MCQ');
}

/** Whether this person has the course that an exam belongs to, or its part of that course. */
export function isUnlocked(world: World, exam: Exam, person: Person): boolean {
  const course = world.courses.find(({ id }) => id === exam.courseId);
  if (!course) return true;
  const parts = membersOf(world, course).filter((member) => isOfPart(world, exam, member));
  return [course, ...parts].some((one) => hasCourse(world, one, person));
}

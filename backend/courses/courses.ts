import type { Person } from '../accounts/people';
import type { StoredFile } from '../documents/library';
import { add, recordById } from '../records';
import type { World } from '../world';
import { holdsSeat } from './seats';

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
  /** Off: kept, but shown to nobody. */
  isActive: boolean;
  sortOrder: number;
  /** What so many seats cost together. */
  groupTiers: { seats: number; price: number }[];
  groupOfferEndsAt: number | null;
  /** Courses that open with this one: it is a combined package. */
  bundleOf: number[];
  planPart: 'MCQ' | 'WRITTEN' | null;
  routine: CourseDocument;
  syllabus: CourseDocument;
}

export interface CourseDocument {
  type: 'none' | 'text' | 'image' | 'pdf';
  /** A text: as HTML, or plain. */
  html?: string;
  text?: string;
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
    sortOrder: world.courses.length + 1,
    groupTiers: [],
    groupOfferEndsAt: null,
    bundleOf: [],
    planPart: null,
    routine: NONE,
    syllabus: NONE,
    ...own,
  });

export const courseById = (world: World, id: unknown): Course =>
  recordById(
    world.courses.filter(({ isActive }) => isActive),
    id,
    'কোর্সটি পাওয়া যায়নি।',
  );

export const membersOf = (world: World, { bundleOf }: Course): Course[] =>
  bundleOf.flatMap((id) => world.courses.find((course) => course.id === id) ?? []);

export const packagesWith = (world: World, { id }: Course): Course[] =>
  world.courses.filter(({ isActive, bundleOf }) => isActive && bundleOf.includes(id));

/** Bought alone or in a package, on one's own seat or a friend's. Administrators have them all. */
export function hasCourse(world: World, course: Course, person: Person): boolean {
  if (course.price === 0 || person.isAdmin) return true;
  return [course, ...packagesWith(world, course)].some(({ id }) => holdsSeat(world, id, person));
}

/** Who has one of its members buys the others apart. */
export const isClosed = (world: World, course: Course, person: Person): boolean =>
  !hasCourse(world, course, person) &&
  membersOf(world, course).some((member) => member.price > 0 && hasCourse(world, member, person));

/** Whether the course that an exam belongs to is open to this person. */
export function isUnlocked(world: World, courseId: number | null, person: Person): boolean {
  const course = world.courses.find(({ id }) => id === courseId);
  return !course || hasCourse(world, course, person);
}

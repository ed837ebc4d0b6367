import type { RecordMap } from '../../../util/parse';
import { bundleOf, planPartOf } from '../record/course_record';

/** The parts of this package that are sold apart. */
export const planMembers = (course: RecordMap, all: readonly RecordMap[]): RecordMap[] =>
  all.filter((other) => planPartOf(other) && bundleOf(course).includes(other.id));

/** The packages that this course is sold as a part of. */
export const planSources = (course: RecordMap, all: readonly RecordMap[]): RecordMap[] =>
  planPartOf(course) ? all.filter((other) => bundleOf(other).includes(course.id)) : [];

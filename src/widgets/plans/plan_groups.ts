import { asFlag, asList, asMap, type JsonMap } from '../../util/parse';

/**
 * A combined package that can still be bought, with those of its members that can be bought apart.
 * These are the very maps of the list that they came from, and a group tells its courses by them: a
 * list that is grouped and drawn must be the same one.
 */
export interface PlanGroup<Course extends JsonMap = JsonMap> {
  bundle: Course;
  /** In the package's own order; never empty. */
  parts: Course[];
}

export const isOnSale = (course: JsonMap): boolean =>
  !asFlag(course.unlocked) && !asFlag(course.is_free);

/** The packages of a list of courses. One without members that can be bought apart forms no group. */
export function planGroupsOf<Course extends JsonMap>(
  courses: readonly Course[],
): PlanGroup<Course>[] {
  const apart = courses.filter(
    ({ is_bundle, unlocked }) => !asFlag(is_bundle) && !asFlag(unlocked),
  );
  return courses
    .filter(({ is_bundle, unlocked }) => asFlag(is_bundle) && !asFlag(unlocked))
    .map((bundle) => ({
      bundle,
      parts: asList(bundle.includes).flatMap((member) =>
        apart.filter(({ id }) => id === asMap(member).id),
      ),
    }))
    .filter(({ parts }) => parts.length > 0);
}

/** Whether no group of the same list shows the course. */
export const notInPlanGroup = (course: JsonMap, groups: readonly PlanGroup[]): boolean =>
  groups.every(({ bundle, parts }) => bundle !== course && !parts.includes(course));

/** Courses as people find them: packages with their plans, what is sold apart, and the rest. */
export interface Shelves<Course extends JsonMap = JsonMap> {
  groups: PlanGroup<Course>[];
  sale: Course[];
  /** What the student has, and what is free. */
  own: Course[];
}

export function shelvesOf<Course extends JsonMap>(courses: readonly Course[]): Shelves<Course> {
  const groups = planGroupsOf(courses);
  const apart = courses.filter((course) => notInPlanGroup(course, groups));
  return {
    groups,
    sale: apart.filter(isOnSale),
    own: apart.filter((course) => !isOnSale(course)),
  };
}

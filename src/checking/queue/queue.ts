import { CheckerApi } from '../../api/checker_calls';
import { HttpFailure } from '../../util/failure';
import { asInt, asList, asMap, asText, isMap, type JsonMap } from '../../util/parse';

/** What waits for a teacher: courses with their exams inside, or the exams themselves. */
export interface Queue {
  courses: JsonMap[] | null;
  events: JsonMap[];
  /** How much the teacher has done of late. */
  me: JsonMap;
}

/** Where the backend knows no courses, all exams stand in one queue. */
async function ask(courseId: string | undefined): Promise<JsonMap> {
  if (courseId !== undefined) return CheckerApi.checkerQueue(courseId);
  try {
    return await CheckerApi.checkerCourses();
  } catch (failure) {
    if (failure instanceof HttpFailure && failure.status === 404) return CheckerApi.checkerQueue();
    throw failure;
  }
}

export async function readQueue(courseId?: string): Promise<Queue> {
  const { courses, events, me } = await ask(courseId);
  return {
    courses: courses == null || courseId !== undefined ? null : asList(courses).map(asMap),
    events: asList(events).map(asMap),
    me: asMap(me),
  };
}

/** A count as it came; one that is missing is none. */
export const count = (value: unknown): string => asText(value) || '0';

const whole = (value: unknown): number => (typeof value === 'number' ? (asInt(value) ?? 0) : 0);

export const pendingOfCourse = ({ scripts_pending }: JsonMap): number => whole(scripts_pending);

/** The scripts that wait; an older backend only counts what is the teacher's own, or the answers. */
export function pendingOfEvent({ scripts_pending, mine, pending }: JsonMap): number {
  if (typeof scripts_pending === 'number') return whole(scripts_pending);
  return asInt(isMap(mine) ? mine.pending : pending) ?? 0;
}

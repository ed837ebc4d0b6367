import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import { asInt, type JsonMap, type RecordMap } from '../../util/parse';
import { newFlag, SureRequest, unheardOr } from '../../util/sure_request';

type Calls = Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'>;

/**
 * The purchase request of one course. After a lost reply the course tells whether it has arrived: it waits, and
 * did not before, or there are more seats than before.
 */
export function courseRequest(course: RecordMap, api: Calls = CourseApi) {
  const flags = ['purchase_pending', 'unlocked'];
  const look = newFlag(() => api.courseDetail(course.id), flags, course);
  return new SureRequest((purchase: CoursePurchase) => api.purchaseCourse(course.id, purchase), {
    ...look,
    find: (sent, now, before) =>
      before && seatsOf(now) > seatsOf(before) ? now : look.find(sent, now, before),
  });
}

const seatsOf = (course: JsonMap): number => asInt(course.my_seat_count) ?? 0;

/** Who opens the sheet again goes on with what they had sent. */
export const requestFor = (course: RecordMap) =>
  unheardOr(`course ${course.id}`, () => courseRequest(course));

import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import type { RecordMap } from '../../util/parse';
import { newFlag, SureRequest, unheardOr } from '../../util/sure_request';

type Calls = Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'>;

/**
 * The purchase request of one course, which itself tells whether the request has arrived. Where another
 * one waited before, it can't.
 */
export const courseRequest = (course: RecordMap, api: Calls = CourseApi) =>
  new SureRequest(
    (purchase: CoursePurchase) => api.purchaseCourse(course.id, purchase),
    newFlag(() => api.courseDetail(course.id), ['purchase_pending', 'unlocked'], course),
  );

/** Who opens the sheet again goes on with what they had sent. */
export const requestFor = (course: RecordMap) =>
  unheardOr(`course ${course.id}`, () => courseRequest(course));

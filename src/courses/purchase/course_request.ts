import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import type { RecordMap } from '../../util/parse';
import { newFlag, SureRequest, unheardOr } from '../../util/sure_request';

type Calls = Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'>;

/**
 * The purchase request of one course. After a lost reply the course tells whether it has arrived, unless
 * an earlier request was waiting there already.
 */
export const courseRequest = (course: RecordMap, api: Calls = CourseApi) =>
  new SureRequest(
    (purchase: CoursePurchase) => api.purchaseCourse(course.id, purchase),
    newFlag(() => api.courseDetail(course.id), ['purchase_pending', 'unlocked'], course),
  );

/** Who opens the sheet again goes on with what they had sent. */
export const requestFor = (course: RecordMap) =>
  unheardOr(`course ${course.id}`, () => courseRequest(course));

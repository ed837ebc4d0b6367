import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import { asFlag, asInt, type JsonMap, type RecordMap } from '../../util/parse';
import { SureRequest, unheardOr } from '../../util/sure_request';

type Calls = Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'>;

/**
 * The purchase request of one course. After a lost reply the course tells whether it has arrived: there are more
 * seats than before, or it waits and nothing did before. Where something did, that may have been approved since.
 */
export const courseRequest = (course: RecordMap, api: Calls = CourseApi) =>
  new SureRequest((purchase: CoursePurchase) => api.purchaseCourse(course.id, purchase), {
    read: () => api.courseDetail(course.id),
    find: (_, now, before) => {
      const isNew = (flag: string) => asFlag(now[flag]) && !asFlag(before?.[flag]);
      const hasCome =
        before &&
        (seatsOf(now) > seatsOf(before) ||
          isNew('purchase_pending') ||
          (isNew('unlocked') && !asFlag(before.purchase_pending)));
      return hasCome ? now : null;
    },
  });

const seatsOf = (course: JsonMap): number => asInt(course.my_seat_count) ?? 0;

/** Who opens the sheet again goes on with what they had sent. */
export const requestFor = (course: RecordMap) =>
  unheardOr(`course ${course.id}`, () => courseRequest(course));

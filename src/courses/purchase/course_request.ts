import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import { asFlag, type RecordMap } from '../../util/parse';
import { SureRequest } from '../../widgets/payment/sure_request';

/** The purchase request of one course, which itself tells whether the request has arrived. */
export const courseRequest = (
  course: RecordMap,
  api: Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'> = CourseApi,
) =>
  new SureRequest<CoursePurchase>({
    send: (purchase) => api.purchaseCourse(course.id, purchase),
    hasArrived: async () => {
      const now = await api.courseDetail(course.id);
      const isNew = (flag: 'purchase_pending' | 'unlocked') =>
        asFlag(now[flag]) && !asFlag(course[flag]);
      return isNew('purchase_pending') || isNew('unlocked');
    },
    sent: 'অনুরোধ পাঠানো হয়েছে',
  });

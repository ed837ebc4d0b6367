import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { asRecords, type RecordMap } from '../../../util/parse';

/** Those without a decision, whatever else the reply holds. */
export const waitingPurchases = async (): Promise<RecordMap[]> =>
  asRecords(await CoursesDeskApi.adminCoursePurchases('PENDING')).filter(
    ({ status }) => status === 'PENDING',
  );

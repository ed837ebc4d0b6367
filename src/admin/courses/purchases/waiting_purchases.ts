import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { asRecords, type RecordMap } from '../../../util/parse';

/** The payments for courses that wait for a decision. The backend may list others too. */
export const waitingPurchases = async (): Promise<RecordMap[]> =>
  asRecords(await CoursesDeskApi.adminCoursePurchases('PENDING')).filter(
    ({ status }) => status === 'PENDING',
  );

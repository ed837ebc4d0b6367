import { CourseApi } from '../../api/course_calls';
import { isSameMobile } from '../../util/digits';
import { asRecords, asText, type RecordMap } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';

/** Gives a seat to a mobile number. After a lost reply it has worked if the seat has that number. */
export const seatAssignment = (courseId: number, seat: RecordMap) =>
  new SureRequest((mobile: string) => CourseApi.assignSeat(courseId, seat.id, mobile), {
    read: async () => asRecords((await CourseApi.courseGroup(courseId)).seats),
    loaded: [seat],
    find: (mobile, now) => {
      const given = now.find(({ id }) => id === seat.id)?.mobile;
      return isSameMobile(asText(given), mobile) || null;
    },
  });

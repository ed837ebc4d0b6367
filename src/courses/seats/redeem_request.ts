import { CourseApi } from '../../api/course_calls';
import { asFlag, asRecords } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';

type Calls = Pick<typeof CourseApi, 'redeemSeat' | 'courses'>;

/** Redeems the key of a seat. After a lost reply, one more open course than before says that it worked. */
export const redeemRequest = (api: Calls = CourseApi) =>
  new SureRequest(api.redeemSeat, {
    read: async () => {
      const courses = asRecords(await api.courses());
      return courses.filter(({ unlocked }) => asFlag(unlocked)).map(({ id }) => id);
    },
    find: (_, now, before) => now.find((id) => before?.includes(id) === false) ?? null,
  });

/*
 * Looks students up by search, by id or by mobile number; the first two return the reply's map,
 * the last one a checked list of ids.
 */
import { inAddress } from '../../util/address';
import { Api } from '../api';
import { get } from '../http_client';
import { needList, needNumber } from '../shape';

interface StudentSearch {
  /**
   * Null and `''` are left out, but spaces alone are sent as they are.
   */
  q?: string | null;
  /** "all" filters nothing. */
  filter?: string | null;
  page?: number;
  perPage?: number;
}

/** Students, and what each has done and paid. */
export const studentsCalls = ({ client: { map } }: Api) => ({
  adminStudents: (
    sort: string,
    { q = null, filter = null, page = 1, perPage = 30 }: StudentSearch = {},
  ) =>
    map(
      get('/admin/students', {
        q: q || null,
        filter: filter === 'all' ? null : filter,
        sort,
        page,
        per_page: perPage,
      }),
    ),
  adminStudent: (id: number) => map(get(`/admin/students/${id}`)),
  /** Who has this mobile number. */
  adminStudentIdsByMobile: async (mobile: string) => {
    const found = await map(get(`/admin/students/by-mobile/${inAddress(mobile)}`));
    // A missing list counts as nobody found. Fractions are cut off, so `[12.9, 15]` gives `[12,
    // 15]`, and an id like `'x'` throws a TypeError.
    return needList(found.user_ids ?? [], 'user_ids').map((id) =>
      Math.trunc(needNumber(id, 'user_ids')),
    );
  },
});

export const StudentsDeskApi = studentsCalls(Api.I);

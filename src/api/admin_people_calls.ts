/*
 * Builds the console's requests about students, administrators and teachers on the client of the
 * `Api` passed in, so they go out under its session. `map` gives the reply as an object and
 * rejects another shape; `nothing` serves where the caller needs no reply. The two calls that give
 * a list take it out of the reply and check it first.
 */
import { inAddress } from '../util/address';
import type { JsonMap } from '../util/parse';
import { Api } from './api';
import { get, given, post, remove } from './http_client';
import { needList, needNumber } from './shape';

interface StudentSearch {
  q?: string | null;
  /** "all" is none. */
  filter?: string | null;
  page?: number;
  perPage?: number;
}

/** The console's figures, and who people are there: students, teachers and administrators. */
export const adminPeopleCalls = ({ client: { map, nothing } }: Api) => ({
  adminOverview: () => map(get('/admin/overview')),

  // An empty `q` and the filter "all" become null, which `get` leaves out: sort "exams" with `{ q:
  // '', filter: 'all', perPage: 10 }` asks for `?sort=exams&page=1&per_page=10`. A `q` of blanks
  // is sent as it is.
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
    // A reply without `user_ids` gives an empty list. One entry that is no number fails the whole
    // call; a fraction is cut, 12.9 to 12.
    return needList(found.user_ids ?? [], 'user_ids').map((id) =>
      Math.trunc(needNumber(id, 'user_ids')),
    );
  },

  // Who may change administrators proves it with their own password.
  adminAdmins: () => map(get('/admin/admins')),
  adminAdminLookup: (contact: string) => map(post('/admin/admins/lookup', { contact })),
  adminAdminGrant: (userId: number, currentPassword: string) =>
    map(post('/admin/admins', { user_id: userId, current_password: currentPassword })),
  adminAdminCreate: (administrator: JsonMap) => map(post('/admin/admins/create', administrator)),
  adminAdminRevoke: (id: number, currentPassword: string) =>
    nothing(remove(`/admin/admins/${id}`, { current_password: currentPassword })),

  adminTeachers: () => map(get('/admin/teachers')),
  adminTeacherLookup: (contact: string) => map(post('/admin/teachers/lookup', { contact })),
  adminTeacherAdd: (teacher: JsonMap) => map(post('/admin/teachers', teacher)),
  adminTeacherRemove: (id: number) => nothing(remove(`/admin/teachers/${id}`)),
  // `given` drops a null reason, so the body is then just `{"blocked":false}`.
  adminTeacherBlock: (id: number, blocked: boolean, reason: string | null = null) =>
    nothing(post(`/admin/teachers/${id}/block`, { blocked, ...given({ reason }) })),
  // The flag `remove` hides the imported function of that name here; adding and taking away are
  // both a POST.
  adminTeacherCourse: (id: number, courseId: number, remove: boolean) =>
    nothing(post(`/admin/teachers/${id}/courses`, { course_id: courseId, remove })),
  /** The exams that the teacher has afterwards. */
  adminTeacherExam: async (id: number, examId: number, remove: boolean) => {
    const left = await map(post(`/admin/teachers/${id}/exams`, { exam_id: examId, remove }));
    return needList(left.exams ?? [], 'exams');
  },
});

export const AdminPeopleApi = adminPeopleCalls(Api.I);

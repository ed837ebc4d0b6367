/*
 * Builds the requests that manage teachers and passes them to the client, which rejects a reply of
 * the wrong shape or, where nothing is expected, ignores the body. Lookup goes out as a question,
 * so it marks no loaded data as changed.
 */
import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { ask, get, given, post, remove } from '../http_client';
import { needList } from '../shape';

/** Teachers, and the courses and exams whose scripts they check. */
export const teachersCalls = ({ client: { map, nothing } }: Api) => ({
  adminTeachers: () => map(get('/admin/teachers')),
  adminTeacherLookup: (contact: string) => map(ask('/admin/teachers/lookup', { contact })),
  adminTeacherAdd: (teacher: JsonMap) => map(post('/admin/teachers', teacher)),
  adminTeacherRemove: (id: number) => nothing(remove(`/admin/teachers/${id}`)),
  // A null reason is dropped, but false is kept: unblocking teacher 5 sends just
  // {"blocked":false}.
  adminTeacherBlock: (id: number, blocked: boolean, reason: string | null = null) =>
    nothing(post(`/admin/teachers/${id}/block`, { blocked, ...given({ reason }) })),
  // Here remove is the flag for the body and hides the imported function of that name.
  adminTeacherCourse: (id: number, courseId: number, remove: boolean) =>
    nothing(post(`/admin/teachers/${id}/courses`, { course_id: courseId, remove })),
  /** The exams that the teacher has afterwards. */
  adminTeacherExam: async (id: number, examId: number, remove: boolean) => {
    const left = await map(post(`/admin/teachers/${id}/exams`, { exam_id: examId, remove }));
    // A reply without exams gives an empty list; a value that is not a list is an error.
    return needList(left.exams ?? [], 'exams');
  },
});

export const TeachersDeskApi = teachersCalls(Api.I);

import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, put, remove } from '../http_client';

/** Courses, as administrators fill and sell them. */
export const coursesCalls = ({ client: { map, list, nothing } }: Api) => ({
  adminCourses: () => list(get('/admin/courses')),

  adminSyllabusParts: (courseId: number) => list(get(`/admin/courses/${courseId}/syllabus-parts`)),
  adminSyllabusPartUpdate: (partId: number, part: JsonMap) =>
    map(put(`/admin/syllabus-parts/${partId}`, part)),
  adminSyllabusPartDelete: (partId: number) => nothing(remove(`/admin/syllabus-parts/${partId}`)),
});

export const CoursesDeskApi = coursesCalls(Api.I);

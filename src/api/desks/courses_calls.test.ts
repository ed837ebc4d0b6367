import { testCalls } from '../scripted';
import { coursesCalls } from './courses_calls';

// biome-ignore format: one call a line
testCalls(coursesCalls, [
  ['GET /admin/courses', (api) => api.adminCourses(), []],
  ['GET /admin/courses/5/syllabus-parts', (api) => api.adminSyllabusParts(5), []],
  ['PUT /admin/syllabus-parts/8 {"title":"t","details":null}', (api) => api.adminSyllabusPartUpdate(8, { title: 't', details: null })],
  ['DELETE /admin/syllabus-parts/8', (api) => api.adminSyllabusPartDelete(8), 'ok', undefined],
]);

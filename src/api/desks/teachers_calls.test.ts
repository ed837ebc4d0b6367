import { testCalls } from '../scripted';
import { teachersCalls } from './teachers_calls';

// biome-ignore format: one call a line
testCalls(teachersCalls, [
  ['GET /admin/teachers', (api) => api.adminTeachers()],
  ['POST /admin/teachers/lookup {"contact":"017"}', (api) => api.adminTeacherLookup('017')],
  ['POST /admin/teachers {"user_id":5,"course_ids":[2]}', (api) => api.adminTeacherAdd({ user_id: 5, course_ids: [2] })],
  ['DELETE /admin/teachers/5', (api) => api.adminTeacherRemove(5), 'ok', undefined],
  ['POST /admin/teachers/5/block {"blocked":false}', (api) => api.adminTeacherBlock(5, false), 'ok', undefined],
  ['POST /admin/teachers/5/block {"blocked":true,"reason":"r"}', (api) => api.adminTeacherBlock(5, true, 'r'), 'ok', undefined],
  ['POST /admin/teachers/5/courses {"course_id":2,"remove":true}', (api) => api.adminTeacherCourse(5, 2, true), 'ok', undefined],
  ['POST /admin/teachers/5/exams {"exam_id":8,"remove":false}', (api) => api.adminTeacherExam(5, 8, false), { exams: [{ id: 8 }] }, [{ id: 8 }]],
  ['POST /admin/teachers/5/exams {"exam_id":8,"remove":false}', (api) => api.adminTeacherExam(5, 8, false), {}, []],
]);

/*
 * Runs the people calls of the administrator's console against scripted replies and checks what
 * they send and give back. A row holds the expected request, with its method, address and any JSON
 * body, then the call that makes it. A third entry is the reply and a fourth the result or the
 * error class: for a mobile number the reply `{}` has to give an empty list, while `['x']` as
 * `user_ids` has to fail with TypeError.
 */
import { adminPeopleCalls } from './admin_people_calls';
import { testCalls } from './scripted';

/**
 * Letters outside ASCII, a space inside and one at the end: the grant and revoke rows expect them
 * unchanged in `current_password`, so trimming a password before it is sent would fail both.
 */
const mine = 'পাস word ';

// biome-ignore format: one call a line
testCalls(adminPeopleCalls, [
  ['GET /admin/overview', (api) => api.adminOverview()],
  ['GET /admin/overview', (api) => api.adminOverview(), [], TypeError],

  ['GET /admin/students?sort=recent&page=1&per_page=30', (api) => api.adminStudents('recent')],
  ['GET /admin/students?sort=exams&page=1&per_page=10', (api) => api.adminStudents('exams', { q: '', filter: 'all', perPage: 10 })],
  ['GET /admin/students?q=  &filter=paid&sort=name&page=3&per_page=30', (api) => api.adminStudents('name', { q: '  ', filter: 'paid', page: 3 })],
  ['GET /admin/students/12', (api) => api.adminStudent(12)],
  ['GET /admin/students/by-mobile/01711%2F', (api) => api.adminStudentIdsByMobile('01711%2F'), { user_ids: [12.9, 15] }, [12, 15]],
  ['GET /admin/students/by-mobile/017', (api) => api.adminStudentIdsByMobile('017'), {}, []],
  ['GET /admin/students/by-mobile/017', (api) => api.adminStudentIdsByMobile('017'), { user_ids: ['x'] }, TypeError],

  ['GET /admin/admins', (api) => api.adminAdmins()],
  ['POST /admin/admins/lookup {"contact":"a@b.c"}', (api) => api.adminAdminLookup('a@b.c')],
  [`POST /admin/admins {"user_id":4,"current_password":"${mine}"}`, (api) => api.adminAdminGrant(4, mine)],
  ['POST /admin/admins/create {"name":"n","password":" "}', (api) => api.adminAdminCreate({ name: 'n', password: ' ' })],
  [`DELETE /admin/admins/4 {"current_password":"${mine}"}`, (api) => api.adminAdminRevoke(4, mine), 'ok', undefined],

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

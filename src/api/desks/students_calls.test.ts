import { testCalls } from '../scripted';
import { studentsCalls } from './students_calls';

// biome-ignore format: one call a line
testCalls(studentsCalls, [
  ['GET /admin/students?sort=recent&page=1&per_page=30', (api) => api.adminStudents('recent')],
  ['GET /admin/students?sort=exams&page=1&per_page=10', (api) => api.adminStudents('exams', { q: '', filter: 'all', perPage: 10 })],
  ['GET /admin/students?q=  &filter=paid&sort=name&page=3&per_page=30', (api) => api.adminStudents('name', { q: '  ', filter: 'paid', page: 3 })],
  ['GET /admin/students/12', (api) => api.adminStudent(12)],
  ['GET /admin/students/by-mobile/01711%2F', (api) => api.adminStudentIdsByMobile('01711%2F'), { user_ids: [12.9, 15] }, [12, 15]],
  ['GET /admin/students/by-mobile/017', (api) => api.adminStudentIdsByMobile('017'), {}, []],
  ['GET /admin/students/by-mobile/017', (api) => api.adminStudentIdsByMobile('017'), { user_ids: ['x'] }, TypeError],
]);

import { testCalls } from '../scripted';
import { examsCalls } from './exams_calls';

// biome-ignore format: one call a line
testCalls(examsCalls, [
  ['GET /admin/exams', (api) => api.adminExams(), []],
]);

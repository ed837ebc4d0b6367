/** What the page of a multiple-choice exam works with. */
export { Api } from '../../src/api/api';
export { ExamSitting } from '../../src/exam/exam_sitting';

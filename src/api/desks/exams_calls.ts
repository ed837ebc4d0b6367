import { Api } from '../api';
import { get } from '../http_client';

/** All exams, as administrators see them. */
export const examsCalls = ({ client: { list } }: Api) => ({
  adminExams: () => list(get('/admin/exams')),
});

export const ExamsDeskApi = examsCalls(Api.I);

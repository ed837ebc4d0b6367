/*
 * Turns the exams of the backend into the choices of a menu, each labelled with its id and title.
 */
import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { SharedList } from '../shared/shared_list';

export const AllExams = new SharedList(async () => asRecords(await ExamsDeskApi.adminExams()));

/** The exams that new questions can join, the bank alone first. */
export const examChoices = (exams: readonly RecordMap[]) => [
  { value: null, label: 'শুধু প্রশ্নব্যাংকে' },
  ...exams.map((exam) => ({ value: exam.id, label: examLabel(exam) })),
];

/**
 * Exam 5 titled "T" in the course "C" reads "#5 • T — C"; without a course the label ends after
 * the title.
 */
const examLabel = ({ id, title, course }: RecordMap): string =>
  `#${id} • ${asText(title)}${course == null ? '' : ` — ${asText(asMap(course).title)}`}`;

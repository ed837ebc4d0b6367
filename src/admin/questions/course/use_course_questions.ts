/*
 * Each page of a course's questions is fetched and its formulas are preloaded; the exams and the
 * number of questions outside the filter come from the same reply. The exams have a state of their
 * own, while that number travels with the page, so that the course's total can be added up at the
 * end.
 */
import { useState } from 'react';
import { type CourseQuestionFilter, QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { usePaged } from '../../../kit/page/use_paged';
import {
  asInt,
  asList,
  asMap,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { readQuestions } from '../list/question_page';
import { Taxonomy } from '../topics/taxonomy';

const textsOf = ({ stem, options, explanation }: JsonMap): string[] =>
  [stem, ...asList(options).map((option) => asMap(option).text), explanation].map(asText);

/** Loads the questions of a course's exams page by page, with the list of these exams. */
export function useCourseQuestions(course: number, filter: CourseQuestionFilter) {
  const [exams, setExams] = useState<readonly RecordMap[]>([]);
  const questions = usePaged(
    async (page, filter: CourseQuestionFilter) => {
      await Taxonomy.any();
      const reply = await QuestionsDeskApi.adminCourseQuestions(course, filter, page);
      // A reply without exams leaves the known ones in place.
      if (reply.exams != null) setExams(asRecords(reply.exams));
      const read = await readQuestions(reply, textsOf);
      // Without a total the rows of this page are counted. With a total of 12 and a `course_total`
      // of 40, `others` is 28, and `courseTotal` below is 12 + 28 = 40.
      const total = read.total ?? read.rows.length;
      // `others`: how many questions the filter leaves out.
      return { ...read, others: (asInt(reply.course_total) ?? total) - total };
    },
    filter,
    { idOf: ({ id }: RecordMap) => id, again: 'visit' },
  );
  const { total = 0, reply } = questions.value ?? {};
  return { questions, exams, courseTotal: total + (reply?.others ?? 0) };
}

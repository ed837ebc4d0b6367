import { useEffect, useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { usePage } from '../kit/page/page_context';
import { asFlag } from '../util/parse';
import { becomeWrittenExam } from '../widgets/exams/open_written_exam';

/**
 * Whether the exam has a written part besides this page's. One that is only written takes the page's
 * place.
 */
export function useWrittenPart(examEventId: number): boolean {
  const page = usePage();
  const [hasWritten, setHasWritten] = useState(false);
  useEffect(() => {
    let gone = false;
    ExamApi.examRules(examEventId).then(
      (rules) => {
        if (gone) return;
        if (asFlag(rules.written_only)) becomeWrittenExam(page, examEventId);
        else setHasWritten(asFlag(rules.has_written));
      },
      // Without the rules the page shows no way to a written part.
      () => {},
    );
    return () => {
      gone = true;
    };
  }, [examEventId, page]);
  return hasWritten;
}

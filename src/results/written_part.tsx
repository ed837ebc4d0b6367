import { useEffect, useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { usePage } from '../kit/page/page_context';
import { WrittenExamScreen } from '../pages';
import { asFlag } from '../util/parse';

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
        if (asFlag(rules.written_only)) void page.replace(<WrittenExamScreen id={examEventId} />);
        else setHasWritten(asFlag(rules.has_written));
      },
      // The page does without.
      () => {},
    );
    return () => {
      gone = true;
    };
  }, [examEventId, page]);
  return hasWritten;
}

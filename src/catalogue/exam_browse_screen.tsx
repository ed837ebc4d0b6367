/*
 * Loads the exams of one type and lets AllExams sort them by state. The type alone decides what is
 * fetched; the title is only shown, so changing it loads nothing.
 */
import { ExamApi } from '../api/exam_calls';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { asRecords } from '../util/parse';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { AllExams } from './all_exams';
import { CataloguePage } from './catalogue_page';

interface Props {
  type: string;
  title: string;
}

/** All exams of one kind. */
export function ExamBrowseScreen({ type, title }: Props) {
  const exams = useLoad(async () => asRecords(await ExamApi.examEvents({ type })), [type]);
  useExamStart(exams.value, exams.reload);
  return (
    <CataloguePage title={title} of={exams}>
      {(list) => <AllExams exams={list} />}
    </CataloguePage>
  );
}

// Both props are saved under their own names. On the way back the title may be missing and becomes
// empty, but the type is read without a fallback, as the list depends on it.
ExamBrowseScreen.resumeAs = ({ type, title }: Props) => ({ type, title });
ExamBrowseScreen.resumeFrom = (saved: SavedArgs): Props => ({
  type: saved.text('type'),
  title: saved.text('title', ''),
});

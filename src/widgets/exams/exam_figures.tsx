import { Figure, Figures } from '../../kit/look/figure';
import { examMarksLabel } from '../../util/exam_marks';
import { asFlag, type JsonMap } from '../../util/parse';

interface Props {
  exam: JsonMap;
  /** How figures are written on this page. */
  digits: (value: unknown) => string;
}

/** How large an exam is, and how long it takes. */
export const ExamFigures = ({ exam, digits }: Props) => (
  <Figures plain>
    {!asFlag(exam.written_only) && (
      <Figure size="small" label="মোট প্রশ্ন" value={digits(exam.questions_count ?? 0)} />
    )}
    <Figure size="small" label="মোট নম্বর" value={examMarksLabel(exam, digits)} />
    <Figure size="small" label="সময়" value={`${digits(exam.duration_mins ?? 0)} মিনিট`} />
  </Figures>
);

import { Row } from '../../kit/look/layout';
import { examMarksLabel } from '../../util/exam_marks';
import { asFlag, type JsonMap } from '../../util/parse';
import { Figure } from '../tiles/figure';

interface Props {
  exam: JsonMap;
  /** How figures are written on this page. */
  digits: (value: unknown) => string;
}

/** How large an exam is, and how long it takes. */
export const ExamFigures = ({ exam, digits }: Props) => (
  <Row gap={8} align="start">
    {!asFlag(exam.written_only) && (
      <Figure label="মোট প্রশ্ন" value={digits(exam.questions_count ?? 0)} />
    )}
    <Figure label="মোট নম্বর" value={examMarksLabel(exam, digits)} />
    <Figure label="সময়" value={`${digits(exam.duration_mins ?? 0)} মিনিট`} />
  </Row>
);

import { TimerOff } from 'lucide-react';
import { usePage } from '../../../kit/page/page_context';
import { DateField } from '../../../kit/pickers/date_field';
import { examEndLabel, pickExamEnd } from '../record/exam_end';

/** When the exam closes. Null is the midnight after the day on which it opens. */
export function ExamEndField(props: {
  end: Date | null;
  /** The day on which the exam opens, if one is set: the calendar begins there. */
  start: Date | null;
  small?: boolean;
  onChange: (end: Date | null) => void;
}) {
  const { end, start, small, onChange } = props;
  const page = usePage();
  const pick = async () => {
    const picked = await pickExamEnd(page, end, start);
    if (picked) onChange(picked);
  };
  return (
    <DateField
      small={small}
      label="কখন শেষ"
      leading={<TimerOff size={20} />}
      text={examEndLabel(end)}
      onPress={pick}
      onClear={end ? () => onChange(null) : undefined}
      clearLabel="রাত ১২টায় ফেরান"
      data-key="exam-end-field"
    />
  );
}

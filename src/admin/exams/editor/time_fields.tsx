/*
 * Shows the times of an exam in the settings form: when results come out, and when the exam opens
 * and closes. Pressing a date field opens a picker over the page, and what was picked goes to
 * `onChange` as a part of the settings. A picker that is closed without an answer changes nothing.
 */
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { DateField } from '../../../kit/pickers/date_field';
import { timeOf } from '../../../kit/pickers/day_range';
import { isoDay, isoTime } from '../../../util/dates';
import { asText } from '../../../util/parse';
import { ExamEndField } from '../fields/exam_end_field';
import { isDraft } from '../record/exam_record';
import { opensAt } from './exam_settings';
import { pickDayAndStart, pickResultMoment } from './pick_times';
import type { SettingsProps } from './settings_form';

/** From when on people see what has come of their papers. */
export function ResultTimeField({ settings: { resultAt }, onChange }: SettingsProps) {
  const page = usePage();
  const pick = async () => {
    const picked = await pickResultMoment(page, resultAt);
    // Only a picked moment is passed on here. Going back to null, which means results right after
    // handing in, is left to `onClear`.
    if (picked) onChange({ resultAt: picked });
  };
  return (
    <DateField
      label="ফল প্রকাশের সময় (ঐচ্ছিক)"
      text={resultAt ? `${isoDay(resultAt)} ${isoTime(resultAt)}` : 'জমা দেওয়ার সাথে সাথেই'}
      onPress={pick}
      onClear={resultAt ? () => onChange({ resultAt: null }) : undefined}
    />
  );
}

/** When the exam opens and closes. A draft gets its end when it is published. */
export function TimeFields({ loaded: { exam }, settings, onChange }: SettingsProps) {
  const page = usePage();
  const start = opensAt(settings);
  const pick = async () => {
    const picked = await pickDayAndStart(page, settings);
    // Both keys come from the same moment and go in one call, so day and time can't drift apart: 7
    // March 08:00 sets that date and the time 8:00.
    if (picked) onChange({ day: picked, startTime: timeOf(picked) });
  };
  // The note at the bottom reads the loaded exam, not `settings`, so it goes on telling the stored
  // end while another one is being chosen.
  return (
    <>
      <DateField
        label="পরীক্ষার তারিখ ও শুরুর সময়"
        helper={isDraft(exam) && 'খসড়ায় শিডিউল কাজ করে না — "প্রকাশ করুন"-তে বসবে'}
        text={start ? `${isoDay(start)} • ${isoTime(start)}` : 'নির্ধারিত নয়'}
        onPress={pick}
      />
      {!isDraft(exam) && (
        <ExamEndField
          end={settings.end}
          start={settings.day}
          onChange={(end) => onChange({ end })}
        />
      )}
      <Text note>{`এখন শেষ: ${asText(exam.window_end_label) || '—'}`}</Text>
    </>
  );
}

/*
 * Shows the dialog that creates an exam within a course. The fields edit a draft that starts from
 * quickExam; on saving, `create` checks it, has quickExamBody turn it into a request and sends
 * that through useExamCreation. What `create` returns, 'draft' or 'live', is the answer that the
 * caller of openQuickExam waits for, and undefined stands for a dialog that was left without
 * creating anything.
 */
import { NumberField } from '../../kit/fields/number_field';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { useDraft } from '../../kit/fields/use_draft';
import { showSnack } from '../../kit/layers/messenger';
import { Box, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { DateField } from '../../kit/pickers/date_field';
import { timeOf } from '../../kit/pickers/day_range';
import { isoDay, isoTime } from '../../util/dates';
import { Refusal } from '../../util/failure';
import type { RecordMap } from '../../util/parse';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { useExamCreation } from './exam_creation';
import { ExamEndField } from './fields/exam_end_field';
import { ExamTypeSelect } from './fields/exam_type_select';
import { SyllabusPartPicker } from './fields/syllabus_part_picker';
import { TrackSelect } from './fields/track_select';
import { quickExam, quickExamBody } from './quick_exam';
import { pickExamStart } from './record/exam_start';

interface Props {
  /**
   * `trackId` is only a suggestion: if `tracks` doesn't contain it, the draft begins on the first
   * track.
   */
  course: { id: number; title: string; trackId: number | null };
  tracks: readonly RecordMap[];
}

/** Makes an exam in a course, without questions yet. Answers what it is now, or nothing. */
export const openQuickExam = (
  page: PageRoute,
  props: Props,
): Promise<'draft' | 'live' | undefined> =>
  page.dialog<'draft' | 'live'>(() => <QuickExamDialog {...props} />, { dismissible: 'back' });

export function QuickExamDialog({ course, tracks }: Props) {
  const page = usePage();
  const [draft, set] = useDraft(() => quickExam(course.trackId, tracks));
  // The message is for an exam whose answer was lost but which turns out to exist. No list is
  // passed along, as this dialog shows no exams.
  const creation = useExamCreation(() => showSnack('তৈরি হয়েছে'));
  const { opensAt, startTime, end } = draft;

  const create = async () => {
    // The name is checked first, so where both are missing the refusal names 'title'. A name of
    // spaces counts as missing, because the request trims it. The track is null when there are no
    // tracks to choose from.
    const missing = !draft.title.trim() ? 'title' : draft.trackId === null ? 'track' : null;
    // `missing` is the same word as the `data-key` of the field concerned, so the two must be
    // renamed together.
    if (missing) throw new Refusal('নাম ও ট্র্যাক দিন', missing);
    // A failure is thrown from here, so the line below is reached only once the exam has been
    // made.
    await creation.send(quickExamBody(draft, course.id));
    return draft.isDraft ? 'draft' : 'live';
  };
  const pickStart = async () => {
    const picked = await pickExamStart(page, opensAt, startTime);
    if (!picked) return;
    set('opensAt')(picked);
    // The time is kept apart from the moment because clearing the date empties only `opensAt`.
    // After picking 09:30 and clearing, the next picker is handed 09:30 again instead of the first
    // 08:00.
    set('startTime')(timeOf(picked));
  };

  // Switching to a draft hides the times without emptying them: they return when the switch is
  // turned off, and quickExamBody leaves them out until then.
  return (
    <FormDialog title="নতুন পরীক্ষা" save="তৈরি করুন" onSave={create}>
      <Text note>{`কোর্স: ${course.title}`}</Text>
      <TextField
        small
        label="পরীক্ষার নাম"
        value={draft.title}
        onChange={set('title')}
        data-key="title"
      />
      <TrackSelect
        small
        nameOnly
        label="ট্র্যাক"
        tracks={tracks}
        value={draft.trackId}
        onChange={set('trackId')}
        data-key="track"
      />
      <SyllabusPartPicker
        courseId={course.id}
        picked={draft.syllabusPartIds}
        onChange={set('syllabusPartIds')}
      />
      <Row gap={10} align="start">
        <Box grow>
          <NumberField small label="সময় (মিনিট)" value={draft.minutes} onChange={set('minutes')} />
        </Box>
        <Box grow>
          <NumberField
            small
            decimal
            label="নেগেটিভ"
            value={draft.negative}
            onChange={set('negative')}
          />
        </Box>
      </Row>
      <ExamTypeSelect small label="ধরন" value={draft.type} onChange={set('type')} />
      <Switch
        label="খসড়া হিসেবে রাখুন"
        note={'প্রশ্ন বসিয়ে পরে "প্রকাশ করুন" চাপবেন'}
        on={draft.isDraft}
        onChange={set('isDraft')}
      />
      {!draft.isDraft && (
        <>
          <DateField
            small
            label="কবে শুরু (ঐচ্ছিক)"
            text={opensAt ? `${isoDay(opensAt)} • ${isoTime(opensAt)}` : 'এখনই খুলবে'}
            onPress={pickStart}
            onClear={opensAt ? () => set('opensAt')(null) : undefined}
            clearLabel="তারিখ মুছে দিন"
          />
          <ExamEndField small end={end} start={opensAt} onChange={set('end')} />
        </>
      )}
    </FormDialog>
  );
}

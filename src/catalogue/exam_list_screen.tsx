/*
 * Lists the exams of one track, or of all tracks when there is no track id. Each load fetches the
 * events of all tracks and picks out the wanted ones here, so the track is no part of the request.
 */
import { AccountApi } from '../api/account_calls';
import { ExamApi } from '../api/exam_calls';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { asInt, asRecords } from '../util/parse';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { AllExams } from './all_exams';
import { CataloguePage } from './catalogue_page';

interface Props {
  trackId?: number | null;
  name?: string | null;
}

/** All exams of one track, or of all tracks. */
export function ExamListScreen({ trackId = null, name }: Props) {
  const exams = useLoad(async () => {
    // Somebody may have become a premium member since, and finds the exams open then.
    AccountApi.me().catch(() => {});
    const events = asRecords(await ExamApi.examEvents());
    // Only null means all tracks. The event's id goes through asInt, so an id sent as the text
    // "12" still matches track 12.
    return events.filter(({ track_id }) => trackId === null || asInt(track_id) === trackId);
  }, [trackId]);
  useExamStart(exams.value, exams.reload);
  // An empty name falls back to the general title too, which ?? would not do.
  return (
    <CataloguePage title={name || 'সব পরীক্ষা'} of={exams}>
      {(list) => <AllExams exams={list} />}
    </CataloguePage>
  );
}

ExamListScreen.resumeAs = ({ trackId, name }: Props) => ({ track: trackId, name });
ExamListScreen.resumeFrom = (saved: SavedArgs): Props => ({
  trackId: saved.int('track', null),
  name: saved.text('name', null),
});

import { useContext } from 'react';
import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { TextField } from '../../../kit/fields/text_field';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { asFlag, asInt, asRecords, asText, type RecordMap } from '../../../util/parse';
import { SureRequest } from '../../../util/sure_request';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

interface Props {
  examId: number;
  sitting: RecordMap;
  /** Whether the sitting is still as its row shows it. */
  isStill: () => Promise<boolean>;
}

/**
 * Restores a paper, never twice, as the student gets a message each time. After a lost answer, the list of
 * sittings shows whether the paper can still be restored.
 */
const restoring = (examId: number, sittingId: number) =>
  new SureRequest(
    (note: string) => ExamResultsDeskApi.adminRestoreSession(examId, sittingId, note || null),
    {
      read: async () => {
        const { items } = await ExamResultsDeskApi.adminExamSessions(examId);
        return asFlag(asRecords(items).find(({ id }) => id === sittingId)?.restorable);
      },
      find: (_, isWaiting, wasWaiting) => (!isWaiting && wasWaiting ? true : null),
    },
  );

const DONE = 'খাতা ফিরিয়ে দেওয়া হলো';

/**
 * Makes a paper of the answers that the backend has saved. Closes with the result in words, or with false
 * where nothing was sent.
 */
export function RestoreDialog({ examId, sitting, isStill }: Props) {
  const layer = useContext(LayerContext)!;
  const about = `restore-${sitting.id}`;
  const note = useKeptText(about);
  const arrived = () => {
    note.drop();
    layer.close(DONE);
  };
  const request = useSureRequest(about, () => restoring(examId, sitting.id), arrived);
  const send = async () => {
    const sent = await note.sending(
      async (text) => (request.isUnsure || (await isStill())) && request.send(text),
    );
    if (!sent) return false;
    const { reply } = sent;
    if (!reply) return DONE;
    const marks = `${DONE} — নম্বর ${asText(reply.score)}/${asText(reply.total_marks)}`;
    return asFlag(reply.ranking_finalized) ? `${marks} • মেরিট নতুন করে হিসাব হয়েছে` : marks;
  };
  const saved = asText(sitting.draft_saved_label) || '—';
  return (
    <FormDialog title="খাতা ফিরিয়ে দেবেন?" cancel="থাক" save="ফিরিয়ে দিন" onSave={send}>
      <Text>
        {`${asText(sitting.name)}-এর সার্ভারে জমা থাকা ${asInt(sitting.draft_count) ?? 0} টি উত্তর দিয়ে খাতা তৈরি হবে (শেষ সংরক্ষণ ${saved})। নম্বর হিসাব হবে সাধারণ জমার মতোই, আর এই পরীক্ষায় তাঁর নিয়ম-ভঙ্গগুলো মাফ হয়ে যাবে।`}
      </Text>
      <TextField
        label="শিক্ষার্থীকে কী লিখবেন (ঐচ্ছিক)"
        hint="যেমন: আমাদের ত্রুটিতে খাতা বাতিল হয়েছিল"
        {...note.field}
      />
    </FormDialog>
  );
}

import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { TextField } from '../../../kit/fields/text_field';
import { Text } from '../../../kit/look/text';
import { asFlag, asText, type RecordMap } from '../../../util/parse';
import { newRow, SureRequest, unheardOr } from '../../../util/sure_request';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

interface Props {
  /** The comment's. */
  id: number;
  /** What is behind the dialog may be out of date. */
  onFailure: () => void;
}

const REASON = 'কারণ (ঐচ্ছিক — লেখককে জানানো হবে)';

/** Holds a comment back; its author reads why. Closes with true once that has worked. */
export function RejectDialog({ id, onFailure }: Props) {
  const reason = useKeptText(`comment-reason-${id}`, onFailure);
  const send = async () => {
    await reason.sending((text) => ReportsDeskApi.adminModerateComment(id, 'reject', text));
    return true;
  };
  return (
    <FormDialog title="মন্তব্যটি প্রকাশ করবেন না" cancel="থাক" save="বাতিল করুন" onSave={send}>
      {/* Inside the field a phone would show half of it. */}
      <Text note>{REASON}</Text>
      <TextField aria-label={REASON} {...reason.field} />
    </FormDialog>
  );
}

interface Answer {
  id: number;
  body: string;
}

/** An answer is published at once: where nobody heard how it went, it stands among what is. */
const answering = () =>
  new SureRequest(
    ({ id, body }: Answer) => ReportsDeskApi.adminReplyComment(id, body),
    newRow(
      async () => (await ReportsDeskApi.adminComments('APPROVED')).data,
      (row: RecordMap, sent: Answer) =>
        asFlag(row.is_admin) && asText(row.body).trim() === sent.body,
    ),
  );

/** Answers a comment, for everybody to read. Closes with true once that has worked. */
export function AnswerDialog({ id, onFailure }: Props) {
  const answer = useKeptText(`comment-answer-${id}`, onFailure);
  const [request] = useState(() => unheardOr(`comment-answer-${id}`, answering));
  const send = async () => {
    if (!answer.field.value.trim()) return;
    await answer.sending((body) => request.send({ id, body }));
    return true;
  };
  return (
    <FormDialog title="জবাব দিন" cancel="থাক" save="পাঠান" onSave={send}>
      <TextField hint="আপনার জবাব সাথে সাথেই প্রকাশিত হবে।" lines={[4, 10]} {...answer.field} />
    </FormDialog>
  );
}

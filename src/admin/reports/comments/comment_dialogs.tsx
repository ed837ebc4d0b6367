import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { TextField } from '../../../kit/fields/text_field';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { showSnack } from '../../../kit/layers/messenger';
import { Text } from '../../../kit/look/text';
import { asFlag, asText, type RecordMap } from '../../../util/parse';
import { newRow, SureRequest } from '../../../util/sure_request';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

const REASON = 'কারণ (ঐচ্ছিক — লেখককে জানানো হবে)';

/** Refuses to publish a comment. Its author can read the reason. */
export function RejectDialog({ id }: { id: number }) {
  const reason = useKeptText(`comment-reason-${id}`);
  const send = () =>
    reason.sending((text) => ReportsDeskApi.adminModerateComment(id, 'reject', text));
  return (
    <FormDialog title="মন্তব্যটি প্রকাশ করবেন না" cancel="থাক" save="বাতিল করুন" onSave={send}>
      {/* The label stands above the field, as on a phone half of it would be cut off inside. */}
      <Text note>{REASON}</Text>
      <TextField aria-label={REASON} {...reason.field} />
    </FormDialog>
  );
}

interface Answer {
  id: number;
  body: string;
}

/**
 * Publishes an answer, never twice: after a lost answer of the backend it is looked for among the published
 * comments.
 */
const answering = () =>
  new SureRequest(
    ({ id, body }: Answer) => ReportsDeskApi.adminReplyComment(id, body),
    newRow(
      async () => (await ReportsDeskApi.adminComments('APPROVED')).data,
      (row: RecordMap, sent: Answer) =>
        asFlag(row.is_admin) && asText(row.body).trim() === sent.body,
    ),
  );

/** Answers the comment with this id, for everybody to read. */
export function AnswerDialog({ id }: { id: number }) {
  const about = `comment-answer-${id}`;
  const answer = useKeptText(about);
  const arrived = () => {
    answer.drop();
    showSnack('আপনার আগের জবাব প্রকাশিত হয়েছে।');
  };
  const request = useSureRequest(about, answering, arrived);
  const send = async () => {
    if (answer.field.value.trim()) await answer.sending((body) => request.send({ id, body }));
  };
  return (
    <FormDialog title="জবাব দিন" cancel="থাক" save="পাঠান" onSave={send}>
      <TextField hint="আপনার জবাব সাথে সাথেই প্রকাশিত হবে।" lines={[4, 10]} {...answer.field} />
    </FormDialog>
  );
}

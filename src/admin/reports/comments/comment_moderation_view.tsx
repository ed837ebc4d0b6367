/*
 * Shows comments of one status at a time, or of all, and lets an administrator approve, delete,
 * reject or answer each. The chosen status drives the load, and the reply feeds both the pending
 * count and the rows. Approving and deleting go straight to the backend from here, while rejecting
 * and answering open a dialog that sends its own request.
 */
import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { asRecords, type RecordMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { QueuePage } from '../queue_page';
import { CommentCard } from './comment_card';
import { AnswerDialog, RejectDialog } from './comment_dialogs';
import { COMMENT_STATUSES } from './comment_status';

/**
 * The map leaves out each status's colour, as the filters take only a value and a label. The last
 * entry has an empty value, which goes to the backend just as it stands.
 */
const FILTERS = [
  ...COMMENT_STATUSES.map(({ value, label }) => ({ value, label })),
  { value: '', label: 'সব' },
];

/**
 * Derived from the API call's second parameter, so an action that the call does not accept fails
 * to compile here.
 */
type Action = Parameters<typeof ReportsDeskApi.adminModerateComment>[1];

/** What students say under exams. Nobody else reads a comment before it has been approved here. */
export function CommentModerationView() {
  const page = usePage();
  const [status, setStatus] = useState('PENDING');
  const comments = useLoad(() => ReportsDeskApi.adminComments(status), [status]);
  // Taken from the reply and not counted from the rows, which hold only what the filter lets
  // through. Before the first reply there is no value, hence the `?.`.
  const pending = asCount(comments.value?.pending_count);
  // Sends no reason, unlike the reject dialog, which passes its text as a third argument.
  const act = ({ id }: RecordMap, action: Action) =>
    page.attempt(() => ReportsDeskApi.adminModerateComment(id, action));

  return (
    <QueuePage
      of={comments}
      counted="টি মন্তব্য"
      waiting={{ count: pending, label: 'অপেক্ষমাণ', color: 'gold' }}
      filters={FILTERS}
      filter={status}
      setFilter={setStatus}
    >
      {({ data }) => {
        const rows = asRecords(data);
        if (rows.length === 0) return <Empty>কিছু নেই।</Empty>;
        return (
          <LongList>
            {rows.map((comment) => (
              <CommentCard
                key={comment.id}
                comment={comment}
                onAnswer={() => page.dialog(() => <AnswerDialog id={comment.id} />)}
                onReject={() => page.dialog(() => <RejectDialog id={comment.id} />)}
                onApprove={() => act(comment, 'approve')}
                onDelete={() => act(comment, 'delete')}
              />
            ))}
          </LongList>
        );
      }}
    </QueuePage>
  );
}

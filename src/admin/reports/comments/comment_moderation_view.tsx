import { useRef, useState } from 'react';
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

const FILTERS = [
  ...COMMENT_STATUSES.map(({ value, label }) => ({ value, label })),
  { value: '', label: 'সব' },
];

type Action = Parameters<typeof ReportsDeskApi.adminModerateComment>[1];

/** What students say under exams. Nobody else reads a comment before it has been approved here. */
export function CommentModerationView() {
  const page = usePage();
  const [status, setStatus] = useState('PENDING');
  // The old comments stand until the new ones are there, also those of another filter.
  const asked = useRef(status);
  const comments = useLoad(() => ReportsDeskApi.adminComments(asked.current), []);
  const { state } = comments;
  const pending = state.is === 'loaded' ? asCount(state.value.pending_count) : 0;

  const filter = (next: string) => {
    asked.current = next;
    setStatus(next);
    void comments.renew();
  };
  // Also after a failure: it may have worked all the same, or somebody else was faster.
  const onFailure = () => void comments.reload();
  const act = async ({ id }: RecordMap, action: Action) => {
    const done = await page.attempt(() => ReportsDeskApi.adminModerateComment(id, action));
    await (done ? comments.renew() : comments.reload());
  };
  const reject = async ({ id }: RecordMap) => {
    const done = await page.dialog(() => <RejectDialog id={id} onFailure={onFailure} />);
    if (done) await comments.renew();
  };
  const answer = async ({ id }: RecordMap) => {
    const done = await page.dialog(() => <AnswerDialog id={id} onFailure={onFailure} />);
    if (done) await comments.renew();
  };

  return (
    <QueuePage
      of={comments}
      counted="টি মন্তব্য"
      waiting={{ count: pending, label: 'অপেক্ষমাণ', color: 'gold' }}
      filters={FILTERS}
      filter={status}
      onFilter={filter}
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
                onAnswer={() => answer(comment)}
                onReject={() => reject(comment)}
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

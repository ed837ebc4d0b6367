/*
 * Draws one comment and works out from its record and the reader's rights which marks and buttons
 * it gets. It calls no server itself: answering and deleting are handed to the callbacks of the
 * parent.
 */
import './exam_comment.css';
import { BadgeCheck } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { asFlag, asText, type JsonMap } from '../../util/parse';

/** One comment, with what its reader may do with it. */
export function ExamComment(props: {
  comment: JsonMap;
  mayComment: boolean;
  onAnswer: () => void;
  onDelete: () => Promise<unknown>;
}) {
  const { comment, mayComment } = props;
  // The admin look comes before the unseen one, so a pending comment by an admin looks like an
  // admin's yet still carries the waiting pill.
  const byAdmin = asFlag(comment.is_admin);
  const status = asText(comment.status);
  const refused = status === 'REJECTED';
  // Shown only when the comment was refused and the reason is not empty.
  const reason = asText(comment.reject_reason);
  // Only approved comments at the top level can be answered, which keeps the talk two levels deep:
  // an answer has a parent_id and so offers no button.
  const canAnswer = mayComment && status === 'APPROVED' && comment.parent_id == null;
  const canDelete = mayComment && asFlag(comment.is_mine);
  return (
    <article
      className="exam-comment"
      data-look={byAdmin ? 'admin' : refused || status === 'PENDING' ? 'unseen' : undefined}
    >
      <Row gap={6} wrap>
        {byAdmin && <BadgeCheck size={16} />}
        <b>{asText(comment.author)}</b>
        <small>{asText(comment.ago)}</small>
        {status === 'PENDING' && <Pill color="gold">অনুমোদনের অপেক্ষায়</Pill>}
        {refused && <Pill color="error">প্রকাশ করা হয়নি</Pill>}
      </Row>
      <Text size={14.5} height={1.55} selectable>
        {asText(comment.body)}
      </Text>
      {refused && reason && (
        <Text size={13.5} color="error">
          {`কারণ: ${reason}`}
        </Text>
      )}
      {(canAnswer || canDelete) && (
        <Row justify="end">
          {canAnswer && (
            <Button kind="text" onPress={props.onAnswer}>
              জবাব
            </Button>
          )}
          {canDelete && (
            <Button kind="text" color="error" onPress={props.onDelete}>
              মুছুন
            </Button>
          )}
        </Row>
      )}
    </article>
  );
}

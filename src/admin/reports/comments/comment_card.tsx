/*
 * Draws one comment with its author, its status and the actions open to it. The status decides the
 * buttons: a rejected comment can't be rejected again nor an approved one approved again, while
 * any other status offers both. Answering and deleting are offered whatever the status. The card
 * changes nothing itself; a press calls the function that the caller gave for it.
 */
import { Trash2 } from 'lucide-react';
import { Button, IconButton } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asFlag, asMap, asText, type RecordMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { COMMENT_STATUSES } from './comment_status';

type Act = () => Promise<unknown>;

interface Props {
  comment: RecordMap;
  onAnswer: Act;
  onReject: Act;
  onApprove: Act;
  onDelete: Act;
}

/** One comment and what may become of it. */
export function CommentCard({ comment, onAnswer, onReject, onApprove, onDelete }: Props) {
  const { name, mobile } = asMap(comment.user);
  const status = asText(comment.status);
  // A status that isn't in the list still shows: as its raw text, on a gold tag.
  const known = COMMENT_STATUSES.find(({ value }) => value === status);
  // The name has a fallback, so it is never empty, but the number may be: filtering then leaves
  // the name without a trailing dot.
  const author = [asText(name) || 'অজ্ঞাত', asText(mobile)].filter(Boolean).join(' · ');
  return (
    <Card gap={8} padding={14} data-key={`comment-${comment.id}`}>
      <Row gap={6}>
        <Row gap={6} wrap grow>
          {asFlag(comment.is_admin) && <Tag color="teal">অ্যাডমিনের জবাব</Tag>}
          <Tag color={known?.color ?? 'gold'}>{known?.label ?? status}</Tag>
        </Row>
        <Text note whole>{`#${comment.id}`}</Text>
      </Row>
      <Text selectable>{asText(comment.body)}</Text>
      <Row gap={[2, 12]} wrap>
        <Text note>{`👤 ${author}`}</Text>
        {asText(comment.exam_title) && <Text note>{`📝 ${asText(comment.exam_title)}`}</Text>}
        {asText(comment.ago) && <Text note>{asText(comment.ago)}</Text>}
      </Row>
      <Row gap={8} wrap justify="end">
        <Button kind="text" small fit onPress={onAnswer}>
          জবাব
        </Button>
        {status !== 'REJECTED' && (
          <Button kind="text" small fit color="error" onPress={onReject}>
            প্রকাশ করবেন না
          </Button>
        )}
        {status !== 'APPROVED' && (
          <Button small fit onPress={onApprove}>
            অনুমোদন
          </Button>
        )}
        <IconButton icon={<Trash2 size={18} />} label="মুছে ফেলুন" color="error" onPress={onDelete} />
      </Row>
    </Card>
  );
}

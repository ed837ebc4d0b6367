/*
 * Draws the card at the top of a written exam from its record alone: marks and duration, the
 * script's status, the last time to hand in, and a note on what to do now. A returned script gets
 * a further box with the teacher's reason. There is no state here, so a new record is all it takes
 * to change the card.
 */
import { RotateCcw } from 'lucide-react';
import { Icon } from '../kit/look/icon';
import { Card, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asFlag, asText } from '../util/parse';
import { StatusChip } from './status_chip';
import { deadlineOf, type WrittenRecord } from './written_record';

/** What the exam is, how far the script has come, and what to do now. */
export function ExamHead({ record }: { record: WrittenRecord }) {
  const { event, submission, closed, handedIn } = record;
  // A missing number shows as 0, because its empty text is falsy.
  const size = `পূর্ণমান ${asText(event.total_marks) || 0} · সময় ${asText(event.duration_mins) || 0} মিনিট`;
  // The remark about one's own clock matters only while the script can still be handed in, so it
  // goes once it is handed in or closed.
  const ownClock = !handedIn && !closed && asFlag(event.personal_clock);
  return (
    <Card gap={8}>
      <Row gap={10} justify="between" wrap>
        <Text size={15} weight={700}>
          {size}
        </Text>
        <StatusChip status={submission?.status} published={asFlag(submission?.published)} />
      </Row>
      <Text note>{`খাতা জমার শেষ সময়: ${deadlineOf(event)}${ownClock ? ' (আপনার ঘড়ি ধরে)' : ''}`}</Text>
      <Row background="neutral-wash" radius={10} padding={[10, 12]}>
        <Text
          size={14}
          height={1.55}
          data-key={closed && !handedIn ? 'written-closed-note' : undefined}
        >
          {noteOf(record)}
        </Text>
      </Row>
      {submission?.status === 'RETURNED' && (
        <Row background="error-container" radius={10} padding={[10, 12]} gap={10} align="start">
          <Icon of={RotateCcw} size={20} color="on-error-container" />
          <Text size={14} height={1.5} color="on-error-container" grow>
            {`শিক্ষক খাতা ফেরত দিয়েছেন: ${asText(submission.returned_reason)}`}
          </Text>
        </Row>
      )}
    </Card>
  );
}

/**
 * Whether the script is handed in is asked first: who has handed in reads about the result, even
 * when the exam is closed.
 */
function noteOf({ closed, handedIn, submission }: WrittenRecord): string {
  if (!handedIn) {
    return closed
      ? 'পরীক্ষার সময় শেষ — প্রশ্ন দেখতে পারবেন, খাতার ছবি আর জমা দেওয়া যাবে না।'
      : 'উত্তর কাগজে লিখে, নিচে খাতার পাতাগুলোর ছবি তুলে দিন, তারপর "খাতা জমা দিন"। আলোতে, সোজা করে, পুরো পাতা ফ্রেমে রেখে তুলুন — শিক্ষক পড়তে পারলে নম্বরও ঠিকঠাক পাবেন।';
  }
  // Without a submission the flag is read from undefined, hence the optional access.
  return asFlag(submission?.published)
    ? 'খাতা দেখা হয়ে গেছে — নিচে আপনার নম্বর আর শিক্ষকের দাগ দেওয়া খাতা।'
    : 'খাতা জমা হয়েছে — শিক্ষক দেখে নম্বর দিলে নিচে ফল আর দাগ দেওয়া খাতা দেখবেন।';
}

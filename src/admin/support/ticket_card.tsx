/*
 * Sums up a support ticket in a pressable card: the subject, a line about the sender, a mark when
 * the answer was seen, and the state. It has no state of its own and leaves the opening to its
 * caller.
 */
import { CheckCheck } from 'lucide-react';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asMap, asText, type RecordMap } from '../../util/parse';
import { TicketStatus } from '../../widgets/help/ticket_status';

/** Who asks what, how much was said, and whether they have read the answer. */
export function TicketCard({ ticket, onOpen }: { ticket: RecordMap; onOpen: () => void }) {
  // The user is read through asMap, so name and mobile can be picked out without checking the
  // ticket first.
  const { name, mobile } = asMap(ticket.user);
  // An empty text means there is no reading to report, and the row with the ticks is left out.
  const seen = asText(ticket.user_seen_label);
  // An empty name gives way to the general word for a student, and an empty count to 0. The
  // no-break space keeps the number and its word on the same line.
  const about = [
    asText(name) || 'শিক্ষার্থী',
    asText(mobile),
    `${asText(ticket.messages_count) || 0}\u00a0মেসেজ`,
  ];
  return (
    <Pressable
      onPress={onOpen}
      background="surface"
      border="hairline"
      radius={14}
      padding={14}
      data-key={`ticket-${ticket.id}`}
    >
      <Row gap={10}>
        <Column grow gap={2}>
          <Text size={15} weight={600} lines={1}>
            {asText(ticket.subject)}
          </Text>
          <Text note>{about.join(' • ')}</Text>
          {seen && (
            <Row gap={4}>
              <Icon of={CheckCheck} size={15} color="muted" />
              <Text note lines={1}>{`শিক্ষার্থী দেখেছেন · ${seen}`}</Text>
            </Row>
          )}
        </Column>
        <TicketStatus of={ticket.status} />
      </Row>
    </Pressable>
  );
}

import './ticket_message.css';
import type { ReactNode } from 'react';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asText, type JsonMap } from '../util/parse';

/** One message of a thread; those of the reader's own side stand on the right. */
export function TicketMessage(props: {
  message: JsonMap;
  own: boolean;
  author: string;
  /** Beside the line that says who and when. */
  action?: ReactNode;
}) {
  const { message, own, author, action } = props;
  return (
    <div className="ticket-message" data-own={own || undefined}>
      <Text size={15} selectable>
        {asText(message.body)}
      </Text>
      <Row gap={6} justify="between">
        <Text size={12} color={own ? undefined : 'muted'}>
          {[author, asText(message.ago)].filter(Boolean).join(' • ')}
        </Text>
        {action}
      </Row>
    </div>
  );
}

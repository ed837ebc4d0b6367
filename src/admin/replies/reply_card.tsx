/*
 * Draws one WhatsApp reply as a card and hands both decisions about it back to the caller. It
 * keeps no state: the fields of `reply` alone decide what is shown, so a press changes nothing
 * here until the caller passes a newer record. Being answered and being handled are separate
 * marks; when both are set, the note speaks of the answer.
 */
import { Reply } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { ago, readIso } from '../../util/dates';
import { asFlag, asMap, asText, type JsonMap, type RecordMap } from '../../util/parse';

/** What one customer wrote, and what has come of it. */
export function ReplyCard(props: {
  reply: RecordMap;
  onRespond: () => Promise<void>;
  /**
   * Gets the state that is wanted, not the present one: a press on a handled reply calls it with
   * false.
   */
  onHandled: (handled: boolean) => Promise<unknown>;
}) {
  const { reply, onRespond, onHandled } = props;
  const received = readIso(reply.received_at);
  // `!= null` also covers a field that is absent, so a missing time and a null one both count as
  // not handled.
  const isHandled = reply.handled_at != null;
  const isAnswered = reply.answered_at != null;
  return (
    <Card
      gap={10}
      padding={14}
      border={asFlag(reply.pending) ? 'gold-line' : 'hairline'}
      data-key={`reply-${reply.id}`}
    >
      <Row gap={10} align="start">
        <Column grow>
          <Text heading={3} level={2}>
            {asText(reply.name) || 'অজানা'}
          </Text>
          <Text note mono weight={400} selectable>
            {asText(reply.phone)}
          </Text>
        </Column>
        <Text note whole>
          {received ? ago(received) : ''}
        </Text>
      </Row>
      {reply.original != null && (
        <Box background="neutral-wash" radius={10} padding={[8, 12]}>
          <Text note lines={3}>{`আমরা পাঠিয়েছিলাম: ${asText(asMap(reply.original).message)}`}</Text>
        </Box>
      )}
      <Box background="teal-wash" radius={10} padding={[10, 12]}>
        <Text selectable>{wordsOf(reply)}</Text>
      </Box>
      <Row gap={8} justify="end" wrap>
        {(isAnswered || isHandled) && (
          <Text note grow color={isAnswered ? 'green' : 'muted'}>
            {isAnswered ? '✓ জবাব দেওয়া হয়েছে' : 'উত্তর লাগবে না'}
          </Text>
        )}
        <Button kind="text" small fit color="muted" onPress={() => onHandled(!isHandled)}>
          {isHandled ? 'ফেরান' : 'লাগবে না'}
        </Button>
        <Button small fit fill="green" icon={<Reply size={18} />} onPress={onRespond}>
          {isAnswered ? 'আবার জবাব' : 'জবাব দিন'}
        </Button>
      </Row>
    </Card>
  );
}

/** The message, or what kind of thing came in place of one. */
function wordsOf({ is_text, type_label, body }: JsonMap): string {
  // A non-text labelled 'Photo' with the body 'Hi' gives '📎 Photo পাঠিয়েছেন — Hi'. With an empty
  // body `text && …` yields the empty text itself, so no dash is left hanging.
  const text = asText(body);
  if (asFlag(is_text)) return text;
  return `📎 ${asText(type_label)} পাঠিয়েছেন${text && ` — ${text}`}`;
}

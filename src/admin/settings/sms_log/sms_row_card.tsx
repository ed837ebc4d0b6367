/*
 * Turns one record of the log into a card: recipient, outcome and cost on top, then the message,
 * an error if there is one, and a line of details. The status decides both the tag and whether a
 * cost or a dash is shown.
 */
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { sentMoney } from '../../../util/money';
import { asFlag, asMap, asText, type JsonMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { shortTime } from './sms_log';

/**
 * `other` takes in whatever is neither 'sent' nor 'failed', a missing status included.
 */
const STATUS = {
  sent: { label: 'গেছে', color: 'green' },
  failed: { label: 'ব্যর্থ', color: 'error' },
  other: { label: 'যায়নি', color: 'grey' },
} as const;

/** One text message: to whom, what became of it, and what it has cost. */
export function SmsRowCard({ sms }: { sms: JsonMap }) {
  const isSent = sms.status === 'sent';
  // The cast is there for the type checker only: the value may also be 'failed', and the test
  // before it keeps other keys out of the lookup.
  const status = isSent || sms.status === 'failed' ? STATUS[sms.status as 'sent'] : STATUS.other;
  const name = asText(asMap(sms.user).name);
  // A record without a segment count is shown with one segment, and a type without a label by its
  // raw name.
  const about = [
    shortTime(sms.created_at),
    asText(sms.type_label) || asText(sms.type),
    `${bn(asText(sms.segments) || '1')} সেগমেন্ট${asFlag(sms.unicode) ? ' (বাংলা)' : ''}`,
  ];
  return (
    <Card gap={6} padding={[12, 14]}>
      <Row gap={8}>
        <Text weight={600} grow>
          {[asText(sms.mobile), name].filter(Boolean).join('  ·  ')}
        </Text>
        <Tag color={status.color}>{status.label}</Tag>
        <Text weight={600} color={isSent ? undefined : 'muted'} whole>
          {isSent ? sentMoney(sms.cost) : '—'}
        </Text>
      </Row>
      <Text size={14} lines={3}>
        {asText(sms.message)}
      </Text>
      {asText(sms.error) && (
        <Text size={13.5} color="error" lines={2}>{`⚠️ ${asText(sms.error)}`}</Text>
      )}
      <Text note>{about.join('  ·  ')}</Text>
    </Card>
  );
}

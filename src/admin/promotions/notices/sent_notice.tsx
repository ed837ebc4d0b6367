import { Megaphone, Podcast } from 'lucide-react';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { dayAndMonth, isoTime, readIso } from '../../../util/dates';
import { asText, type JsonMap } from '../../../util/parse';

/** The local day and time, such as 7/3 09:05; empty for what is no date. */
function sentAt(moment: unknown): string {
  const date = readIso(moment);
  return date ? `${dayAndMonth(date)} ${isoTime(date)}` : '';
}

/** One notice that everybody got. Those of live quizzes go out by themselves. */
export const SentNotice = ({ notice }: { notice: JsonMap }) => (
  <Card padding={12}>
    <Row gap={10} align="start">
      <Icon of={notice.type === 'LIVE_QUIZ' ? Podcast : Megaphone} size={18} color="primary" />
      <Column grow gap={2}>
        <Text weight={600}>{asText(notice.title)}</Text>
        {asText(notice.body) && <Text note>{asText(notice.body)}</Text>}
      </Column>
      <Text size={12} color="muted" whole>
        {sentAt(notice.created_at)}
      </Text>
    </Row>
  </Card>
);

/*
 * Loads the person's notifications, has them marked as read, and lists them as cards. Each raw
 * item is turned into a map and read field by field in `Notice`. One that names a written exam
 * becomes a button that opens it; the others are plain cards.
 */
import { BellOff, Megaphone, Podcast } from 'lucide-react';
import { NotificationApi } from '../api/notification_calls';
import { Pressable } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Icon } from '../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { ago, readIso } from '../util/dates';
import { asId, asList, asMap, asText } from '../util/parse';
import { openWrittenExam } from '../widgets/exams/open_written_exam';

/** The person's notifications, which are read once they have been shown. */
export function NotificationsScreen() {
  const notifications = useLoad(async () => {
    const { items } = await NotificationApi.notifications();
    // Sent only after the list has arrived, so the items still carry the `is_read` from before and
    // new ones show their pill this time. Nobody waits for it, and a failure doesn't spoil the
    // list that was loaded.
    NotificationApi.markNotificationsRead().catch(() => {});
    return asList(items).map(asMap);
  }, []);
  // An item whose id gives an empty text takes its position as key, so that several of them don't
  // share one.
  return (
    <Page title="নোটিফিকেশন" onPull={notifications.pull}>
      <Loaded of={notifications}>
        {(items) =>
          items.length ? (
            <ResponsiveCenter maxWidth={720} padding={16}>
              <Cards gap={10}>
                {items.map((item, at) => (
                  <Notice key={asText(item.id) || at} item={item} />
                ))}
              </Cards>
            </ResponsiveCenter>
          ) : (
            <Empty icon={<BellOff size={36} />}>কোনো নোটিফিকেশন নেই</Empty>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Draws one notification. The pill needs `is_read` to be exactly false, so an item without that
 * field doesn't count as new.
 */
function Notice({ item }: { item: Record<string, unknown> }) {
  // Any other type, also a missing one, gets the megaphone.
  const about = item.type === 'LIVE_QUIZ' ? Podcast : Megaphone;
  const sent = readIso(item.created_at);
  const examId = asId(item.written_exam_id);
  const content = (
    <Row gap={12} align="start">
      <Icon of={about} size={22} color="primary" />
      <Column gap={2} grow>
        <Row gap={8} justify="between" align="start">
          <Text weight={600}>{asText(item.title)}</Text>
          {item.is_read === false && (
            <Pill color="badge" solid>
              নতুন
            </Pill>
          )}
        </Row>
        <Text>{asText(item.body)}</Text>
        {sent && <Text note>{ago(sent)}</Text>}
      </Column>
    </Row>
  );
  // The test is for null and not for truth, so whatever id `asId` gives makes the notice a button.
  if (examId === null) return <Card padding={14}>{content}</Card>;
  return (
    <Pressable
      onPress={() => openWrittenExam(examId)}
      background="surface"
      border="hairline"
      radius={14}
      padding={14}
    >
      {content}
    </Pressable>
  );
}

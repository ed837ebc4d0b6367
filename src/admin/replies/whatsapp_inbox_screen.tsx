import { useEffect, useEffectEvent, useState } from 'react';
import { RepliesDeskApi } from '../../api/desks/replies_calls';
import { Chips } from '../../kit/fields/chips';
import { showSnack } from '../../kit/layers/messenger';
import { Empty } from '../../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { bn } from '../../util/digits';
import { asFlag, asInt, asRecords, type RecordMap } from '../../util/parse';
import { NoteBox } from '../shared/note_box';
import { Answers } from './answers';
import { ReplyCard } from './reply_card';
import { ReplyComposer } from './reply_composer';

/** So often, in milliseconds, the page looks for new replies by itself. */
const LOOK = 30_000;

const FILTERS = [
  { value: 'pending', label: 'অপেক্ষায়' },
  { value: 'all', label: 'সব' },
];

/** What customers wrote to the service on WhatsApp, and the answers to it. */
export function WhatsAppInboxScreen() {
  const page = usePage();
  const [filter, setFilter] = useState('pending');
  const replies = useLoad(async () => {
    const { rows, pending, connected } = await RepliesDeskApi.adminWhatsappReplies(filter);
    return { rows: asRecords(rows), pending: asInt(pending) ?? 0, connected: asFlag(connected) };
  }, [filter]);
  // What is told above the list stands while another one is on its way.
  const [known, setKnown] = useState(replies.value);
  if (replies.value && replies.value !== known) setKnown(replies.value);
  const { pending, connected } = known ?? { pending: 0, connected: true };

  const look = useEffectEvent(() => {
    // On a slow line the next tick would take the place of this one, and so on.
    if (!replies.busy) void replies.reload();
  });
  useEffect(() => {
    const timer = setInterval(() => look(), LOOK);
    return () => clearInterval(timer);
  }, []);

  const [answers] = useState(() => new Answers());
  const sending = useValue(answers.sending);
  const respond = async (reply: RecordMap) => {
    const isToSend = await page.dialog<boolean>((close) => (
      <ReplyComposer
        reply={reply}
        text={answers.textFor(reply.id)}
        onChange={(text) => answers.keep(reply.id, text)}
        close={close}
      />
    ));
    if (!isToSend) return;
    const isSent = await page.attempt(() => answers.send(reply.id));
    if (isSent && page.shown) showSnack('জবাব পাঠানো হয়েছে', { seconds: 4 });
    // Who still sees it as unanswered answers again.
    await (isSent ? replies.renew() : replies.reload());
  };
  const handle = async (reply: RecordMap, handled: boolean) => {
    await page.attempt(() => RepliesDeskApi.adminWhatsappReplyHandled(reply.id, handled));
    await replies.reload();
  };

  return (
    <Page
      title={`গ্রাহকের উত্তর${pending > 0 ? ` (${bn(pending)})` : ''}`}
      fill
      onPull={replies.pull}
      head={<Renewing of={replies} />}
    >
      <ResponsiveCenter maxWidth={760} padding={16} grow>
        <Column gap={12} grow>
          {!connected && (
            <NoteBox>
              <Text size={13.5} height={1.65} color="error">
                ⚠️ WhatsApp CRM চালু নেই — নতুন উত্তর আসবে না, জবাবও পাঠানো যাবে না। সেটিংস → WhatsApp CRM-এ চালু
                করুন।
              </Text>
            </NoteBox>
          )}
          <Row gap={10} justify="between" wrap>
            <Chips
              label="কোনগুলো"
              choices={FILTERS}
              value={filter}
              onChange={(next) => (next === filter ? replies.pull() : setFilter(next))}
            />
            {pending > 0 && (
              <Text size={13.5} weight={600} color="amber">{`${bn(pending)} জনের জবাব বাকি`}</Text>
            )}
          </Row>
          <Loaded of={replies}>
            {({ rows }) =>
              rows.length > 0 ? (
                <Cards gap={10}>
                  {rows.map((reply) => (
                    <ReplyCard
                      key={reply.id}
                      reply={reply}
                      isSending={sending.includes(reply.id)}
                      onRespond={() => respond(reply)}
                      onHandled={(handled) => handle(reply, handled)}
                    />
                  ))}
                </Cards>
              ) : (
                <Empty>
                  {filter === 'pending'
                    ? 'সব উত্তরের জবাব দেওয়া হয়ে গেছে 🎉'
                    : 'এখনো কেউ কিছু লেখেননি।'}
                </Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

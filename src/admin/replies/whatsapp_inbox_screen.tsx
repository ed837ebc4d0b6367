/*
 * Lists the replies that the backend gives for the chosen filter, and loads them anew at
 * intervals, on a pull or when the filter changes. Answering goes from a card to `respond`, which
 * opens the composer and sends only after it closes with true; the text itself passes through the
 * account's `Answers`, not through the dialog's result. When no load is going on, `Answers` also
 * checks sends whose outcome was never heard, so the success message can come from either path.
 */
import { useEffect, useState } from 'react';
import { RepliesDeskApi } from '../../api/desks/replies_calls';
import { Chips } from '../../kit/fields/chips';
import { showSnack } from '../../kit/layers/messenger';
import { Empty } from '../../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { bn } from '../../util/digits';
import { asFlag, asInt, asRecords, type RecordMap } from '../../util/parse';
import { NoteBox } from '../shared/note_box';
import { useFollow } from '../shared/use_follow';
import { ownAnswers } from './answers';
import { ReplyCard } from './reply_card';
import { ReplyComposer } from './reply_composer';

/** How often the page looks for new replies by itself, in milliseconds. */
const LOOK = 30_000;

const SENT = 'জবাব পাঠানো হয়েছে';

const FILTERS = [
  { value: 'pending', label: 'অপেক্ষায়' },
  { value: 'all', label: 'সব' },
];

/** What customers wrote to the service on WhatsApp, and the answers to it. */
export function WhatsAppInboxScreen() {
  const page = usePage();
  // The function is passed, not called: React runs it for the first render and keeps the result.
  // The page then holds on to one `Answers`, the same object that the composer writes to and
  // `send` reads.
  const [answers] = useState(ownAnswers);
  const [filter, setFilter] = useState('pending');
  // The backend applies the filter, so it has to be among the dependencies for a new choice to
  // load a new list.
  const replies = useLoad(async () => {
    const { rows, pending, connected } = await RepliesDeskApi.adminWhatsappReplies(filter);
    return { rows: asRecords(rows), pending: asInt(pending) ?? 0, connected: asFlag(connected) };
  }, [filter]);
  useFollow(replies, LOOK);
  // The head above the list stays while another filter is being loaded.
  const [known, setKnown] = useState(replies.value);
  // Setting state while rendering works here because the comparison ends it: the next render finds
  // both equal. Without that React would render over and over.
  if (replies.value && replies.value !== known) setKnown(replies.value);
  // Until the first list arrives WhatsApp counts as connected, so that the warning doesn't flash
  // up during loading.
  const { pending, connected } = known ?? { pending: 0, connected: true };

  // With each new list it may turn out that an answer was sent after all.
  const { busy } = replies;
  // Runs after the first render too, but acts only when no load is going on. `page.shown` is read
  // after the check, since the page may have been left in the meantime.
  useEffect(() => {
    if (!busy) void answers.check().then((isThere) => isThere && page.shown && showSnack(SENT));
  }, [busy, page, answers]);

  const respond = async (reply: RecordMap) => {
    const isToSend = await page.dialog<boolean>((close) => (
      <ReplyComposer reply={reply} answers={answers} close={close} />
    ));
    // Cancelling closes with undefined, which ends it here too; the draft stays in `answers`.
    if (!isToSend) return;
    if ((await page.attempt(() => answers.send(reply.id))) && page.shown) showSnack(SENT);
  };

  return (
    <Page
      title={`গ্রাহকের উত্তর${pending > 0 ? ` (${bn(pending)})` : ''}`}
      fill
      refreshes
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
              onChange={replies.choosing(filter, setFilter)}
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
                      onRespond={() => respond(reply)}
                      onHandled={(handled) =>
                        page.attempt(() =>
                          RepliesDeskApi.adminWhatsappReplyHandled(reply.id, handled),
                        )
                      }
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

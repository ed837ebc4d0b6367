/*
 * Reads one ticket and shows its head, its messages and, in the foot, a box for the reply. `admin`
 * decides which side the reader is on: the calls that read and send, whose messages count as own,
 * and the tools for status and SMS. The last ticket that was read is kept in state beside the
 * load, and the foot is drawn from that copy, while the page's body is drawn from the load itself.
 * The screen also tells how it is saved and opened again.
 */
import { EllipsisVertical, MessageSquareText } from 'lucide-react';
import { useState } from 'react';
import { SupportDeskApi } from '../api/desks/support_calls';
import { confirm } from '../kit/layers/dialog';
import { MenuButton } from '../kit/layers/menu';
import { showSnack } from '../kit/layers/messenger';
import { IconButton } from '../kit/look/button';
import { Box, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import type { SavedArgs } from '../resume/resumable';
import { bn } from '../util/digits';
import { asFlag, asList, asMap, asText, type JsonMap } from '../util/parse';
import { seg } from '../util/sms_segments';
import { readMyTicket } from '../widgets/help/my_tickets';
import { TicketStatus } from '../widgets/help/ticket_status';
import { ReplyBox } from './reply_box';
import { ticketMessage } from './sure_messages';
import { TicketMessage } from './ticket_message';

interface Props {
  id: number;
  /**
   * Left out, it means the student's side.
   */
  admin?: boolean;
}

/** One ticket with its messages, as its student or (`admin`) the support team works with it. */
export function TicketThreadScreen({ id, admin = false }: Props) {
  const page = usePage();
  // Both values are dependencies, as either one changes what has to be read.
  const thread = useLoad(
    () => (admin ? SupportDeskApi.adminTicket(id) : readMyTicket(id)),
    [id, admin],
  );
  // What is being written outlives a thread that can't be read anew.
  const [ticket, setTicket] = useState<JsonMap | null>(null);
  // Set while rendering, so React renders again with the new ticket before it draws the children.
  // The comparison ends this: in the second pass both are the same object. It relies on the load
  // giving the same object until it has read anew; a fresh one at each render would never come to
  // rest. An empty `thread.value` leaves the last ticket in place.
  if (thread.value && thread.value !== ticket) setTicket(thread.value);
  const messages = asList(ticket?.messages).map(asMap);

  // Made once, and kept through later renders. It stays bound to the id and the side of the first
  // render, so another ticket needs a screen of its own.
  const [message] = useState(() => ticketMessage(id, admin));

  return (
    <Page
      title="টিকিট"
      actions={
        admin && (
          <MenuButton
            icon={<EllipsisVertical />}
            label="অবস্থা বদলান"
            entries={[
              { value: 'OPEN', label: 'আবার খুলুন' },
              { value: 'CLOSED', label: 'বন্ধ করুন' },
            ]}
            onChoose={(status) => page.attempt(() => SupportDeskApi.adminTicketStatus(id, status))}
          />
        )
      }
      onPull={thread.pull}
      messages={messages.length}
      foot={
        ticket && (
          <ResponsiveCenter maxWidth={720}>
            {admin || ticket.status !== 'CLOSED' ? (
              <ReplyBox message={message} thread={thread.value && messages} />
            ) : (
              <Closed />
            )}
          </ResponsiveCenter>
        )
      }
    >
      <Loaded of={thread}>
        {(ticket) => (
          <ResponsiveCenter maxWidth={720} padding={16}>
            <Cards gap={10}>
              <About ticket={ticket} admin={admin} />
              {messages.map((message, at) => {
                // Compared with `admin` it tells whose side a message is on. For a student
                // (`admin` false) their own message gives false === false, so it is own, and its
                // author is left empty: only the time is shown.
                const byTeam = asFlag(message.is_admin);
                return (
                  <TicketMessage
                    key={asText(message.id) || at}
                    message={message}
                    own={byTeam === admin}
                    // Several people of the team may answer: students see who did.
                    author={admin || byTeam ? asText(message.author) : ''}
                    action={admin && byTeam && <SmsCopy id={id} text={asText(message.body)} />}
                  />
                );
              })}
            </Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// Both functions have to use the same names, or a saved screen can't be read back. The default is
// written out: opened with id 12 alone, it is saved as { id: 12, admin: false }.
TicketThreadScreen.resumeAs = ({ id, admin = false }: Props) => ({ id, admin });
TicketThreadScreen.resumeFrom = (saved: SavedArgs) => ({
  id: saved.int('id'),
  admin: saved.flag('admin'),
});

function About({ ticket, admin }: { ticket: JsonMap; admin: boolean }) {
  // Only the team sees these two. A missing one is filtered out below, so no bullet is left over.
  const { name, mobile } = asMap(ticket.user);
  // Where this is empty, the second line with its line break is left out as a whole.
  const seen = asText(ticket.user_seen_label);
  return (
    <Row gap={10} align="start" padding={[0, 0, 6, 0]}>
      <Column grow gap={2}>
        <Text heading={2} selectable>
          {asText(ticket.subject)}
        </Text>
        {admin && (
          <Text note selectable>
            {[name, mobile].map(asText).filter(Boolean).join(' • ')}
            {seen && `\nশিক্ষার্থী দেখেছেন · ${seen}`}
          </Text>
        )}
      </Column>
      <TicketStatus of={ticket.status} />
    </Row>
  );
}

/**
 * Takes the place of the reply box for a student whose ticket is CLOSED; the team keeps the box,
 * so it can still answer.
 */
function Closed() {
  return (
    <Box padding={16}>
      <Text align="center" color="muted">
        এই টিকিট বন্ধ। দরকার হলে নতুন টিকিট খুলুন।
      </Text>
    </Box>
  );
}

/** Sends a message that was written here by SMS too, once the cost has been agreed to. */
function SmsCopy({ id, text }: { id: number; text: string }) {
  const page = usePage();
  const send = async () => {
    // Counted before asking, as the dialog names this number as the cost. The same `text` is sent
    // afterwards, so what was agreed to is what goes out.
    const { segments } = seg(text);
    const agreed = await confirm(page, {
      title: 'SMS-এও পাঠাবেন?',
      text: `এই উত্তরে ${bn(segments)}টি SMS-এর খরচ হবে।`,
      yes: 'পাঠান',
    });
    if (!agreed) return;
    // The request starts only after the consent. If it is rejected, the snack is skipped and the
    // failure is left to `page.attempt`.
    await page.attempt(async () => {
      const { message } = await SupportDeskApi.adminTicketSms(id, text);
      // Said in any case: sent twice it costs twice.
      showSnack(asText(message) || 'SMS পাঠানো হয়েছে।');
    });
  };
  return (
    <IconButton
      icon={<MessageSquareText size={18} />}
      label="উত্তরটা SMS-এও পাঠান (টাকা খরচ হয়)"
      onPress={send}
    />
  );
}

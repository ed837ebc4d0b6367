/*
 * Shows the student's tickets as cards and offers the ways to write to the team. One load feeds
 * both the list and the page's pull; `Loaded` hands over the tickets once they are read, and a
 * card pushes the thread of its ticket by id. A new ticket is written in a sheet over this page, a
 * problem report in another.
 */
import { Flag, Headset, Plus } from 'lucide-react';
import { SheetHead } from '../kit/layers/sheet_head';
import { Button, IconButton, Pressable } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { TicketThreadScreen } from '../pages';
import { bn } from '../util/digits';
import { asInt, asText, type JsonMap } from '../util/parse';
import { hasNewAnswer, readMyTickets } from '../widgets/help/my_tickets';
import { ReportSheet } from '../widgets/help/report_sheet';
import { TicketStatus } from '../widgets/help/ticket_status';
import { NewTicketForm } from './new_ticket_form';

/** The student's questions to the support team. */
export function SupportScreen({ embedded = false }: { embedded?: boolean }) {
  const page = usePage();
  // Held by the screen and not further down, since the pull and the list have to share one load.
  // Nothing from the props goes into the request, hence the empty dependencies.
  const tickets = useLoad(readMyTickets, []);
  // The arrow around `close` calls it without a value, so nothing that the form might pass to
  // `onSent` becomes the result of the sheet.
  const write = () =>
    page.sheet<void>(
      (close) => (
        <>
          <SheetHead title="নতুন টিকিট" />
          <NewTicketForm onSent={() => close()} />
        </>
      ),
      { dismissible: 'back', label: 'নতুন টিকিট' },
    );

  // The foot and the actions stand outside `Loaded`, so a ticket or a report can be begun while
  // the list is still loading, or is empty.
  return (
    <Page
      title="সাপোর্ট"
      embedded={embedded}
      actions={
        <IconButton
          icon={<Flag size={22} />}
          label="সমস্যা রিপোর্ট"
          onPress={() => ReportSheet.open(page, 'support')}
        />
      }
      onPull={tickets.pull}
      foot={
        <ResponsiveCenter maxWidth={720} padding={[10, 16]}>
          <Button icon={<Plus size={20} />} onPress={write}>
            নতুন টিকিট
          </Button>
        </ResponsiveCenter>
      }
    >
      <Loaded of={tickets}>
        {(list) =>
          list.length ? (
            <ResponsiveCenter maxWidth={720} padding={16}>
              <Cards gap={10}>
                {list.map((ticket) => (
                  <TicketCard
                    key={ticket.id}
                    ticket={ticket}
                    onOpen={() => void page.push(<TicketThreadScreen id={ticket.id} />)}
                  />
                ))}
              </Cards>
            </ResponsiveCenter>
          ) : (
            <Empty icon={<Headset size={40} />}>
              {'কোনো টিকিট নেই\nসমস্যা হলে নতুন টিকিটে লিখুন, আমরা উত্তর দেব।'}
            </Empty>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Works on untyped JSON: subject, time and count go through the parse helpers before they are
 * drawn. Whether the badge appears is decided by `hasNewAnswer` alone, apart from the status above
 * it.
 */
function TicketCard({ ticket, onOpen }: { ticket: JsonMap; onOpen: () => void }) {
  // A count that is no number becomes 0 and is still shown. An empty `ago` is dropped by the
  // filter below, so the count then stands alone without a bullet before it.
  const about = [asText(ticket.ago), `${bn(asInt(ticket.messages_count) ?? 0)} মেসেজ`];
  return (
    <Pressable onPress={onOpen} background="surface" border="hairline" radius={14} padding={14}>
      <Row gap={10}>
        <Column grow gap={2}>
          <Text size={15} weight={600} lines={1}>
            {asText(ticket.subject)}
          </Text>
          <Text note>{about.filter(Boolean).join(' • ')}</Text>
        </Column>
        <Column align="end" gap={6}>
          <TicketStatus of={ticket.status} />
          {hasNewAnswer(ticket) && (
            <Pill color="badge" solid>
              নতুন উত্তর
            </Pill>
          )}
        </Column>
      </Row>
    </Pressable>
  );
}

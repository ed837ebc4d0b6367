/*
 * Lists the support tickets, filtered by state, and opens a ticket's thread when its card is
 * pressed. The chosen state is the load's dependency, so changing the chip fetches another list
 * from the server and doesn't sift the one at hand. Loading has a side effect: it also refreshes
 * the count of open tickets in the console, though only from lists that can tell it.
 */
import { Headset } from 'lucide-react';
import { useState } from 'react';
import { SupportDeskApi } from '../../api/desks/support_calls';
import { Chips } from '../../kit/fields/chips';
import { Empty } from '../../kit/look/empty';
import { Box, ResponsiveCenter } from '../../kit/look/layout';
import { Loaded, useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { TicketThreadScreen } from '../../pages';
import { asRecords, type RecordMap } from '../../util/parse';
import { countAlerts } from '../alerts';
import { TicketCard } from './ticket_card';

/**
 * Null asks for tickets of every state, and loadTickets compares against both null and 'OPEN'. A
 * change to either value here has to be made there too.
 */
const STATES = [
  { value: null, label: 'সব' },
  { value: 'OPEN', label: 'খোলা' },
  { value: 'ANSWERED', label: 'উত্তর দেওয়া' },
  { value: 'CLOSED', label: 'বন্ধ' },
];

/** What students ask the support team. Everything is answered and settled in a ticket's thread. */
export function SupportTab() {
  const page = usePage();
  const [status, setStatus] = useState<string | null>(null);
  // The status is handed over as an argument, so loadTickets can tell afterwards which list it
  // holds.
  const tickets = useLoad(() => loadTickets(status), [status]);
  // Renewing sits in the head, next to the chips and outside Loaded. An empty list gets its own
  // message, which also appears when only the chosen state has no tickets.
  return (
    <Page
      embedded
      fill
      onPull={tickets.pull}
      head={
        <>
          <Box background="surface">
            <ResponsiveCenter maxWidth={760} padding={[10, 16]}>
              <Chips
                scroll
                label="কোনগুলো দেখাবে"
                choices={STATES}
                value={status}
                onChange={tickets.choosing(status, setStatus)}
              />
            </ResponsiveCenter>
          </Box>
          <Renewing of={tickets} />
        </>
      }
    >
      <Loaded of={tickets}>
        {(list) =>
          list.length > 0 ? (
            <ResponsiveCenter maxWidth={760} padding={[8, 16, 40, 16]}>
              <LongList>
                {list.map((ticket) => (
                  <TicketCard
                    key={ticket.id}
                    ticket={ticket}
                    onOpen={() => void page.push(<TicketThreadScreen id={ticket.id} admin />)}
                  />
                ))}
              </LongList>
            </ResponsiveCenter>
          ) : (
            <Empty icon={<Headset size={40} />}>কোনো টিকিট নেই</Empty>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Loads the tickets. A list with all open ones also sets the console's badge. */
async function loadTickets(status: string | null): Promise<RecordMap[]> {
  // If the call fails, nothing below runs, and the badge isn't touched.
  const list = asRecords(await SupportDeskApi.adminTickets(status));
  // A list of answered or closed tickets holds no open ones. Counting there would set the badge to
  // 0 while tickets are still waiting.
  if (status === null || status === 'OPEN') {
    // The full list mixes the states, so the open ones are counted out of it: 12 tickets with 5
    // open give 5.
    countAlerts({ tickets: list.filter((ticket) => ticket.status === 'OPEN').length });
  }
  return list;
}

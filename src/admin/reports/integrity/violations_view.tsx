/*
 * Lists violations of the exam rules by review status, with the number of open events and of
 * blocked accounts above them. The chosen status drives the load. A verdict pressed on a card
 * opens the review dialog, which sends it through `shown.decide`, so that it is checked against
 * the event as the card showed it. Blocked accounts are handled in a sheet of their own, opened
 * from their figure.
 */
import { ChevronRight, RefreshCw } from 'lucide-react';
import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Chips } from '../../../kit/fields/chips';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Figure, Figures } from '../../../kit/look/figure';
import { Box, Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { asInt, asRecords, asText, type RecordMap } from '../../../util/parse';
import { useAsShown } from '../../shared/decisions/use_as_shown';
import { BlockedUsersSheet } from './blocked_users_sheet';
import { ReviewDialog, type Verdict } from './review_dialog';
import { REVIEWS } from './reviews';
import { ViolationCard } from './violation_card';

/**
 * `ALL` is known only to this view: the load turns it into null before it asks the backend. The
 * other values are passed on unchanged.
 */
const FILTERS = [...REVIEWS, { value: 'ALL', label: 'সব' }];

/** What the rules of exams were broken by. Each event is waived or upheld, and blocked accounts are let in again. */
export function ViolationsView() {
  const page = usePage();
  const [status, setStatus] = useState('OPEN');
  const violations = useLoad(
    () => ReportsDeskApi.adminViolations(status === 'ALL' ? null : status),
    [status],
  );
  // Ties a verdict to the state in which the administrator saw the event. The hook gets the loaded
  // list, a way to look the events up again, and the facts by which an event is described.
  const shown = useAsShown({
    name: 'violation',
    of: violations,
    // A decided event leaves the list of open ones, so it is looked for among all.
    look: () => ReportsDeskApi.adminViolations(null),
    rows: (reply) => asRecords(reply.items),
    idOf: ({ id }) => id,
    // The review status and the note are among the facts, so a colleague's verdict in the meantime
    // changes them. A new field that matters to the decision belongs in this list as well.
    facts: ({ name, mobile, exam, action_label, review_status, admin_note }) =>
      [name, mobile, exam, action_label, review_status, admin_note].map(asText),
  });

  const review = async (event: RecordMap, verdict: Verdict) => {
    // The last argument recognises an event that already has the wanted verdict. `now` may be
    // missing, and the comparison is then false.
    const decide = (send: () => Promise<unknown>) =>
      shown.decide(event, send, (now) => now?.review_status === verdict);
    // Waits until the dialog has closed. It closes with whether the verdict was given, so the
    // message below appears only after one that went through.
    const done = await page.dialog(() => (
      <ReviewDialog event={event} verdict={verdict} decide={decide} />
    ));
    if (done) showSnack(verdict === 'WAIVED' ? 'মাফ করা হলো' : 'বহাল রাখা হলো');
  };

  return (
    <Page
      embedded
      fill
      head={
        <>
          <ResponsiveCenter maxWidth={760} padding={[8, 8, 4, 16]}>
            <Row gap={8}>
              <Box grow>
                <Chips
                  scroll
                  label="কোনগুলো দেখাবে"
                  choices={FILTERS}
                  value={status}
                  onChange={violations.choosing(status, setStatus)}
                />
              </Box>
              <IconButton icon={<RefreshCw size={20} />} label="রিফ্রেশ" onPress={violations.pull} />
            </Row>
          </ResponsiveCenter>
          <Renewing of={violations} />
        </>
      }
    >
      <Loaded of={violations}>
        {(reply) => {
          const events = asRecords(reply.items);
          // Comes with the reply for whichever filter is chosen. A missing number counts as 0,
          // which also keeps the figure out of the error colour.
          const blocked = asInt(reply.blocked_users) ?? 0;
          // The figures stand outside the check for an empty list, so the blocked accounts can be
          // reached even when the filter finds no event.
          return (
            <ResponsiveCenter maxWidth={760} padding={[8, 16, 16, 16]}>
              <Column gap={12}>
                <Figures>
                  <Figure label="অমীমাংসিত" value={asText(reply.open_count ?? 0)} />
                  <Figure
                    label="ব্লক করা আইডি"
                    value={String(blocked)}
                    icon={ChevronRight}
                    color={blocked > 0 ? 'error' : undefined}
                    onPress={() => page.sheet(() => <BlockedUsersSheet />, { maxHeight: 0.75 })}
                  />
                </Figures>
                {events.length > 0 ? (
                  <LongList>
                    {events.map((event) => (
                      <ViolationCard
                        key={event.id}
                        event={event}
                        word={shown.word(event)}
                        onReview={(verdict) => review(event, verdict)}
                      />
                    ))}
                  </LongList>
                ) : (
                  <Empty>এই ছাঁকনিতে কোনো নিয়ম-ভঙ্গ নেই।</Empty>
                )}
              </Column>
            </ResponsiveCenter>
          );
        }}
      </Loaded>
    </Page>
  );
}

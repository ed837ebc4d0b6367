/*
 * Shows the request log page by page, with a search, an admins-only switch and summary figures
 * above it. Two states are kept apart: `search` follows the typing, while `asked` is what the list
 * is loaded by. `begin` carries the first into the second and starts at page 1; turning pages
 * changes only the page number in `asked`. The summary is loaded separately, so the list doesn't
 * wait for it, and it is left out unless loaded.
 */
import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { asInt, asList, asMap } from '../../../util/parse';
import { Pager } from '../../shared/pager';
import { RowCard } from '../../shared/row_card';
import { ActivityRow } from './activity_row';
import { ActivitySearch } from './activity_search';
import { ActivitySummary } from './activity_summary';

/** Every request that the backend was sent: by whom, and what came of it. */
export function ActivityLogView() {
  const [search, setSearch] = useState('');
  // The search that was sent last: further pages belong to it, whatever the field says by then.
  const [asked, setAsked] = useState({ q: '', adminsOnly: false, page: 1 });
  const activities = useLoad(
    () => ReportsDeskApi.adminActivity(asked.adminsOnly, asked.page, asked.q),
    [asked],
  );
  // The figures don't depend on the search, so a new search leaves them alone and a refresh has to
  // reload them explicitly.
  const summary = useLoad(ReportsDeskApi.adminActivitySummary, []);
  const ask = activities.choosing(asked, setAsked);
  // Takes whatever stands in the field, even when the admins switch is what was pressed. From page
  // 5 with ' exam ' typed, switching it on asks for { q: 'exam', adminsOnly: true, page: 1 };
  // staying on page 5 could point past the end of a shorter result.
  const begin = (adminsOnly: boolean) => ask({ q: search.trim(), adminsOnly, page: 1 });

  return (
    <Page
      embedded
      fill
      head={
        <ActivitySearch
          search={search}
          onChange={setSearch}
          onSearch={() => begin(asked.adminsOnly)}
          adminsOnly={asked.adminsOnly}
          onAdminsOnly={begin}
          onRefresh={() => {
            void summary.reload();
            begin(asked.adminsOnly);
          }}
        />
      }
    >
      <ResponsiveCenter maxWidth={900} padding={[4, 16, 16, 16]} grow>
        {summary.state.is === 'loaded' && <ActivitySummary summary={summary.state.value} />}
        <Loaded of={activities}>
          {(reply) => {
            const rows = asList(reply.data).map(asMap);
            // A reply without a last page counts as a single page.
            const last = asInt(reply.last_page) ?? 1;
            if (rows.length === 0) return <Empty>কোনো সারি নেই।</Empty>;
            return (
              <>
                <RowCard>
                  {rows.map((row, at) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: the log is only read
                    <ActivityRow key={at} activity={row} />
                  ))}
                </RowCard>
                <Column padding={[8, 0, 0, 0]}>
                  <Pager
                    at={asked.page}
                    last={last}
                    onTurn={(page) => setAsked({ ...asked, page })}
                    back="আগের পাতা"
                    on="পরের পাতা"
                  >
                    {`পাতা ${asked.page} / ${last}`}
                  </Pager>
                </Column>
              </>
            );
          }}
        </Loaded>
      </ResponsiveCenter>
    </Page>
  );
}

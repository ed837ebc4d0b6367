/*
 * Lists the reports of the chosen status, and lets each be marked or its question be mended. The
 * filter decides what `useLoad` asks for; the reply gives the rows and also a count of new
 * reports, which is passed on to the alerts. The pill and the filter's number are read from those
 * alerts and not from the rows. Work begun on a card runs through the queue's host, so it doesn't
 * depend on the card staying there.
 */
import { useEffect, useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { useValue } from '../../../kit/look/use_value';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { asRecords, type RecordMap } from '../../../util/parse';
import { adminAlerts, countAlerts } from '../../alerts';
import { asCount } from '../../shared/figures';
import { openQuestionFix } from '../questions/question_fix';
import { useQueueHost } from '../queue_host';
import { QueuePage } from '../queue_page';
import { statusLabel } from '../report_labels';
import { ReportCard } from './report_card';

/** Problems that people have described: seen, settled, or mended in the question itself. */
export function UserReportsView() {
  const host = useQueueHost();
  // '' asks for reports of any status, as the first filter does.
  const [status, setStatus] = useState('');
  const reports = useLoad(() => ReportsDeskApi.adminReports(status), [status]);
  const { newReports } = useValue(adminAlerts);

  const { value } = reports;
  useEffect(() => {
    // A reply without `new_count` leaves the known number alone, while a count of 0 is passed on
    // and so clears it.
    if (value?.new_count !== undefined) countAlerts({ newReports: asCount(value.new_count) });
  }, [value]);

  // Asks the backend afresh, under the filter in force, instead of using the rows on the screen.
  // It gives one entry for each report, whatever that holds as its question.
  const listed = async () => {
    const { data } = await ReportsDeskApi.adminReports(status);
    return asRecords(data).map(({ question }) => question);
  };
  // This `status` is the one to be set; it hides the filter's `status` of the same name.
  const settle = ({ id }: RecordMap, status: string) =>
    host.page.attempt(() => ReportsDeskApi.adminSetReportStatus(id, status));

  return (
    <QueuePage
      of={reports}
      counted="টি রিপোর্ট"
      waiting={{ count: newReports, label: 'নতুন', color: 'red' }}
      filters={[
        { value: '', label: 'সব' },
        { value: 'NEW', label: newReports > 0 ? `নতুন (${newReports})` : 'নতুন' },
        { value: 'SEEN', label: statusLabel('SEEN') },
        { value: 'RESOLVED', label: statusLabel('RESOLVED') },
      ]}
      filter={status}
      setFilter={setStatus}
    >
      {({ data }) => {
        const rows = asRecords(data);
        if (rows.length === 0) return <Empty>কোনো রিপোর্ট নেই — ভালো খবর।</Empty>;
        return (
          <LongList>
            {rows.map((report) => (
              <ReportCard
                key={report.id}
                report={report}
                onStatus={(status) => settle(report, status)}
                onFix={(question) => openQuestionFix(host, question, listed)}
              />
            ))}
          </LongList>
        );
      }}
    </QueuePage>
  );
}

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
import { QueuePage } from '../queue_page';
import { statusLabel } from '../report_labels';
import { useView } from '../view';
import { ReportCard } from './report_card';

/** Problems that people have described: seen, settled, or mended in the question itself. */
export function UserReportsView() {
  const view = useView();
  // Each is asked for once, so the same again is a new one.
  const [asked, setAsked] = useState({ status: '' });
  const reports = useLoad(() => ReportsDeskApi.adminReports(asked.status), [asked]);
  const { newReports } = useValue(adminAlerts);

  const { state } = reports;
  const heard = state.is === 'loaded' ? state.value.new_count : undefined;
  useEffect(() => {
    if (state.is === 'loaded' && heard !== undefined) countAlerts({ newReports: asCount(heard) });
  }, [state, heard]);

  const setStatus = async ({ id }: RecordMap, status: string) => {
    const done = await view.page.attempt(() => ReportsDeskApi.adminSetReportStatus(id, status));
    if (done) await reports.renew();
  };

  return (
    <QueuePage
      of={reports}
      fresh
      counted="টি রিপোর্ট"
      waiting={{ count: newReports, label: 'নতুন', color: 'red' }}
      filters={[
        { value: '', label: 'সব' },
        { value: 'NEW', label: newReports > 0 ? `নতুন (${newReports})` : 'নতুন' },
        { value: 'SEEN', label: statusLabel('SEEN') },
        { value: 'RESOLVED', label: statusLabel('RESOLVED') },
      ]}
      filter={asked.status}
      onFilter={(status) => setAsked({ status })}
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
                onStatus={(status) => setStatus(report, status)}
                onFix={(question) =>
                  void openQuestionFix(view, question, () => void reports.renew())
                }
              />
            ))}
          </LongList>
        );
      }}
    </QueuePage>
  );
}

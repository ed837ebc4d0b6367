import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { Card, Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { momentWithAge } from '../../../util/dates';
import { bn } from '../../../util/digits';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { ReportHead } from '../report_head';
import { statusOf } from '../report_labels';
import { ReporterLine } from '../reporter_line';
import { StatusButtons } from '../status_buttons';

/** What was said against one question: complaints, and votes without a word. */
export interface Complaints {
  reports: readonly RecordMap[];
  dislikes: readonly JsonMap[];
}

/** All complaints about a question, to be settled one by one. */
export function ComplaintsSheet({ questionId, of }: { questionId: number; of: Complaints }) {
  const page = usePage();
  const [reports, setReports] = useState(of.reports);
  const setStatus = async (id: number, status: string) => {
    if (await page.attempt(() => ReportsDeskApi.adminSetReportStatus(id, status))) {
      setReports((all) => all.map((report) => (report.id === id ? { ...report, status } : report)));
    }
  };
  return (
    <Column gap={12} padding={[4, 16, 24, 16]}>
      <Text heading={2}>{`প্রশ্ন #${questionId} — নালিশের খাতা`}</Text>
      {reports.length === 0 && <Empty small>লেখা কোনো নালিশ নেই — শুধু 👎 ভোট পড়েছে।</Empty>}
      <LongList>
        {reports.map((report) => (
          <Complaint
            key={report.id}
            report={report}
            onStatus={(status) => setStatus(report.id, status)}
          />
        ))}
      </LongList>
      {of.dislikes.length > 0 && (
        <>
          <Divider />
          <Text weight={700}>{`👎 দিয়েছেন ${bn(of.dislikes.length)} জন`}</Text>
          <LongList>
            {of.dislikes.map((vote, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: they come without ids
              <Dislike key={at} vote={vote} />
            ))}
          </LongList>
        </>
      )}
    </Column>
  );
}

function Complaint(props: { report: RecordMap; onStatus: (status: string) => Promise<void> }) {
  const { report, onStatus } = props;
  const exam = asText(report.exam_title);
  return (
    <Card gap={8} padding={12} data-key={`complaint-${report.id}`}>
      <ReportHead report={report} />
      <Text selectable>{asText(report.message)}</Text>
      <Row gap={8} justify="between">
        <Text note grow>
          {exam && `📝 ${exam}`}
        </Text>
        <StatusButtons status={statusOf(report)} onStatus={onStatus} />
      </Row>
    </Card>
  );
}

function Dislike({ vote }: { vote: JsonMap }) {
  const facts = [momentWithAge(vote.created_at), asText(vote.exam_title)].filter(Boolean);
  return (
    <Column>
      <ReporterLine name={vote.who} mobile={vote.mobile} />
      {facts.length > 0 && <Text note>{facts.join(' · ')}</Text>}
    </Column>
  );
}

/*
 * Shows what has been said against one question: the written complaints, each with buttons for its
 * status, and below them the people who only voted it down. Both lists come from one reply,
 * fetched through the `load` that the opener passes in. A change of status goes from the buttons
 * through `settle` to the backend.
 */
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { Card, Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { momentWithAge } from '../../../util/dates';
import { bn } from '../../../util/digits';
import {
  asList,
  asMap,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { ReportHead } from '../report_head';
import { statusOf } from '../report_labels';
import { ReporterLine } from '../reporter_line';
import { StatusButtons } from '../status_buttons';

/** All complaints about a question, to be settled one by one. */
export function ComplaintsSheet(props: { questionId: number; load: () => Promise<JsonMap> }) {
  const page = usePage();
  // `load` may be called more than once, so it must be able to fetch a new reply each time it is
  // needed. The list of dependencies is empty because a sheet stays with one question for as long
  // as it is open.
  const complaints = useLoad(props.load, []);
  // Sends the new status only; the row in hand is not altered, so what it shows still comes from
  // the loaded reply.
  const settle = ({ id }: RecordMap, status: string) =>
    page.attempt(() => ReportsDeskApi.adminSetReportStatus(id, status));
  return (
    <Column gap={12} padding={[4, 16, 24, 16]}>
      <Text heading={2}>{`প্রশ্ন #${props.questionId} — নালিশের খাতা`}</Text>
      <Loaded of={complaints}>
        {({ data, dislikes }) => {
          // Complaints are read as records because settling one needs its id. Votes have no ids
          // and are only displayed, so plain maps are enough.
          const [reports, votes] = [asRecords(data), asList(dislikes).map(asMap)];
          return (
            <Column gap={12}>
              {reports.length === 0 && <Empty small>লেখা কোনো নালিশ নেই — শুধু 👎 ভোট পড়েছে।</Empty>}
              <LongList>
                {reports.map((report) => (
                  <Complaint
                    key={report.id}
                    report={report}
                    onStatus={(status) => settle(report, status)}
                  />
                ))}
              </LongList>
              {votes.length > 0 && <Dislikes votes={votes} />}
            </Column>
          );
        }}
      </Loaded>
    </Column>
  );
}

/**
 * Rendered only when there is at least one vote, so the divider and the heading never stand above
 * an empty list.
 */
const Dislikes = ({ votes }: { votes: readonly JsonMap[] }) => (
  <>
    <Divider />
    <Text weight={700}>{`👎 দিয়েছেন ${bn(votes.length)} জন`}</Text>
    <LongList>
      {votes.map((vote, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they come without ids
        <Dislike key={at} vote={vote} />
      ))}
    </LongList>
  </>
);

function Complaint(props: { report: RecordMap; onStatus: (status: string) => Promise<unknown> }) {
  const { report, onStatus } = props;
  // Empty when the complaint names no exam. The text element stays in the row even then, just
  // without the 📝 line.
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
  // Either fact may be empty and is then dropped, so the dot appears only between two present
  // facts, and with none the line is left out.
  const facts = [momentWithAge(vote.created_at), asText(vote.exam_title)].filter(Boolean);
  return (
    <Column>
      <ReporterLine name={vote.who} mobile={vote.mobile} />
      {facts.length > 0 && <Text note>{facts.join(' · ')}</Text>}
    </Column>
  );
}

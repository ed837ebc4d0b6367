/*
 * Sums up the feedback on one question: tags with the votes and complaints, the exams it belongs
 * to, the question itself and an excerpt of the latest complaints. The card only displays the
 * record; editing and the full list of complaints are left to the two callbacks. Which parts and
 * buttons appear depends on the counts and on whether the question still exists.
 */
import { Pencil, StickyNote } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { momentWithAge } from '../../../util/dates';
import { bn } from '../../../util/digits';
import {
  asFlag,
  asInt,
  asList,
  asMap,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { MarkedQuestion } from '../marked_question';
import { When } from '../report_head';
import { ReporterLine } from '../reporter_line';

interface Props {
  question: RecordMap;
  onFix: () => Promise<unknown>;
  onReports: () => Promise<void>;
}

/** One question with the votes on it, the latest complaints, and the ways to all of them and to its repair. */
export function FeedbackCard({ question, onFix, onReports }: Props) {
  // A missing number counts as 0, and a count of 0 gets no tag.
  const count = (name: string) => asInt(question[name]) ?? 0;
  const [reports, down, up] = [count('reports'), count('down'), count('up')];
  // Holds only some of the complaints, while `reports` is the full number. With 7 complaints and 3
  // of them here, the line below says that there are 4 more. If this list is empty that line is
  // left out, and the button alone tells the number.
  const recent = asList(question.recent_reports).map(asMap);
  // For a deleted question a notice replaces the text and the edit button is left out, but its
  // complaints can still be opened.
  const exists = asFlag(question.exists);
  const last = momentWithAge(question.last_report_at);
  // The time of the last complaint comes first, if there is one, then one entry for each exam. A
  // question with a last complaint and two exams gives three entries.
  const facts = [
    ...(last ? [`🕒 শেষ নালিশ ${last}`] : []),
    ...asList(question.exams).map((exam) => `📝 ${asText(asMap(exam).title)}`),
  ];
  return (
    <Card gap={10} padding={14} data-key={`feedback-${question.id}`}>
      <Column gap={4}>
        <Row gap={6}>
          <Row gap={6} wrap grow>
            {reports > 0 && <Tag color="red">{`${reports} নালিশ`}</Tag>}
            {down > 0 && <Tag color="orange">{`👎 ${down}`}</Tag>}
            {up > 0 && <Tag color="teal">{`👍 ${up}`}</Tag>}
          </Row>
          <Text note whole>{`#${question.id}`}</Text>
        </Row>
        {facts.length > 0 && (
          <Row gap={[2, 12]} wrap>
            {facts.map((fact, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two exams may have the same name
              <Text key={at} note>
                {fact}
              </Text>
            ))}
          </Row>
        )}
      </Column>
      {exists ? (
        <MarkedQuestion question={question} />
      ) : (
        <Text color="muted">প্রশ্নটি আর নেই (মুছে ফেলা হয়েছে)।</Text>
      )}
      {recent.map((report, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they come without ids
        <RecentReport key={at} report={report} />
      ))}
      {recent.length > 0 && reports > recent.length && (
        <Text note>{`আরও ${bn(reports - recent.length)} টি নালিশ আছে`}</Text>
      )}
      <Row gap={8} wrap justify="end">
        {exists && (
          <Button kind="outlined" small fit icon={<Pencil size={16} />} onPress={onFix}>
            প্রশ্ন সংশোধন
          </Button>
        )}
        {reports > 0 && (
          <Button kind="text" small fit icon={<StickyNote size={16} />} onPress={onReports}>
            {`${bn(reports)} টি নালিশ · কে দিয়েছে`}
          </Button>
        )}
      </Row>
    </Card>
  );
}

/**
 * An excerpt for reading only: it has no status buttons, as these reports come without the id that
 * settling needs.
 */
const RecentReport = ({ report }: { report: JsonMap }) => (
  <Box background="wrong-wash" radius={10} padding={[8, 12]}>
    <Column gap={2}>
      <ReporterLine name={report.who} mobile={report.mobile} />
      <When at={report.created_at} />
      <Text selectable>{asText(report.message)}</Text>
    </Column>
  </Box>
);

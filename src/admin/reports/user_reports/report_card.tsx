/*
 * Draws one report as a card: its head, what was written, the question it concerns, where it
 * happened, and the buttons that act on it. The card keeps no state and sends nothing itself: a
 * new status and a question to mend go up through `onStatus` and `onFix`, whose promises are
 * returned to the buttons. A blank subject, a missing question or an empty list of facts is left
 * out.
 */
import { Pencil } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Box, Card, Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { RichBody } from '../../../question_text/rich_text';
import { asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { MarkedQuestion } from '../marked_question';
import { ReportHead } from '../report_head';
import { statusOf } from '../report_labels';
import { StatusButtons } from '../status_buttons';

interface Props {
  report: RecordMap;
  /**
   * Gets the status to change to, which `StatusButtons` picks: SEEN, RESOLVED, or NEW to open a
   * settled report again.
   */
  onStatus: (status: string) => Promise<unknown>;
  onFix: (question: RecordMap) => Promise<unknown>;
}

/** What somebody wrote about a problem, and what is done about it. */
export function ReportCard({ report, onStatus, onFix }: Props) {
  const subject = asText(report.subject).trim();
  // `asRecords` takes a list, so the single question is wrapped in one. Where no record comes out,
  // `question` is undefined, and both its box and the button for mending it stay away.
  const [question] = asRecords([report.question]);
  // Each kind of fact begins with its own mark, so the text can serve as the React key below.
  const facts = factsOf(report);
  return (
    <Card gap={10} padding={14} data-key={`report-${report.id}`}>
      <ReportHead report={report} />
      <Column gap={2}>
        {subject && <Text weight={700}>{subject}</Text>}
        <Text selectable>{asText(report.message)}</Text>
      </Column>
      {question && <AskedQuestion question={question} />}
      {facts.length > 0 && (
        <Row gap={[2, 12]} wrap>
          {facts.map((fact) => (
            <Text key={fact} note>
              {fact}
            </Text>
          ))}
        </Row>
      )}
      <Row gap={8} wrap justify="end">
        {question && (
          <Button
            kind="outlined"
            small
            fit
            icon={<Pencil size={16} />}
            onPress={() => onFix(question)}
          >
            প্রশ্ন সংশোধন
          </Button>
        )}
        <StatusButtons status={statusOf(report)} withSeen onStatus={onStatus} />
      </Row>
    </Card>
  );
}

function AskedQuestion({ question }: { question: RecordMap }) {
  // An explanation of only spaces becomes '', which drops the divider along with the text.
  const explanation = asText(question.explanation).trim();
  return (
    <Box background="gold-wash" border="gold-line" radius={10} padding={[10, 12]}>
      <Column gap={8}>
        <Text size={13} weight={700} color="deep-gold">{`প্রশ্ন #${question.id}`}</Text>
        <MarkedQuestion question={question} />
        {explanation && (
          <>
            <Divider />
            <RichBody text={`**ব্যাখ্যা:** ${explanation}`} size={13.5} height={1.65} />
          </>
        )}
      </Column>
    </Box>
  );
}

/** Where somebody was when it happened. */
function factsOf(report: JsonMap): string[] {
  const { screen, platform, app_version } = asMap(report.context);
  const [title, examId] = [asText(report.exam_title), asText(report.exam_event_id)];
  // Whatever is missing turns into '' and is filtered out. The exam's title wins over its id:
  // without a title, id 12 gives '📝 পরীক্ষা #12', and without both there is no exam fact.
  return [
    title ? `📝 ${title}` : examId && `📝 পরীক্ষা #${examId}`,
    asText(screen) && `📍 ${asText(screen)}`,
    asText(platform) && `📱 ${asText(platform)}`,
    asText(app_version) && `v${asText(app_version)}`,
  ].filter((fact) => fact !== '');
}

/*
 * Draws a card of handed-in papers, in the order the attempts arrive; nothing is sorted here.
 * LatestPapers keeps one piece of state, whether the list is folded, and gives each visible record
 * to Paper, which turns its loosely typed fields into a pill, a title and a line of marks. The
 * heading counts all attempts, folded or not. The history is pushed through the page context, an
 * exam's result through rootNavigator.
 */
import { ChevronDown, ChevronRight, ChevronUp, FileCheck, List } from 'lucide-react';
import { Fragment, useState } from 'react';
import { Button, Pressable } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Box, Card, Column, Divider, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamResultScreen, HistoryScreen } from '../pages';
import { bn } from '../util/digits';
import { asInt, asText, type JsonMap } from '../util/parse';
import { numberOf, pct } from '../util/percent';
import { count, num, percentColor } from './figures';

/** How many papers are in sight at first. */
const FIRST = 8;

/** What was handed in last, and the way to all of it. */
export function LatestPapers({ attempts }: { attempts: readonly JsonMap[] }) {
  const page = usePage();
  // Folded, the slice ends at FIRST; unfolded, its end is undefined, which gives the whole list.
  // With 11 papers the button offers 3 more, and with 8 or fewer there is no button.
  const [all, setAll] = useState(false);
  return (
    <Card gap={4} padding={[14, 14, 4, 14]} data-key="progress-attempts">
      <Row gap={8}>
        <Icon of={FileCheck} size={20} color="primary" />
        <Text heading={2} grow>
          {`সর্বশেষ খাতা (${bn(attempts.length)})`}
        </Text>
      </Row>
      {attempts.length === 0 && <Text note>এখনো কোনো খাতা জমা দেননি</Text>}
      {attempts.slice(0, all ? undefined : FIRST).map((attempt, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a paper is known by its place
        <Fragment key={at}>
          {at > 0 && <Divider />}
          <Paper attempt={attempt} />
        </Fragment>
      ))}
      <Column align="center">
        {attempts.length > FIRST && (
          <Button
            kind="text"
            fit
            color="primary"
            icon={all ? <ChevronUp size={18} /> : <ChevronDown size={18} />}
            onPress={() => setAll(!all)}
            data-key="progress-attempts-more"
          >
            {all ? 'কম দেখুন' : `আরও দেখুন (${bn(attempts.length - FIRST)}টি)`}
          </Button>
        )}
        <Button
          kind="text"
          fit
          color="primary"
          icon={<List size={18} />}
          onPress={() => void page.push(<HistoryScreen />)}
          data-key="progress-history"
        >
          সব ফলাফল ও খাতা
        </Button>
      </Column>
    </Card>
  );
}

/** One paper. That of an exam opens its result. */
function Paper({ attempt }: { attempt: JsonMap }) {
  // Null for any other type of paper, and for an exam without a usable id. This one value decides
  // both the arrow in the row and whether the row can be pressed, so the two agree.
  const exam = attempt.type === 'EXAM' ? numberOf(attempt.exam_event_id) : null;
  const percent = numberOf(attempt.percent);
  // A rank that can't be read counts as 0, and a fraction is cut off: 3.7 is shown as 3, while 0.9
  // becomes 0 and is left out of the marks.
  const rank = Math.trunc(numberOf(attempt.rank) ?? 0);
  const submitted = asText(attempt.submitted_label);
  // The rank is spread in from an array of one or none, so a paper without a rank leaves no stray
  // dot when the parts are joined.
  const marks = [
    `${num(attempt.score)}/${num(attempt.total_marks)}`,
    `সঠিক ${count(attempt.correct)}`,
    `ভুল ${count(attempt.wrong)}`,
    ...(rank >= 1 ? [`মেধাক্রম ${bn(rank)}`] : []),
  ];
  const row = (
    <Row gap={8} padding={[10, 0]}>
      <Box width={58}>
        <Pill color={percentColor(percent)} size={13.5}>
          {pct(percent)}
        </Pill>
      </Box>
      <Column grow gap={1}>
        <Text weight={600} lines={2} height={1.45}>
          {asText(attempt.title)}
        </Text>
        <Text size={13.5} height={1.5} lines={2}>
          {marks.join(' · ')}
        </Text>
        {submitted && (
          <Text note lines={1}>
            {submitted}
          </Text>
        )}
      </Column>
      {exam !== null && <Icon of={ChevronRight} size={20} color="muted" />}
    </Row>
  );
  // The bare row is returned here, so a paper that has no result to open doesn't pose as a button.
  if (exam === null) return row;
  const open = () => void rootNavigator.push(<ExamResultScreen examEventId={asInt(exam)!} />);
  return <Pressable onPress={open}>{row}</Pressable>;
}

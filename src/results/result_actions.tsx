/*
 * Turns the flags of an exam event into the buttons that lead on from its result, deciding which
 * are shown, locked or reworded. The answer script, leaderboard, topic analysis and solutions are
 * pushed over the result, so going back returns to it. A new attempt goes through retake instead,
 * because there the result has to give up its place. Nothing is held in state: each render reads
 * the event again.
 */
import { ChartNoAxesColumn, FileCheck, Lightbulb, Lock, RotateCcw, Trophy } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Box, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { AnswerScriptScreen, LeaderboardScreen, SolutionsScreen } from '../pages';
import { bn } from '../util/digits';
import { asFlag, asInt, asText, type JsonMap } from '../util/parse';
import { retake } from './retake';
import { Tinted } from './tinted';
import { TopicAnalysisScreen } from './topic_analysis_screen';

/** The ways on from a result. */
export function ResultActions(props: { examEventId: number; event: JsonMap; topics: JsonMap[] }) {
  const { examEventId, event, topics } = props;
  const page = usePage();
  // Only a literal false locks the two buttons and shows the notice. An event without this field
  // leaves both open, which asFlag with a negation could not express.
  const answersWait = event.answers_ready === false;
  const title = asText(event.title);
  // The exam's own title has to stay inside this one: the head of SolutionsScreen looks for it
  // there and then leaves out its own heading.
  const solved = `${title} — সমাধান`;
  const isArchived = asFlag(event.is_archived);
  return (
    <Column gap={10}>
      {answersWait && <AnswersWait until={asText(event.answers_wait_label)} />}
      <Row gap={10}>
        <Box grow>
          <Button
            icon={<FileCheck size={18} />}
            disabled={answersWait}
            onPress={() => void page.push(<AnswerScriptScreen examEventId={examEventId} />)}
          >
            উত্তরপত্র
          </Button>
        </Box>
        <Box grow>
          <Button
            kind="outlined"
            icon={<Trophy size={18} />}
            disabled={answersWait}
            onPress={() =>
              void page.push(<LeaderboardScreen examEventId={examEventId} title={title} />)
            }
          >
            মেধাতালিকা
          </Button>
        </Box>
      </Row>
      <Button
        kind="outlined"
        icon={<ChartNoAxesColumn size={18} />}
        onPress={() => void page.push(<TopicAnalysisScreen topics={topics} />)}
      >
        টপিকভিত্তিক বিস্তারিত বিশ্লেষণ
      </Button>
      {asFlag(event.solutions_ready) && (
        <Button
          kind="outlined"
          color="deep-gold"
          icon={<Lightbulb size={18} />}
          onPress={() =>
            void page.push(<SolutionsScreen examEventId={examEventId} title={solved} />)
          }
        >
          ব্যাখ্যাসহ উত্তর দেখুন
        </Button>
      )}
      {asFlag(event.can_retake) && (
        <Button
          kind="brand"
          icon={<RotateCcw size={18} />}
          onPress={() => retake(page, examEventId)}
        >
          {isArchived ? 'আবার অনুশীলন করুন' : `আবার পরীক্ষা দিন${triesLeft(event.attempts_left)}`}
        </Button>
      )}
      {asFlag(event.can_retake) && isArchived && (
        <Text note align="center">
          অনুশীলন খাতা মেরিট/র‍্যাঙ্কিং-এ যোগ হবে না।
        </Text>
      )}
    </Column>
  );
}

/**
 * The leading space belongs to the returned text, so the label needs no gap of its own: 2 gives "
 * (আর ২ বার)", while 0, a negative or an unreadable number gives nothing. Archived exams use a
 * label without a count.
 */
function triesLeft(value: unknown): string {
  const left = asInt(value) ?? 0;
  return left > 0 ? ` (আর ${bn(left)} বার)` : '';
}

/**
 * An empty label adds neither words nor a second space, since the space before it is part of the
 * conditional piece.
 */
const AnswersWait = ({ until }: { until: string }) => (
  <Tinted
    tone="amber"
    icon={<Lock size={18} />}
    headline={`পরীক্ষা এখনো চলছে — উত্তরপত্র ও মেধাতালিকা${until && ` ${until}`} এর পর দেখা যাবে।`}
  />
);

/*
 * Shows the votes for and against a question and a button to report it. A vote is counted on the
 * screen at once, then replaced by the figures of the backend, or taken back if the request fails.
 * All three buttons rest while a vote is on its way, so two votes from this bar do not overlap.
 */
import { Flag, ThumbsDown, ThumbsUp } from 'lucide-react';
import { type ComponentProps, useState } from 'react';
import { ExamApi } from '../../api/exam_calls';
import { Row } from '../../kit/look/layout';
import { usePage } from '../../kit/page/page_context';
import { asInt, type JsonMap } from '../../util/parse';
import { ReportSheet } from '../../widgets/help/report_sheet';
import { QuestionButton } from './question_button';

interface Props {
  questionId: number;
  examEventId: number;
  /** As they were when the page loaded. */
  votes: JsonMap;
  /** Goes with a report. */
  screen: string;
}

/** What students think of a question, and the way to report a faulty one. */
export function QuestionFeedbackBar({ questionId, examEventId, votes, screen }: Props) {
  const page = usePage();
  // Read once, at mount; later figures come from this bar's own votes, not from a changed prop.
  const [now, setNow] = useState(() => readVotes(votes, { up: 0, down: 0, mine: 0 }));
  const [busy, setBusy] = useState(false);

  const vote = async (pressed: 1 | -1) => {
    // Pressing the vote that is already given takes it back: with `mine` at 1, another press on up
    // sends 0.
    const mine = pressed === now.mine ? 0 : pressed;
    const expected = withMine(now, mine);
    setNow(expected);
    setBusy(true);
    const counted = await page.attempt(async () => {
      // Figures that the reply leaves out keep their expected values.
      setNow(readVotes(await ExamApi.rateQuestion(questionId, mine, examEventId), expected));
    });
    // `now` is still the value from the render in which the press came, so this restores the
    // figures from before the vote.
    if (!counted) setNow(now);
    setBusy(false);
  };
  const report = () =>
    ReportSheet.open(page, screen, {
      category: 'QUESTION',
      questionId,
      examEventId,
      presetSubject: `প্রশ্ন #${questionId}`,
    });

  return (
    <Row gap={8}>
      <VoteButton
        icon={<ThumbsUp size={15} />}
        word="ভালো"
        votes={now.up}
        tone="teal"
        on={now.mine === 1}
        disabled={busy}
        onPress={() => vote(1)}
      />
      <VoteButton
        icon={<ThumbsDown size={15} />}
        word="খারাপ"
        votes={now.down}
        tone="error"
        on={now.mine === -1}
        disabled={busy}
        onPress={() => vote(-1)}
      />
      <Row grow justify="end">
        <QuestionButton icon={<Flag size={15} />} disabled={busy} onPress={report}>
          রিপোর্ট
        </QuestionButton>
      </Row>
    </Row>
  );
}

type VoteButtonProps = Omit<ComponentProps<typeof QuestionButton>, 'children' | 'label'> & {
  word: string;
  votes: number;
};

/**
 * With votes the button shows only the figure, so the word moves into the label, as in 'ভালো 3'.
 * At 0 the word itself is shown and needs no label.
 */
const VoteButton = ({ word, votes, ...button }: VoteButtonProps) => (
  <QuestionButton {...button} label={votes > 0 ? `${word} ${votes}` : undefined}>
    {votes > 0 ? votes : word}
  </QuestionButton>
);

interface Votes {
  up: number;
  down: number;
  /** This person's own: 1 up, -1 down, 0 none. */
  mine: number;
}

/**
 * Only a missing figure falls back; a 0 in the reply counts as 0.
 */
const readVotes = (reply: JsonMap, otherwise: Votes): Votes => ({
  up: asInt(reply.up) ?? otherwise.up,
  down: asInt(reply.down) ?? otherwise.down,
  mine: asInt(reply.my_vote) ?? otherwise.mine,
});

/**
 * Takes the old vote out and puts the new one in. From 4 up and 1 down with an own vote up,
 * pressing down gives 4 - 1 = 3 up and 1 + 1 = 2 down.
 */
const withMine = ({ up, down, mine: before }: Votes, mine: number): Votes => ({
  up: up + Number(mine === 1) - Number(before === 1),
  down: down + Number(mine === -1) - Number(before === -1),
  mine,
});

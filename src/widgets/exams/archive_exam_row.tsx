/*
 * Draws the card of an exam that is over: its title and size line, then the student's own result,
 * then text buttons that hand each press to the caller's callbacks. `unlocked` only decides
 * whether the lock icon shows; the buttons stay pressable either way. `wasTaken` decides both
 * whether the result button appears and which words stand where there are no marks.
 */
import { Lock, Trophy } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { examMarksLabel } from '../../util/exam_marks';
import { asFlag, asText, type JsonMap } from '../../util/parse';
import { examLine } from './exam_row';

interface Props {
  exam: JsonMap;
  unlocked: boolean;
  onQuestions: () => unknown;
  onTake: () => unknown;
  onResult: () => unknown;
  /** Opens the exam's merit list. */
  onRanking?: () => unknown;
}

/** An exam that is over, with how the student did and what can still be done with it. */
export function ArchiveExamRow({
  exam,
  unlocked,
  onQuestions,
  onTake,
  onResult,
  onRanking,
}: Props) {
  // Both flags are needed, so a closed exam that isn't only written can still be taken.
  // `can_practice` hides that button only when it is exactly false; a missing field leaves it in
  // place.
  const hasClosed = asFlag(exam.written_only) && asFlag(exam.written_closed);
  return (
    <Card padding={[12, 14, 2, 14]} gap={4}>
      <Row gap={8} align="start">
        <Text grow heading={3} level={2}>
          {asText(exam.title)}
        </Text>
        {!unlocked && <Icon of={Lock} size={18} color="muted" />}
      </Row>
      <Text note>{examLine(exam)}</Text>
      <Row gap={8}>
        <Column grow>
          <OwnResult exam={exam} />
        </Column>
        {onRanking && (
          <Box margin={[-10, -12, -10, 0]}>
            <Button kind="text" fit icon={<Trophy size={16} />} onPress={onRanking}>
              মেধাতালিকা
            </Button>
          </Box>
        )}
      </Row>
      <Row wrap margin={[0, -12]}>
        <Button kind="text" onPress={onQuestions}>
          প্রশ্ন দেখুন
        </Button>
        {exam.can_practice !== false && !hasClosed && (
          <Button kind="text" onPress={onTake}>
            পরীক্ষা দিন
          </Button>
        )}
        {wasTaken(exam) && (
          <Button kind="text" onPress={onResult}>
            ফলাফল দেখুন
          </Button>
        )}
      </Row>
    </Card>
  );
}

/**
 * A score is proof enough without the flag. The loose `!= null` rules out null and undefined but
 * lets a score of 0 count as taken.
 */
export const wasTaken = (exam: JsonMap): boolean =>
  asFlag(exam.my_attempted) || exam.my_score != null;

function OwnResult({ exam }: { exam: JsonMap }) {
  if (exam.my_score != null) {
    return (
      <Text size={13.5} weight={600} color="teal">
        {`আপনার নম্বর ${bn(exam.my_score)} / ${examMarksLabel(exam, bn)}`}
      </Text>
    );
  }
  // There is no score at this point, so `wasTaken` comes down to `my_attempted` here.
  return wasTaken(exam) ? <ResultNote exam={exam} /> : <Text note>আপনি এই পরীক্ষা দেননি</Text>;
}

/** Of a paper without marks yet: when they come, where that is known. */
export function ResultNote({ exam }: { exam: JsonMap }) {
  const note = asText(exam.result_note);
  if (!note) return <Text note>খাতা জমা দিয়েছেন</Text>;
  return (
    <Text size={13.5} weight={600} color="deep-orange">
      {note}
    </Text>
  );
}

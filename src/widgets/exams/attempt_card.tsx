/*
 * Lays out one past attempt: an icon, then title, kind and day, then the marks at the end of the
 * row. `looksOf` picks one entry of `LOOKS`, which gives both the icon square and the colour of
 * the hint. The result note stands in only while there is no score, so the two never show
 * together.
 */
import './attempt_card.css';
import { Dumbbell, NotebookPen, Timer } from 'lucide-react';
import { IconSquare } from '../../kit/look/icon_square';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { shortDay } from '../../util/dates';
import { asInt, asText, type JsonMap } from '../../util/parse';
import { isWritten, kindOf, marksOf } from './attempt';

const LOOKS = {
  written: { icon: NotebookPen, color: 'script' },
  exam: { icon: Timer, color: 'model-test' },
  practice: { icon: Dumbbell, color: 'practice' },
} as const;

/**
 * This is stricter than `kindOf`, as `isWritten` also wants a whole number in `exam_event_id`.
 * Without one, an attempt with kind 'WRITTEN' and type 'EXAM' is still named a written exam but
 * gets the look of 'exam'.
 */
function looksOf(attempt: JsonMap): keyof typeof LOOKS {
  if (isWritten(attempt)) return 'written';
  return attempt.type === 'EXAM' ? 'exam' : 'practice';
}

interface Props {
  /** An entry of the person's past attempts. */
  attempt: JsonMap;
  /** How figures are written on this page. */
  digits?: (value: unknown) => string;
  /** What a tap on it leads to. */
  hint?: string;
}

/** One past attempt with what came of it. */
export function AttemptCard({ attempt, digits = asText, hint }: Props) {
  // These are compared with null below rather than tested for truth, so a score of 0 still shows
  // its marks.
  const { score, rank, percentile, result_note } = attempt;
  // Null where it can't be read, and then the badge is left out; it also needs a score beside it.
  // 59 counts as low and 60 doesn't. The `|| undefined` makes React drop `data-low`, where a plain
  // false would be written out as an attribute.
  const accuracy = asInt(attempt.accuracy);
  const day = shortDay(attempt.submitted_at);
  return (
    <Card padding={[10, 12]}>
      <Row gap={12}>
        <IconSquare {...LOOKS[looksOf(attempt)]} />
        <Column grow gap={2}>
          <Text weight={600} lines={2} height={1.45}>
            {asText(attempt.title)}
          </Text>
          <Text note>{day ? `${kindOf(attempt)} • ${digits(day)}` : kindOf(attempt)}</Text>
          {rank != null && (
            <Text note>
              {`র‍্যাঙ্ক ${digits(rank)}`}
              {percentile != null && ` • পারসেন্টাইল ${digits(percentile)}`}
            </Text>
          )}
          {score == null && result_note != null && (
            <Text size={13.5} weight={600} color="deep-orange">
              {asText(result_note)}
            </Text>
          )}
          {hint && (
            <Text size={13.5} weight={600} color={LOOKS[looksOf(attempt)].color}>
              {hint}
            </Text>
          )}
        </Column>
        {score != null && (
          <Column align="end">
            <Text weight={700}>
              {`${digits(marksOf(score))}/${digits(marksOf(attempt.total_marks))}`}
            </Text>
            {accuracy !== null && (
              <span className="attempt-accuracy" data-low={accuracy < 60 || undefined}>
                {`সঠিকতা ${digits(accuracy)}%`}
              </span>
            )}
          </Column>
        )}
      </Row>
    </Card>
  );
}

/*
 * Turns the loose map of one exam into a card: its date line, figures, a line of rules and, where
 * there is one, the syllabus. The state picks the wording of the date and the countdown, and adds
 * the practice note for an archived exam. Nothing is loaded or kept here, so the card changes only
 * with the map it is given.
 */
import { CalendarClock } from 'lucide-react';
import { Icon } from '../kit/look/icon';
import { Card, Column, Divider, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { ExamFigures } from '../widgets/exams/exam_figures';
import { SyllabusPartChips } from '../widgets/syllabus/syllabus_part_chips';

/** When the exam is, how large, and by which rules. */
export function ExamFacts({ exam }: { exam: JsonMap }) {
  const { state } = exam;
  // An empty text is falsy and leaves the line out. With UPCOMING the words before it speak of the
  // start, with other states of the time left.
  const countdown = asText(exam.countdown);
  const parts = asList(exam.syllabus_parts).map(asMap);
  // Trimmed first, so that a syllabus of mere spaces draws neither divider nor heading.
  const syllabus = asText(exam.syllabus).trim();
  return (
    <Card gap={12}>
      <Row gap={10} align="start">
        <Icon of={CalendarClock} size={20} color="primary" />
        <Column grow>
          <Text weight={600}>
            {state === 'DRAFT' ? 'তারিখ এখনো ঠিক হয়নি' : asText(exam.starts_label)}
          </Text>
          {countdown && (
            <Text size={13} color="deep-gold">
              {`${state === 'UPCOMING' ? 'শুরু হতে' : 'বাকি'} ${countdown}`}
            </Text>
          )}
        </Column>
      </Row>
      <ExamFigures exam={exam} digits={asText} />
      <Text note>{rulesOf(exam)}</Text>
      {state === 'ARCHIVED' && (
        <Text size={13} color="deep-gold">
          ⏱️ সময় শেষ — অনুশীলন হিসেবে দেওয়া যাবে (ফল পাবেন)।
        </Text>
      )}
      {parts.length > 0 && (
        <>
          <Divider />
          <SyllabusPartChips parts={parts} heading="সিলেবাস — যেসব অংশ থেকে" />
        </>
      )}
      {syllabus && (
        <>
          <Divider />
          <Column gap={4}>
            <Text size={13} weight={700} color="primary">
              সিলেবাস
            </Text>
            <Text height={1.6}>{syllabus}</Text>
          </Column>
        </>
      )}
    </Card>
  );
}

function rulesOf({ negative_mark, max_attempts, result_label }: JsonMap): string {
  // `??` steps in only for null and undefined: a missing limit reads as 1 attempt, while a 0 that
  // was sent stays 0.
  const rules = `নেগেটিভ ${asText(negative_mark ?? 0)} • সর্বোচ্চ ${asText(max_attempts ?? 1)} বার`;
  const result = asText(result_label);
  return result ? `${rules} • ফল: ${result}` : rules;
}

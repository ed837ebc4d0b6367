/*
 * Draws one line of an exam's result list as a card that can be pressed: place on the left, person
 * and times in the middle, marks on the right. Everything is read from the one `row` record, and
 * missing values become a dash or drop out. Tags for anything unusual get a line of their own,
 * which exists only where there is at least one.
 */
import { Box, Column, Row } from '../../kit/look/layout';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { asFlag, asInt, asNum, asText, type JsonMap } from '../../util/parse';
import { StudentIdTag } from '../../widgets/people/student_id';
import { Tag } from '../shared/tag';

interface Props {
  row: JsonMap;
  /** Left out where there is no paper to open. */
  onPress: (() => void) | undefined;
}

/** One who took the exam: place, times, what was unusual, and marks. */
export function ResultRow({ row, onPress }: Props) {
  const text = (name: string, missing = '') => asText(row[name]) || missing;
  const violations = asNum(row.violations) ?? 0;
  // Stays null where there is no percentage, which differs from 0: null gives a muted dash, 0
  // gives "0%" in the error colour. The colour changes at 50, so 49 is still an error and 50 is
  // teal.
  const percent = asInt(row.percent);
  const duration = text('duration_label');
  // Must cover the same three conditions as the tags below it. A tag added there but not here
  // would stay hidden on a row that has nothing else unusual. The bot tag isn't part of this, as
  // it stands beside the name.
  const isMarked = asFlag(row.auto_submitted) || asFlag(row.cancelled) || violations > 0;
  return (
    <PressableCard
      onPress={onPress}
      background="surface"
      border="hairline"
      radius={12}
      padding={[10, 12]}
      margin={[0, 0, 8, 0]}
      data-key={`result-${text('position')}`}
    >
      <Row gap={10} align="start">
        <Place>{text('position')}</Place>
        <Column grow gap={2}>
          <Row gap={6}>
            <CardTitle>
              <Text inline weight={700} lines={1}>
                {text('name')}
              </Text>
            </CardTitle>
            <StudentIdTag id={row.user_id} compact />
            {asFlag(row.is_bot) && <Tag color="marked">বট</Tag>}
          </Row>
          {text('mobile') && <Text note>{text('mobile')}</Text>}
          <Text note>
            {`${text('started_label', '—')} → ${text('submitted_label', '—')}${duration && ` (${duration})`}`}
          </Text>
          {isMarked && (
            <Row gap={6} wrap padding={[2, 0, 0, 0]}>
              {asFlag(row.auto_submitted) && <Tag color="amber">অটো জমা</Tag>}
              {asFlag(row.cancelled) && <Tag color="error">বাতিল</Tag>}
              {violations > 0 && <Tag color="error">{`নিয়ম ভঙ্গ ${violations}`}</Tag>}
            </Row>
          )}
        </Column>
        <Column align="end">
          <Text weight={700} whole>{`${text('score')}/${text('total_marks')}`}</Text>
          <Text
            size={13.5}
            weight={600}
            color={percent === null ? 'muted' : percent < 50 ? 'error' : 'teal'}
          >
            {/* Nobody has marked it yet. */}
            {percent === null ? '—' : `${percent}%`}
          </Text>
        </Column>
      </Row>
    </PressableCard>
  );
}

/**
 * The minimum width equals the height and the radius is half of it, so a short place sits in a
 * circle, while a longer one stretches it to a pill.
 */
const Place = ({ children }: { children: string }) => (
  <Box background="inverse" radius={15} minWidth={30} height={30} padding={[0, 5]}>
    <Text size={12} weight={700} color="on-inverse" align="center" height={2.5}>
      {children}
    </Text>
  </Box>
);

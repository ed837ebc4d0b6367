/*
 * Draws one exam as a pressable row, and builds the line of size, length and time that stands in
 * it. The exam and the current user give a door, which is used here only to choose the icon. A
 * press goes to `openExam`, which works out the door anew, unless the caller's `onPress` takes its
 * place; then the caller also has to deal with gates and exams still to come.
 */
import { BellRing, Circle, CirclePlay, Lock } from 'lucide-react';
import { Api } from '../../api/api';
import type { Color } from '../../kit/look/box';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asFlag, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { examDoor } from './exam_door';
import { openExam } from './open_exam';
import { StatePill } from './state_pill';

interface Props {
  exam: RecordMap;
  /** In place of opening the exam. */
  onPress?: () => unknown;
}

/** One exam among others. */
export function ExamRow({ exam, onPress }: Props) {
  const page = usePage();
  const running = exam.state === 'RUNNING';
  const upcoming = exam.state === 'UPCOMING';
  const door = examDoor(exam, useValue(Api.user));
  // The order counts: a running exam behind a gate shows the lock, not the play icon. An upcoming
  // one shows the bell even if it needs a course, because its door is 'soon' before any gate is
  // looked at.
  const [icon, color]: [typeof Circle, Color] =
    door === 'course' || door === 'premium'
      ? [Lock, 'deep-gold']
      : running
        ? [CirclePlay, 'primary']
        : upcoming
          ? [BellRing, 'deep-orange']
          : [Circle, 'muted'];
  return (
    <Pressable
      onPress={onPress ?? (() => openExam(page, exam))}
      padding={[10, 12]}
      background="surface"
      border="hairline"
      radius={14}
    >
      <Row gap={12}>
        <Icon of={icon} size={22} color={color} />
        <Column grow gap={4}>
          <Row gap={10} align="start">
            <Text weight={600} height={1.45} grow>
              {asText(exam.title)}
            </Text>
            <StatePill live={running} upcoming={upcoming} />
          </Row>
          {/* Below the pill, so that a phone has room for the time at its end. */}
          <Text note lines={2}>
            {examLine(exam)}
          </Text>
        </Column>
      </Row>
    </Pressable>
  );
}

/** How large an exam is, how long it takes, and when it is. */
export function examLine(exam: JsonMap): string {
  // A written exam names its kind in place of a number of questions; for others a missing count is
  // shown as zero, as is a missing length.
  const size = asFlag(exam.written_only)
    ? 'লিখিত · খাতা জমা'
    : `${bn(exam.questions_count ?? 0)} প্রশ্ন`;
  // Once the exam runs, its start no longer matters, so a fixed word replaces the label.
  const when = exam.state === 'RUNNING' ? 'চলছে' : asText(exam.starts_label);
  return `${size} • ${bn(exam.duration_mins ?? 0)} মিনিট • ${when}`;
}

/*
 * Draws one violation as a card: what happened, who did it, in which exam and on which device,
 * followed by the two verdict buttons. The card decides nothing itself. It hands the chosen
 * verdict to `onReview` and shows the `word` it is given, so its parent holds the whole course of
 * a review. Both buttons stay whatever the present review status is.
 */
import { Ban, ClipboardList, Gavel, ShieldX, Undo2 } from 'lucide-react';
import { Button, IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asInt, asText, type RecordMap } from '../../../util/parse';
import { NameWithId } from '../../../widgets/people/student_id';
import { ExamSessionsScreen } from '../../pages';
import { CardWord } from '../../shared/decisions/card_word';
import { Tag } from '../../shared/tag';
import type { Verdict } from './review_dialog';
import { reviewLabel } from './reviews';

interface Props {
  event: RecordMap;
  /**
   * Text from the parent about this event, shown just above the buttons.
   */
  word: string;
  onReview: (verdict: Verdict) => Promise<unknown>;
}

/** Who did what in which exam, and what the backend made of it. Either verdict can follow the other. */
export function ViolationCard({ event, word, onReview }: Props) {
  const page = usePage();
  // Null where the event names no exam, and then the button to the attendance list is left out.
  // The test is against null, so that an id of 0 would not hide it.
  const examId = asInt(event.exam_event_id);
  const isBlock = event.action === 'ACCOUNT_BLOCKED';
  // A blocked account and a cancelled exam are both drawn in the error colour, everything else in
  // amber. The icon tells the first two apart, as only a block gets the `Ban` sign.
  const accent = isBlock || event.action === 'EXAM_CANCELLED' ? 'error' : 'amber';
  // Tells a missing value from a falsy one: a question index of 0 still counts as present. It
  // guards the parts that get a prefix, as otherwise a missing app version would leave a lone "v"
  // in the line.
  const has = (name: string) => event[name] != null;
  const text = (name: string) => asText(event[name]);
  // Empty parts are dropped before joining, so a missing platform leaves no leading space. If both
  // are missing, the result is empty and the line below drops it too.
  const device = [text('platform'), text('device')].filter(Boolean).join(' ');
  return (
    <Card gap={6} padding={14} border={accent} data-key={`violation-${event.id}`}>
      <Row gap={8} align="start">
        <Icon of={isBlock ? Ban : ShieldX} size={20} color={accent} />
        <Text weight={700} color={accent} grow>
          {text('kind_label')}
        </Text>
        <Tag color={event.review_status === 'WAIVED' ? 'teal' : 'muted'}>
          {reviewLabel(event.review_status)}
        </Tag>
      </Row>
      <NameWithId
        compact
        id={event.user_id}
        name={
          [text('name'), text('mobile')].filter(Boolean).join(' • ') +
          (asFlag(event.is_guest) ? ' (গেস্ট)' : '')
        }
      />
      <Column gap={2}>
        <Text size={14}>{`${text('exam')} • ${text('occurred_label')}`}</Text>
        <Text note>
          {[
            text('into_exam_label'),
            has('question_index') && `প্রশ্ন ${text('question_index')}`,
            `${text('action_label')} (${text('offence_no')} নং)`,
          ]
            .filter(Boolean)
            .join(' • ')}
        </Text>
        <Text note lines={2}>
          {[device, has('app_version') && `v${text('app_version')}`, text('ip')]
            .filter(Boolean)
            .join(' • ')}
        </Text>
      </Column>
      {text('admin_note') && <Text size={13.5}>{`নোট: ${text('admin_note')}`}</Text>}
      <CardWord>{word}</CardWord>
      <Row gap={8} wrap>
        <Button kind="text" small fit icon={<Undo2 size={16} />} onPress={() => onReview('WAIVED')}>
          মাফ করুন
        </Button>
        <Button
          kind="text"
          small
          fit
          color="error"
          icon={<Gavel size={16} />}
          onPress={() => onReview('UPHELD')}
        >
          বহাল রাখুন
        </Button>
        {examId !== null && (
          <Row grow justify="end">
            <IconButton
              icon={<ClipboardList size={20} />}
              label="হাজিরা খাতা"
              onPress={() => void page.push(<ExamSessionsScreen id={examId} />)}
            />
          </Row>
        )}
      </Row>
    </Card>
  );
}

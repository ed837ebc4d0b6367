/*
 * Shows one sitting as a card with its state in words and up to four buttons. `sittingStatus`
 * supplies icon, colour and main line, and `sittingDetails` the smaller line below. Each button
 * has its own condition on the record, so they come and go independently of each other. The row
 * does nothing itself: a press calls the parent's callback, which already knows the sitting.
 */
import { ClipboardList, ClockPlus, FileClock, RotateCcw } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asFlag, asText, type RecordMap } from '../../../util/parse';
import { NameWithId } from '../../../widgets/people/student_id';
import { CardWord } from '../../shared/decisions/card_word';
import { sittingDetails, sittingStatus } from './sitting_status';

interface Props {
  sitting: RecordMap;
  /**
   * Comes from the page and not from the sitting, as the page is what compares the row with later
   * readings.
   */
  word: string;
  onExtend: () => Promise<unknown>;
  onRetake: () => Promise<unknown>;
  onRestore: () => Promise<unknown>;
  /**
   * The one callback without a promise: it just opens a page, while the others run until their
   * dialog and request are done.
   */
  onOpen: () => void;
}

/** One time that a student entered the exam, and what can be done for them. */
export function SittingRow({ sitting, word, onExtend, onRetake, onRestore, onOpen }: Props) {
  // One colour serves both the icon and the status line, so the two always match.
  const { icon, color, text } = sittingStatus(sitting);
  // Extra time makes sense only for a sitting that is neither handed in nor superseded. An expired
  // clock doesn't matter here: such a sitting keeps the button as long as both flags are off. The
  // retake and answer sheet buttons test for null instead, and the page's handlers rely on that
  // when they read `user_id` and `attempt_id`. A guest who is still writing can thus get more time
  // but no retake.
  const canWrite = !asFlag(sitting.submitted) && !asFlag(sitting.superseded);
  return (
    <Card padding={[10, 6, 6, 12]} radius={12} data-key={`sitting-${sitting.id}`}>
      {/* On a phone the buttons stand below the words. */}
      <Row wrap justify="end">
        <Row gap={10} align="start" grow minWidth={280}>
          <Box padding={[2, 0, 0, 0]}>
            <Icon of={icon} size={20} color={color} />
          </Box>
          <Column grow gap={2}>
            <NameWithId
              compact
              name={[asText(sitting.name), asText(sitting.mobile)].filter(Boolean).join(' • ')}
              id={sitting.user_id}
            />
            <Text size={13.5}>{`শুরু ${asText(sitting.started_label) || '—'}`}</Text>
            <Text size={13.5} color={color}>
              {text}
            </Text>
            <Text note>{sittingDetails(sitting)}</Text>
            <CardWord>{word}</CardWord>
          </Column>
        </Row>
        <Row>
          {canWrite && (
            <IconButton
              icon={<ClockPlus size={20} />}
              label="এই জনকে বাড়তি সময়"
              onPress={onExtend}
            />
          )}
          {sitting.user_id != null && (
            <IconButton icon={<RotateCcw size={20} />} label="আবার দেওয়ার অনুমতি" onPress={onRetake} />
          )}
          {asFlag(sitting.restorable) && (
            <IconButton
              icon={<FileClock size={20} />}
              label={`খাতা ফিরিয়ে দিন (${asText(sitting.draft_count)}টি উত্তর জমা আছে)`}
              color="green"
              onPress={onRestore}
            />
          )}
          {sitting.attempt_id != null && (
            <IconButton icon={<ClipboardList size={20} />} label="উত্তরপত্র দেখুন" onPress={onOpen} />
          )}
        </Row>
      </Row>
    </Card>
  );
}

/*
 * Shows one correction in a card with its title, a line of notes and two buttons. It changes
 * nothing by itself: pressing a button calls the function its parent passed, and a change shows
 * once the parent renders it with a new record.
 */
import { EyeOff, Megaphone, Pencil, Trash2 } from 'lucide-react';
import { IconButton } from '../../../../kit/look/button';
import { Icon } from '../../../../kit/look/icon';
import { Card, Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { asText, type RecordMap } from '../../../../util/parse';

interface Props {
  correction: RecordMap;
  onEdit: () => Promise<unknown>;
  onDelete: () => Promise<unknown>;
}

/** One correction, as administrators see it in its course. */
export function CorrectionRow({ correction, onEdit, onDelete }: Props) {
  // Only an explicit false hides a correction; a missing value counts as shown, just as
  // correctionDraft reads it.
  const isShown = correction.is_visible !== false;
  // Texts that are empty are filtered out before joining, so no separator is left dangling:
  // without an exam title, a hidden correction reads "date • লুকানো".
  const about = [
    asText(correction.exam_title),
    asText(correction.date_label),
    isShown ? '' : 'লুকানো',
  ];
  return (
    <Card padding={[8, 6, 8, 14]} data-key={`correction-${correction.id}`}>
      <Row gap={10}>
        <Icon of={isShown ? Megaphone : EyeOff} size={20} color={isShown ? 'green' : 'muted'} />
        <Column gap={2} grow>
          <Text heading={3} lines={1}>
            {asText(correction.title)}
          </Text>
          <Text note>{about.filter(Boolean).join(' • ')}</Text>
        </Column>
        <Row>
          <IconButton icon={<Pencil size={19} />} label="সম্পাদনা" onPress={onEdit} />
          <IconButton icon={<Trash2 size={19} />} label="মুছে দিন" color="red" onPress={onDelete} />
        </Row>
      </Row>
    </Card>
  );
}

/*
 * Draws one syllabus part as a card: its number, title, optional details, how many exams use it,
 * and the controls to show, edit or remove it. The row keeps no state of its own. What it shows is
 * worked out from the record at each render, and a press hands that same record to the actions it
 * was given, so a change appears once the parent passes a new record.
 */
import { Pencil, Trash2 } from 'lucide-react';
import { Switch } from '../../../../kit/fields/switch';
import { IconButton } from '../../../../kit/look/button';
import { Card, Column, Row } from '../../../../kit/look/layout';
import { Pill } from '../../../../kit/look/pill';
import { Text } from '../../../../kit/look/text';
import { bn } from '../../../../util/digits';
import { asText, type RecordMap } from '../../../../util/parse';
import { examsWith, type PartActions } from './part_actions';

interface Props {
  /** The part's place in the list, counted from 1. */
  number: number;
  part: RecordMap;
  actions: PartActions;
}

/** One part of a course's syllabus, as its list shows it. */
export function PartRow({ number, part, actions }: Props) {
  // The title also goes into the switch's aria-label, so that a screen reader can tell the
  // switches of several rows apart.
  const title = asText(part.title);
  // Details of nothing but blanks become an empty string, and the row then leaves their line out.
  const details = asText(part.details).trim();
  const exams = examsWith(part);
  // Only an explicit false hides a part. A record without is_visible counts as shown.
  const isShown = part.is_visible !== false;
  const use = exams < 1 ? 'কোনো পরীক্ষায় বসানো হয়নি' : `${bn(exams)}টি পরীক্ষায় ব্যবহৃত`;
  return (
    <Card padding={[10, 6, 6, 12]} data-key={`syllabus-part-${part.id}`}>
      {/* On a phone the buttons get a line of their own. */}
      <Row gap={[0, 8]} wrap>
        <Row gap={10} align="start" grow={99} minWidth={220}>
          <Pill size={13} color={isShown ? 'brand' : 'muted'}>
            {bn(number)}
          </Pill>
          <Column gap={2} grow>
            <Text heading={3} color={isShown ? undefined : 'muted'}>
              {title}
            </Text>
            {details && (
              <Text note lines={2}>
                {details}
              </Text>
            )}
            <Text note>{isShown ? use : `${use} • লুকানো`}</Text>
          </Column>
        </Row>
        <Row grow minWidth={150} justify="end">
          <Switch
            aria-label={`${title}: শিক্ষার্থী দেখতে পাবে`}
            on={isShown}
            onChange={(visible) => actions.show(part, visible)}
          />
          <IconButton
            icon={<Pencil size={19} />}
            label="সম্পাদনা"
            onPress={() => actions.edit(part)}
          />
          <IconButton
            icon={<Trash2 size={19} />}
            label="মুছে দিন"
            color="red"
            onPress={() => actions.remove(part)}
          />
        </Row>
      </Row>
    </Card>
  );
}

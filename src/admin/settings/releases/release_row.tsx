/*
 * Draws one release as a card: its code in front, then the name with up to three marks, the notes
 * if there are any, and a delete button. The row keeps no state of its own. Whether it is the
 * latest and what deleting does are both settled by the caller.
 */
import './release_row.css';
import { Trash2 } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asFlag, asText, type RecordMap } from '../../../util/parse';

/** One announced build; the newest stands out. */
export function ReleaseRow(props: {
  release: RecordMap;
  /**
   * Handed in, since one record cannot tell whether a newer one exists. Where it is false,
   * `data-latest` gets `undefined`, so React leaves the attribute out instead of writing "false".
   */
  isLatest: boolean;
  /**
   * Goes to the button as it is: the row itself adds no question before it.
   */
  onDelete: () => Promise<unknown>;
}) {
  const { release, isLatest } = props;
  const notes = asText(release.notes);
  return (
    <Card padding={[10, 4, 10, 12]} data-key={`release-${release.id}`}>
      <Row gap={12}>
        <span className="release-code" data-latest={isLatest || undefined}>
          {asText(release.version_code)}
        </span>
        <Column grow gap={2}>
          <Row gap={[0, 8]} wrap align="baseline">
            <Text size={14} weight={700}>{`v${asText(release.version_name)}`}</Text>
            {isLatest && (
              <Text size={12} weight={700} color="teal">
                সর্বশেষ
              </Text>
            )}
            {asFlag(release.is_mandatory) && (
              <Text size={12} color="red">
                বাধ্যতামূলক
              </Text>
            )}
            {asFlag(release.requires_reinstall) && (
              <Text size={12} color="amber">
                uninstall লাগবে
              </Text>
            )}
          </Row>
          {notes && <Text note>{notes}</Text>}
        </Column>
        <IconButton
          icon={<Trash2 size={20} />}
          label="মুছে দিন"
          color="red"
          onPress={props.onDelete}
        />
      </Row>
    </Card>
  );
}

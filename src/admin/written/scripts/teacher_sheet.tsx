/*
 * Draws one pressable row for each teacher, in the order given, with a filled circle at the
 * present one. It keeps no state: a press only hands the teacher's id to `close`, and the mark
 * follows `chosen`.
 */
import { Circle, CircleDot } from 'lucide-react';
import { SheetHead } from '../../../kit/layers/sheet_head';
import { Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type RecordMap } from '../../../util/parse';

interface Props {
  title: string;
  /**
   * The ids serve as keys, so no teacher may stand here twice. An empty list leaves just the
   * heading.
   */
  teachers: readonly RecordMap[];
  /** The teacher who has the script now. */
  chosen: number | null;
  /** A note about each teacher. */
  note?: (teacher: RecordMap) => string;
  /**
   * Gets the id of the pressed teacher, also when that is the one already chosen.
   */
  close: (id: number) => void;
}

/** Asks which teacher is to have a script. */
export const TeacherSheet = ({ title, teachers, chosen, note, close }: Props) => (
  <>
    <SheetHead title={title} />
    <Column padding={[0, 8, 16, 8]}>
      {teachers.map((teacher) => (
        <Pressable
          key={teacher.id}
          pressed={teacher.id === chosen}
          radius={10}
          padding={[12, 8]}
          onPress={() => close(teacher.id)}
        >
          <Row gap={12}>
            <Icon
              of={teacher.id === chosen ? CircleDot : Circle}
              size={22}
              color={teacher.id === chosen ? 'primary' : 'muted'}
            />
            <Column grow>
              <Text size={15}>{asText(teacher.name)}</Text>
              {note && <Text note>{note(teacher)}</Text>}
            </Column>
          </Row>
        </Pressable>
      ))}
    </Column>
  </>
);

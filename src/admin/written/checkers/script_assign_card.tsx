/*
 * Shows how the scripts of an exam are shared out, with buttons for the list of scripts and for a
 * new even share. Everything that depends on the record is worked out by readSharing, so this card
 * only places its lines and leaves out what is empty. A new share goes through evenOut with the
 * page and the set-up.
 */
import { List, Scale } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import type { JsonMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';
import { evenOut } from './checker_actions';
import { readSharing } from './sharing';
import { TeacherHead } from './teacher_head';

/**
 * Without onScripts the button for the list is not drawn.
 */
interface Props {
  setup: WrittenSetup;
  record: JsonMap;
  /** Opens the list of scripts. */
  onScripts?: () => void;
}

/** Who checks the exam's scripts, how many each teacher has, and a new share for all. */
export function ScriptAssignCard({ setup, record, onScripts }: Props) {
  const page = usePage();
  // With three unassigned scripts there is a warning line; with none it is null and no space is
  // taken. The button for a new share needs scripts that are not shared and a pool of two or more,
  // so a pool of one hides it.
  const { isShared, explanation, people, unassigned, canEvenOut } = readSharing(record);
  return (
    <Card gap={10}>
      <TeacherHead title="খাতা কে দেখবেন" />
      <Text note>{explanation}</Text>
      {people.length > 0 && (
        <Column gap={4}>
          {people.map(({ id, line }) => (
            <Text key={id}>{line}</Text>
          ))}
        </Column>
      )}
      {unassigned && (
        <Text weight={600} color="deep-orange">
          {unassigned}
        </Text>
      )}
      <Row gap={8} wrap>
        {onScripts && (
          <Button kind="outlined" fit icon={<List size={18} />} onPress={onScripts}>
            {isShared ? 'কে কোন খাতা দেখেছেন' : 'কোন খাতা কার কাছে'}
          </Button>
        )}
        {canEvenOut && (
          <Button
            kind="outlined"
            fit
            icon={<Scale size={18} />}
            onPress={() => evenOut(page, setup)}
          >
            বাকি খাতা আবার সমান ভাগ
          </Button>
        )}
      </Row>
    </Card>
  );
}

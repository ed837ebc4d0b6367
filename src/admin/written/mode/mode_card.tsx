/*
 * Lets an admin choose the kind of exam and, where it applies, the last moment for handing in
 * scripts. Both values shown come from the record, and changes go out through setMode and
 * pickDeadline, so the choice here follows the record and not the press.
 */
import { Segmented } from '../../../kit/fields/segmented';
import { Button } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asMap, asText, type JsonMap } from '../../../util/parse';
import { modeIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { pickDeadline, setMode } from './mode_actions';

/**
 * Each value is passed to setMode as it stands.
 */
const MODES = [
  { value: 'MCQ', label: 'MCQ' },
  { value: 'WRITTEN', label: 'লিখিত' },
  { value: 'MIXED', label: 'মিশ্র' },
];

/** How the exam is taken. */
export function ModeCard({ setup, record }: { setup: WrittenSetup; record: JsonMap }) {
  const page = usePage();
  // The deadline row shows only where grace is null or absent; a grace of 0 is still a number and
  // hides it.
  const { upload_grace_mins: grace, upload_deadline: deadline } = asMap(record.event);
  return (
    <Card gap={12}>
      <Text heading={2}>পরীক্ষার ধরন</Text>
      <Segmented
        label="পরীক্ষার ধরন"
        segments={MODES}
        value={modeIn(record)}
        onChange={(mode) => setMode(page, setup, mode)}
      />
      {grace == null && (
        <Row gap={8}>
          <Text grow>
            {`খাতা জমার শেষ সময়: ${deadline == null ? 'পরীক্ষার সময় শেষ হওয়ার ৩০ মিনিট পর' : asText(deadline)}`}
          </Text>
          <Button kind="text" fit small onPress={() => pickDeadline(page, setup)}>
            বদলান
          </Button>
        </Row>
      )}
    </Card>
  );
}

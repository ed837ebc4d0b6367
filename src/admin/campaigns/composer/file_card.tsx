/*
 * Lets somebody pick a file of numbers and shows what was read out of it. The picked file goes to
 * `onPick`, and the result comes back later as the `file` prop, so the card keeps nothing itself.
 * While `isReading` is set the button is disabled, but the summary of an earlier file stays in
 * view.
 */
import { FileText, Upload, X } from 'lucide-react';
import { pickFile } from '../../../device/file_picker';
import { Button, IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { asList, asText, type JsonMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { CardLabel } from '../card_label';
import { firstOf } from './first_of';

interface Props {
  file: JsonMap | null;
  isReading: boolean;
  /**
   * The result may be a promise, as reading takes a request; `pick` waits for it.
   */
  onPick: (file: File) => unknown;
  onRemove: () => void;
}

/** Numbers out of a spreadsheet, which the backend reads. */
export function FileCard({ file, isReading, onPick, onRemove }: Props) {
  const pick = async () => {
    const picked = await pickFile('.xlsx,.csv,.txt');
    // Closing the file dialog without a choice leaves the file before as it is.
    if (picked) await onPick(picked);
  };
  return (
    <Card gap={12}>
      <CardLabel
        title="৩. এক্সেল বা CSV ফাইল"
        hint="যেকোনো কলামে নম্বর থাকলেই চলবে — শিরোনামের সারি নিজে থেকেই বাদ পড়ে। ০ ছাড়া লেখা নম্বর (1712…) ও বাংলা অঙ্কও ধরা হয়।"
      />
      <Button
        kind="outlined"
        icon={<Upload size={18} />}
        disabled={isReading}
        onPress={() => void pick()}
      >
        {isReading ? 'পড়া হচ্ছে…' : 'ফাইল বাছুন (.xlsx / .csv)'}
      </Button>
      {file && <FileSummary file={file} onRemove={onRemove} />}
    </Card>
  );
}

function FileSummary({ file, onRemove }: { file: JsonMap; onRemove: () => void }) {
  // The pill counts all of these entries, but the line below it names no more than six. With eight
  // of them it says eight, lists the first six and ends in an ellipsis.
  const invalid = asList(file.invalid);
  return (
    <Column gap={8}>
      <Row gap={8}>
        <Icon of={FileText} size={20} color="muted" />
        <Text weight={600} grow>
          {asText(file.file_name)}
        </Text>
        <IconButton icon={<X size={18} />} label="ফাইলটি সরান" onPress={onRemove} />
      </Row>
      <Row gap={6} wrap>
        <Pill color="grey">{`${bn(asCount(file.sheet_rows))} সারি`}</Pill>
        <Pill color="green">{`${bn(asCount(file.unique))} নম্বর`}</Pill>
        {invalid.length > 0 && <Pill color="error">{`${bn(invalid.length)} বাদ`}</Pill>}
      </Row>
      {invalid.length > 0 && <Text size={13} color="error">{`বাদ পড়েছে: ${firstOf(invalid)}`}</Text>}
    </Column>
  );
}

/*
 * Shows how far the checking of an exam has come, with the buttons for the steps around it. The
 * record supplies the progress line, the title for the checking screen and the merit box, while
 * the setup is passed on to the actions. Publishing asks for confirmation inside those actions, so
 * the buttons here call them directly. The one piece of local state tells that a mark sheet is
 * being made.
 */
import { BookOpenCheck, Download, List } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { CheckerEventScreen } from '../../../pages';
import { asMap, asText, isMap, type JsonMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';
import { MeritBox } from './merit_box';
import { progressLine } from './progress';
import { publishResults, saveMarkSheet } from './result_actions';

interface Props {
  setup: WrittenSetup;
  record: JsonMap;
  /** Opens the list of scripts. */
  onScripts?: () => void;
}

/**
 * The progress of the checking, and the buttons that publish results and merit list and save the mark sheet.
 */
export function ProgressCard({ setup, record, onScripts }: Props) {
  const page = usePage();
  const [isExporting, setExporting] = useState(false);
  const exportSheet = async () => {
    setExporting(true);
    // Awaited so that the button stays disabled until the sheet was fetched and handed to
    // saveBytes. Otherwise the flag would be cleared at once, and a second press could start
    // another export.
    await saveMarkSheet(page, setup);
    setExporting(false);
  };
  const title = asText(asMap(record.event).title);
  // The button for the list of scripts needs onScripts, and the merit box needs a map in
  // record.merit; without them these parts are left out.
  return (
    <Card gap={12}>
      <Text heading={2}>খাতা দেখার অগ্রগতি</Text>
      <Text>{progressLine(record)}</Text>
      <Row gap={8}>
        <Button
          kind="outlined"
          icon={<BookOpenCheck size={18} />}
          onPress={() => void page.push(<CheckerEventScreen id={setup.examId} title={title} />)}
        >
          খাতা দেখুন
        </Button>
        {onScripts && (
          <Button kind="outlined" icon={<List size={18} />} onPress={onScripts}>
            খাতার তালিকা
          </Button>
        )}
      </Row>
      <Button
        kind="outlined"
        icon={<Download size={18} />}
        busy={false}
        disabled={isExporting}
        onPress={exportSheet}
      >
        {isExporting ? 'মার্কশিট তৈরি হচ্ছে…' : 'মার্কশিট নামান (Excel)'}
      </Button>
      <Button onPress={() => publishResults(page, setup)}>ফল প্রকাশ করুন</Button>
      {isMap(record.merit) && <MeritBox setup={setup} merit={record.merit} />}
    </Card>
  );
}

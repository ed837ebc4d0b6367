/*
 * Lets somebody paste CSV text, choose the default difficulty and upload, then shows what became
 * of it. The text, the difficulty, the sending flag and the reply all belong to the caller's
 * useCsvUpload. The view keeps no state of its own, so it can be unmounted and shown again without
 * losing the pasted text.
 */
import { Upload } from 'lucide-react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asInt, type JsonMap } from '../../../util/parse';
import { CSV_HEADER, CSV_SAMPLE, type useCsvUpload } from '../../questions/adding/csv_upload';
import { ImportErrors, ImportResult } from '../../questions/adding/import_result';
import { DIFFICULTIES } from '../../questions/question/question_record';

/** Many questions at once, as CSV text. */
export function CsvView({ csv }: { csv: ReturnType<typeof useCsvUpload> }) {
  // The upload runs through the page's attempt instead of being called directly from the button.
  const page = usePage();
  // The button is disabled while a request runs, so the same text can't be sent twice by a second
  // press; its label shows the progress, as busy stays false. Nothing stands below until there is
  // a result.
  return (
    <Column gap={12}>
      <Text note>{`হেডার: ${CSV_HEADER}`}</Text>
      <TextField
        aria-label="CSV"
        hint="এখানে CSV পেস্ট করুন…"
        helper="Correct = A/B/C/D বা হুবহু অপশন-লেখা"
        lines={[5, 12]}
        textStyle={{ fontFamily: 'var(--mono)', fontSize: 13 }}
        value={csv.text}
        onChange={csv.setText}
      />
      <Text note selectable>{`নমুনা:\n${CSV_SAMPLE}`}</Text>
      <Row gap={10}>
        <Box grow>
          <Select
            small
            label="ডিফল্ট কঠিনতা"
            choices={DIFFICULTIES}
            value={csv.difficulty}
            onChange={csv.setDifficulty}
          />
        </Box>
        <Button
          fit
          icon={<Upload size={20} />}
          busy={false}
          disabled={csv.isSending}
          onPress={() => page.attempt(csv.upload)}
        >
          {csv.isSending ? 'হচ্ছে…' : 'আপলোড'}
        </Button>
      </Row>
      {csv.result && <Uploaded of={csv.result} />}
    </Column>
  );
}

/**
 * Hands the same reply to both parts: the counts become the text inside ImportResult, and
 * ImportErrors takes what it needs itself.
 */
function Uploaded({ of: reply }: { of: JsonMap }) {
  // A count that the reply lacks reads as 0, so the line stays whole: with only created = 5 it
  // says 5, 0 and 0.
  const count = (name: string) => asInt(reply[name]) ?? 0;
  return (
    <>
      <ImportResult of={reply}>
        <Text weight={600}>
          {`তৈরি ${count('created')} • পরীক্ষায় বসেছে ${count('attached')} • বাদ ${count('skipped')}`}
        </Text>
      </ImportResult>
      <ImportErrors of={reply} />
    </>
  );
}

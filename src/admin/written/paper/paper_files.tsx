/*
 * Shows the files of the question paper with a button to add more, and asks for the number of
 * questions while there are files but no questions. The upload state lives in the set-up and not
 * in this component, since uploadPaperFiles sets it there and clears it when it ends. The actions
 * do the work, and the strip shows the files in the record passed in.
 */
import { CircleCheck, Upload } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { useValue } from '../../../kit/look/use_value';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import type { JsonMap } from '../../../util/parse';
import { QuestionPaperStrip } from '../../../widgets/question_paper/question_paper_strip';
import { paperIn, questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { completePaper, pickPaper, removePaper } from './paper_actions';

const HINT =
  'PDF বা ছবি দিলেই হবে — শিক্ষার্থী প্রশ্নপত্রটা দেখে সব উত্তর লিখে একসাথে খাতার ছবি দেবে, আলাদা করে কিছু বলতে হয় না। পূর্ণমান ১০০ ধরা হয় — আলাদা হলে নিচের "মোট নম্বর (পূর্ণমান)" ঘরে লিখে সংরক্ষণ করুন। Word (.docx) দিলে প্রশ্নগুলো আলাদা হয়ে বসে।';

/**
 * Once the set-up is no longer in use, the upload loop stops after the file that is on its way, so
 * the later ones are not sent.
 */
const STILL_UPLOADING = {
  title: 'ফাইল এখনো উঠছে — তবু বের হবেন?',
  text: 'যেগুলো এখনো ওঠেনি সেগুলো আর যাবে না।',
  yes: 'বের হয়ে যান',
  no: 'অপেক্ষা করুন',
};

/** The files of an exam's question paper, which may be all that the exam needs. */
export function PaperFiles({ setup, record }: { setup: WrittenSetup; record: JsonMap }) {
  const page = usePage();
  // Null when idle, otherwise 'paper' or 'answer_key'. Either one disables the button, but only
  // 'paper' changes its label.
  const uploading = useValue(setup.uploading);
  const files = paperIn(record);
  // Asks before leaving during an upload of the answer key too, as both share this state.
  useUnsaved(uploading !== null, STILL_UPLOADING);
  return (
    <Column gap={10}>
      <Row gap={10}>
        <Text heading={3} grow>
          প্রশ্নপত্রের ফাইল (Word, PDF বা ছবি)
        </Text>
        <Button
          kind="outlined"
          fit
          small
          icon={<Upload size={18} />}
          disabled={uploading !== null}
          // Not awaited: some browsers never tell that no file was chosen.
          onPress={() => void pickPaper(page, setup)}
        >
          {uploading === 'paper' ? 'উঠছে…' : 'ফাইল দিন'}
        </Button>
      </Row>
      <Text note>{HINT}</Text>
      {files.length > 0 && (
        <QuestionPaperStrip files={files} onRemove={(id) => removePaper(page, setup, id)} />
      )}
      {files.length > 0 && questionsIn(record).length === 0 && (
        <Tinted
          tone="primary"
          icon={<CircleCheck size={20} />}
          headline="প্রশ্নপত্র উঠে গেছে। আর একটা ধাপ: এতে কয়টি প্রশ্ন আর প্রতিটিতে কত নম্বর, সেটা বলে দিন — তাহলেই শিক্ষার্থীরা খাতার ছবি জমা দিতে পারবে।"
        >
          <Button onPress={() => completePaper(page, setup)}>কয়টি প্রশ্ন, বলে দিন</Button>
        </Tinted>
      )}
    </Column>
  );
}

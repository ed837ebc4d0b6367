/*
 * Lets an admin add and remove the files with the model answers of an exam. The list comes from
 * the record, while additions and removals go through saves, which sends them and keeps the
 * message about the outcome. Whether an upload is running is read from the setup and not kept
 * here.
 */
import { Upload } from 'lucide-react';
import { pickFiles } from '../../../device/file_picker';
import { confirm } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { usePage } from '../../../kit/page/page_context';
import { asRecords, type JsonMap } from '../../../util/parse';
import { QuestionPaperStrip } from '../../../widgets/question_paper/question_paper_strip';
import type { RuleSaves } from './rule_saves';
import { Section } from './section';

const ENDINGS = '.pdf,.jpg,.jpeg,.png,.webp';

/** The model answers, which students see once the exam is over for everybody. */
export function AnswerKey({ record, saves }: { record: JsonMap; saves: RuleSaves }) {
  const page = usePage();
  // Null means that nothing is being uploaded. Any other value disables the button, but only
  // 'answer_key' changes its label, so another upload blocks it without being shown as this one.
  const uploading = useValue(saves.setup.uploading);
  const files = asRecords(record.answer_key);
  const pick = async () => {
    const picked = await pickFiles({ multiple: true, accept: ENDINGS });
    // An empty choice starts no save. The setup is asked only now, as the picker may have been
    // open for long.
    if (picked.length > 0 && saves.setup.isHere) await saves.addAnswerKey(picked);
  };
  const remove = async (id: number) => {
    const sure = await confirm(page, {
      title: 'উত্তরপত্রের এই ফাইলটি সরাবেন?',
      text: 'শিক্ষার্থীরা এটা আর দেখতে পাবে না।',
      no: 'না',
      yes: 'সরান',
      danger: true,
    });
    // A failed removal doesn't reject here: saves catches it and keeps it as its message.
    if (sure) await saves.removeAnswerKey(id);
  };
  return (
    <Section title="উত্তরপত্র (আদর্শ উত্তর)">
      <Text note>
        PDF বা ছবি দিন — পরীক্ষার সময় (খাতা জমাসহ) শেষ হলে শিক্ষার্থীরা পরীক্ষার পাতায় "উত্তরপত্র" দেখবে। তার আগে কেউ
        দেখতে পায় না।
      </Text>
      <Row>
        <Button
          kind="outlined"
          fit
          small
          icon={<Upload size={18} />}
          disabled={uploading !== null}
          // Not awaited: some browsers never tell that no file was chosen.
          onPress={() => void pick()}
          data-key="rules-answer-key-add"
        >
          {uploading === 'answer_key' ? 'উঠছে…' : 'উত্তরপত্র দিন'}
        </Button>
      </Row>
      {files.length > 0 && <QuestionPaperStrip files={files} onRemove={remove} />}
    </Section>
  );
}

/*
 * Shows the form for one written question and saves what is typed. The form keeps each field as
 * text; on saving, questionBody turns that text into a request or refuses it, and a SureQuestion
 * sends it. Adding goes through a request shared per exam, while changing starts from the
 * question's known id. The dialog closes with true only after the save has gone through.
 */
import { useContext, useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../kit/fields/use_record_form';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import type { RecordMap } from '../../../util/parse';
import { useDialogWork } from '../../shared/dialogs/dialog_work';
import { WorkDialog } from '../../shared/dialogs/work_dialog';
import { isWholePaper, questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { NumberCell, NumberCells } from './number_cell';
import { draftOf, questionBody } from './question_draft';
import { newQuestion, SureQuestion } from './sure_question';

const OF_WHOLE_PAPER =
  'এই ঘরের নম্বরই পুরো খাতার পূর্ণমান। খাতায় কত পাতা দেওয়া যাবে, সেটা "লিখিত পরীক্ষার নিয়ম"-এ বদলান।';
/**
 * Both promises rest on questionBody: blank marks go out as 0, and a blank order is left out of
 * the request.
 */
const OF_ONE =
  'শুধু প্রশ্নটা লিখলেই চলে — নম্বর না দিলে শিক্ষক পুরো খাতায় একটাই মোট দেবেন (পূর্ণমান ১০০), ক্রম না দিলে শেষে বসবে।';

/** A new question of a written exam, or one to be changed. Closes with true once it is saved. */
export function QuestionDialog({ setup, question }: { setup: WrittenSetup; question?: RecordMap }) {
  const layer = useContext(LayerContext)!;
  const work = useDialogWork();
  // Without a question there is nothing to read again, so read is undefined and draftOf starts
  // from its defaults.
  const form = useRecordForm({
    known: question,
    read: question && recordIn(question.id, async () => questionsIn(await setup.read())),
    draftOf,
    check: questionBody,
  });
  const { draft: typed, set } = form;
  const adding = useSureRequest(
    `question of exam ${setup.examId}`,
    () => newQuestion(setup),
    () => void setup.added('প্রশ্নটি যোগ হয়েছে।'),
  );
  // Made once and kept for the dialog's life: it remembers the id of a question found to have
  // arrived, so the next save changes that one. A new object at each render would forget it.
  const [saving] = useState(() => new SureQuestion(setup.calls, adding, question?.id));
  const isWhole = question !== undefined && isWholePaper(question);
  useUnsaved(form.isChanged, {
    title: 'প্রশ্নটি সংরক্ষণ না করেই বন্ধ করবেন?',
    text: 'যা লিখেছেন তা হারিয়ে যাবে।',
    yes: 'বন্ধ করুন',
    no: 'লেখায় ফিরুন',
  });
  const save = () =>
    work.run(async () => {
      // The stored question matters to questionBody beyond the draft: it gives the rubric points
      // whose marks and ids are kept, and tells whether this is a whole paper.
      await form.save((draft, newest) => saving.save(questionBody(draft, newest)));
      // A refused or failed save throws before this line, so it leaves the dialog open.
      layer.close(true);
    });

  // The number cells' data-key values are the same words that questionBody puts in its refusals,
  // such as max-pages; change them together.
  return (
    <WorkDialog
      title={question ? 'প্রশ্ন সম্পাদনা' : 'প্রশ্ন যোগ'}
      width={520}
      work={work}
      form={form}
      onSubmit={save}
      onCancel={() => layer.close()}
      action={
        <Button submit fit disabled={work.busy}>
          {work.busy ? 'হচ্ছে…' : 'সংরক্ষণ'}
        </Button>
      }
    >
      <TextField label="প্রশ্ন" value={typed.prompt} onChange={set('prompt')} lines={[1, 4]} />
      <NumberCells>
        <NumberCell
          decimal
          label="নম্বর (ঐচ্ছিক)"
          value={typed.marks}
          onChange={set('marks')}
          data-key="marks"
        />
        {!isWhole && (
          <NumberCell
            label="সর্বোচ্চ পাতা"
            value={typed.maxPages}
            onChange={set('maxPages')}
            data-key="max-pages"
          />
        )}
        <NumberCell
          label="ক্রম (ঐচ্ছিক)"
          value={typed.order}
          onChange={set('order')}
          data-key="order"
        />
      </NumberCells>
      <Text note>{isWhole ? OF_WHOLE_PAPER : OF_ONE}</Text>
      <TextField
        label="আদর্শ উত্তর (শিক্ষার্থী দেখবে না)"
        value={typed.modelAnswer}
        onChange={set('modelAnswer')}
        lines={[1, 4]}
      />
      <TextField
        label="রুব্রিক — এক লাইনে একটা পয়েন্ট"
        helper="শিক্ষক এগুলো মিলিয়ে দ্রুত নম্বর দিতে পারবেন"
        value={typed.rubric}
        onChange={set('rubric')}
        lines={[1, 4]}
      />
    </WorkDialog>
  );
}

import { useState } from 'react';
import { ExamsDeskApi } from '../../../../api/desks/exams_calls';
import { Checkbox } from '../../../../kit/fields/switch';
import { Dialog } from '../../../../kit/layers/dialog';
import { Button } from '../../../../kit/look/button';
import { Column } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import type { PageRoute } from '../../../../kit/page/navigator';
import { Refusal } from '../../../../util/failure';
import { asInt, asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { surelyDelete } from '../../../../util/surely';

/**
 * Asks whether an exam is to be deleted, and the questions with it that stand in no other one. Answers
 * the reply, or nothing where it stays. An exam that somebody has taken is refused.
 */
export async function deleteExam(page: PageRoute, exam: RecordMap): Promise<JsonMap | undefined> {
  const about = await ExamsDeskApi.adminExamDeletePreview(exam.id);
  const attempts = asInt(about.attempts) ?? 0;
  if (attempts >= 1) {
    throw new Refusal(`এই পরীক্ষায় ${attempts} টি খাতা জমা আছে — মোছা যাবে না। বদলে তাক থেকে লুকিয়ে রাখুন।`);
  }
  if (!page.shown) return undefined;
  const withQuestions = await page.dialog<boolean>((close) => (
    <DeletionForm title={asText(exam.title)} about={about} close={close} />
  ));
  if (withQuestions === undefined) return undefined;
  let reply: JsonMap = {};
  await surelyDelete(async () => {
    reply = await ExamsDeskApi.adminDeleteExam(exam.id, withQuestions);
  });
  return reply;
}

interface Props {
  title: string;
  /** The backend's preview: what would be deleted with the exam. */
  about: JsonMap;
  /** Closes with whether its questions are deleted too; with nothing where the exam stays. */
  close: (withQuestions?: boolean) => void;
}

function DeletionForm({ title, about, close }: Props) {
  const [own, shared, bookmarks] = [
    about.questions_deletable,
    about.questions_shared,
    about.bookmarks_affected,
  ].map((count) => asInt(count) ?? 0) as [number, number, number];
  const [withQuestions, setWithQuestions] = useState(own >= 1);
  const note = [
    'এগুলো শুধু এই পরীক্ষাতেই আছে।',
    shared >= 1 && `আরও ${shared} টি প্রশ্ন অন্য পরীক্ষাতেও আছে — সেগুলো থেকে যাবে।`,
    bookmarks >= 1 && `${bookmarks} টি বুকমার্কও যাবে।`,
  ];
  return (
    <Dialog
      title="পরীক্ষা মুছে ফেলবেন?"
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => close()}>
            না
          </Button>
          <Button kind="danger" fit onPress={() => close(withQuestions)}>
            মুছে দিন
          </Button>
        </>
      }
    >
      <Column gap={10}>
        <Text>{`"${title}" মুছে যাবে।`}</Text>
        {own >= 1 ? (
          <Checkbox
            label={`প্রশ্নব্যাংক থেকেও ${own} টি প্রশ্ন মুছুন`}
            note={note.filter(Boolean).join(' ')}
            on={withQuestions}
            onChange={setWithQuestions}
          />
        ) : (
          <Text color="muted">
            {shared >= 1
              ? 'এই পরীক্ষার সব প্রশ্নই অন্য পরীক্ষাতেও আছে — কোনো প্রশ্ন মোছা হবে না।'
              : 'এই পরীক্ষায় কোনো প্রশ্ন যুক্ত নেই।'}
          </Text>
        )}
      </Column>
    </Dialog>
  );
}

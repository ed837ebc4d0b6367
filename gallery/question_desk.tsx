/*
 * Opens the editor and the sheets that question lists use, and prints what they return. Each
 * button waits for its page or sheet to close, and tell writes the result below as JSON. Editing
 * and transferring first fetch real records through the desk APIs, while the topic sheet needs
 * just a count.
 */
import { useState } from 'react';
import { QuestionEditScreen } from '../src/admin/pages';
import { BulkTopicSheet } from '../src/admin/questions/topics/bulk_topic_sheet';
import { TransferSheet } from '../src/admin/questions/transfer/transfer_sheet';
import { ExamsDeskApi } from '../src/api/desks/exams_calls';
import { QuestionsDeskApi } from '../src/api/desks/questions_calls';
import { Button } from '../src/kit/look/button';
import { Column } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { asRecords } from '../src/util/parse';

const MATHEMATICS = { subjectId: 3, topicId: null, search: '', difficulty: null, tag: null };

/** What lists of questions open, and the answers that they get. */
export function QuestionDesk() {
  const page = usePage();
  const [answer, setAnswer] = useState('');
  // JSON.stringify gives undefined for undefined, so a sheet closed without a value shows a dash,
  // whereas null shows as "null".
  const tell = async (asked: Promise<unknown>) => setAnswer(JSON.stringify(await asked) ?? '—');
  const edit = async () => {
    // Takes the first question of page 1. If the list is empty, nothing opens and the earlier
    // answer stays.
    const [question] = asRecords((await QuestionsDeskApi.adminQuestions(MATHEMATICS, 1)).data);
    if (question) await tell(page.push(<QuestionEditScreen question={question} />));
  };
  const transfer = async () => {
    const exams = asRecords(await ExamsDeskApi.adminExams());
    // The first exam is preselected; without exams the id is null, not undefined.
    const props = { count: 3, exams, examId: exams[0]?.id ?? null };
    await tell(page.sheet((close) => <TransferSheet {...props} close={close} />));
  };
  return (
    <Page title="প্রশ্নের ডেস্ক">
      <Column gap={12} padding={16}>
        <Button onPress={edit}>প্রশ্ন সম্পাদনা</Button>
        <Button
          onPress={() => tell(page.sheet((close) => <BulkTopicSheet count={3} close={close} />))}
        >
          অধ্যায় বসাও
        </Button>
        <Button onPress={transfer}>সরান/কপি</Button>
        <Text data-key="answer">{answer}</Text>
      </Column>
    </Page>
  );
}

/*
 * Lists a course's finished exams, or a notice when there are none. Its rows offer three actions
 * that come from the caller, and closing wraps each so that the sheet is gone before the action
 * runs. The sheet neither loads nor changes exams itself.
 */
import { Archive } from 'lucide-react';
import { useContext } from 'react';
import { Empty } from '../../kit/look/empty';
import { Text } from '../../kit/look/text';
import { LongList } from '../../kit/page/long_list';
import { LayerContext } from '../../kit/page/page_context';
import type { RecordMap } from '../../util/parse';
import { ArchiveExamRow } from '../../widgets/exams/archive_exam_row';
import { SheetScaffold } from '../sheets/sheet_scaffold';

type Action = (exam: RecordMap) => unknown;

interface Props {
  exams: RecordMap[];
  unlocked: boolean;
  onQuestions: Action;
  onTake: Action;
  onResult: Action;
}

/** The exams of a course that are over. What is done with one opens in place of the sheet. */
export function ArchiveSheet({ exams, unlocked, onQuestions, onTake, onResult }: Props) {
  const layer = useContext(LayerContext);
  // Returns a handler bound to one exam, so calling closing during render closes nothing yet; that
  // happens when the row calls the handler.
  const closing = (act: Action, exam: RecordMap) => () => {
    // Closing comes first because the action may open a layer of its own, which should not end up
    // on top of this sheet. Outside a layer there is nothing to close, and the action still runs.
    layer?.close();
    act(exam);
  };
  return (
    <SheetScaffold title="আর্কাইভ">
      {exams.length > 0 ? (
        <>
          <Text note>
            আপনার দেওয়া ও শেষ হয়ে যাওয়া পরীক্ষা — প্রশ্নপত্র পড়ুন, অনুশীলন হিসেবে দিন, বা আগের ফলাফল দেখুন।
          </Text>
          <LongList>
            {exams.map((exam) => (
              <ArchiveExamRow
                key={exam.id}
                exam={exam}
                unlocked={unlocked}
                onQuestions={closing(onQuestions, exam)}
                onTake={closing(onTake, exam)}
                onResult={closing(onResult, exam)}
              />
            ))}
          </LongList>
        </>
      ) : (
        <Empty icon={<Archive size={36} />}>
          আর্কাইভ এখনো খালি — পরীক্ষা দিলে বা শেষ হলে সেটির প্রশ্ন এখানে জমা হবে
        </Empty>
      )}
    </SheetScaffold>
  );
}

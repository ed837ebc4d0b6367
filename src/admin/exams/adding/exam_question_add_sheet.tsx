import './exam_question_add_sheet.css';
import { ClipboardPaste, FileText, ListPlus, PenLine } from 'lucide-react';
import { type ReactNode, useContext, useState } from 'react';
import { Segmented } from '../../../kit/fields/segmented';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { LayerContext, useDismissal } from '../../../kit/page/page_context';
import { PartContext, useLeave, useUnsaved } from '../../../kit/page/unsaved';
import { useCsvUpload } from '../../questions/adding/csv_upload';
import { SingleQuestionForm } from '../../questions/adding/single_question_form';
import { DocxImportCard } from '../../questions/word_import/docx_import_card';
import { WrittenQuestionAddPanel } from '../../written/question_panel';
import { CsvView } from './csv_view';

/** How questions are added: as pasted CSV text, one by one, out of a Word file, or written ones. */
type Mode = 0 | 1 | 2 | 3;

const MODES = [
  { value: 2, label: 'Word ফাইল', short: 'Word', icon: <FileText size={18} /> },
  { value: 0, label: 'CSV পেস্ট', short: 'CSV', icon: <ClipboardPaste size={18} /> },
  { value: 1, label: 'একক প্রশ্ন', short: 'একক', icon: <ListPlus size={18} /> },
  { value: 3, label: 'লিখিত প্রশ্ন', short: 'লিখিত', icon: <PenLine size={18} /> },
] as const;

interface Props {
  examId: number;
  title: string;
  /** The tab that is open at first. */
  mode: Mode;
  /** How many multiple-choice questions the exam has. */
  mcqCount: number;
}

/** Adds questions to an exam, until the sheet is closed. */
export const addExamQuestions = (page: PageRoute, exam: Props): Promise<unknown> =>
  page.sheet(() => <ExamQuestionAddSheet {...exam} />, {
    maxHeight: 0.85,
    label: titleOf(exam),
  });

const titleOf = ({ examId }: Props) => `প্রশ্ন যোগ — পরীক্ষা #${examId}`;

/** The sheet of `addExamQuestions`. */
export function ExamQuestionAddSheet(props: Props) {
  const { examId, title } = props;
  const [mode, setMode] = useState<Mode>(props.mode);
  const [hasMcq, setHasMcq] = useState(props.mcqCount >= 1);
  const added = () => setHasMcq(true);
  const csv = useCsvUpload(examId, added);
  useUnsaved(csv.isUnsent);
  // The result of an upload is shown only here, so the sheet stays open while one runs.
  useDismissal({ allowed: !csv.isSending });
  const layer = useContext(LayerContext)!;
  // The CSV text stays over a change of the way.
  const leaveMode = useLeave(mode);

  const ways: Record<Mode, () => ReactNode> = {
    0: () => <CsvView csv={csv} />,
    1: () => <SingleQuestionForm examEventId={examId} onDone={added} />,
    2: () => <DocxImportCard examEventId={examId} onDone={added} />,
    3: () => <WrittenQuestionAddPanel examId={examId} hasMcq={hasMcq} />,
  };
  return (
    <div className="question-add">
      <Column gap={2}>
        <Text heading={2}>{titleOf(props)}</Text>
        <Text note lines={1}>
          {title}
        </Text>
      </Column>
      <Segmented<Mode>
        label="প্রশ্ন যোগ"
        segments={MODES}
        narrowBelow={520}
        value={mode}
        onChange={(next) => leaveMode(() => setMode(next))}
      />
      <PartContext value={mode}>{ways[mode]()}</PartContext>
      <div className="question-add-foot">
        <Button kind="text" fit onPress={() => layer.dismiss('back')}>
          বন্ধ করুন
        </Button>
      </div>
    </div>
  );
}

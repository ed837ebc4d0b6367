import { PenLine } from 'lucide-react';
import { Column } from '../../../kit/look/layout';
import { asMap, asText } from '../../../util/parse';
import { SectionHead } from '../../shared/section_head';
import { WrittenQuestionAddPanel } from '../../written/question_panel';
import { questionsIn } from '../../written/setup_record';

interface Props {
  examId: number;
  hasMcq: boolean;
  /** Hears the exam's mode, where the record names one, and how many written questions there are. */
  onRecord: (mode: string | null, written: number) => void;
}

/** What is answered on paper. */
export const WrittenPart = ({ examId, hasMcq, onRecord }: Props) => (
  <Column gap={12} data-key={`written-${examId}`}>
    <SectionHead icon={PenLine} title="লিখিত অংশ" />
    <WrittenQuestionAddPanel
      examId={examId}
      hasMcq={hasMcq}
      onWrittenData={(record) =>
        onRecord(asText(asMap(record.event).mode) || null, questionsIn(record).length)
      }
    />
  </Column>
);

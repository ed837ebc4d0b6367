import { PenLine } from 'lucide-react';
import { Column } from '../../../kit/look/layout';
import { SectionHead } from '../../shared/section_head';
import { WrittenQuestionAddPanel } from '../../written/question_panel';

/** What is answered on paper. */
export const WrittenPart = ({ examId, hasMcq }: { examId: number; hasMcq: boolean }) => (
  <Column gap={12} data-key={`written-${examId}`}>
    <SectionHead icon={PenLine} title="লিখিত অংশ" />
    <WrittenQuestionAddPanel examId={examId} hasMcq={hasMcq} />
  </Column>
);

/*
 * Draws a card that leads to the model answers by a button for the client's own viewer, a button
 * for the PDF outside it and a strip of the files. They share the same `files`, and the PDF button
 * leaves itself out where there is no PDF.
 */
import { BookOpen, ListChecks } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import type { JsonMap } from '../../util/parse';
import { openQuestionPaper } from '../../widgets/question_paper/open_question_paper';
import { QuestionPaperStrip } from '../../widgets/question_paper/question_paper_strip';
import { OpenPdfOutside } from './paper_card';

/** The model answers, once they are out. */
export function AnswerKeyCard({ files }: { files: JsonMap[] }) {
  // The card opens the viewer itself, so it needs the page; the question paper's card leaves that
  // to its `onOpen`.
  const page = usePage();
  return (
    <Card gap={10} data-key="written-answer-key">
      <Row gap={8}>
        <Icon of={ListChecks} size={22} color="primary" />
        <Text heading={2}>উত্তরপত্র</Text>
      </Row>
      <Text note>আদর্শ উত্তর — নিজের খাতার সাথে মিলিয়ে দেখুন।</Text>
      <Button
        kind="outlined"
        icon={<BookOpen size={20} />}
        onPress={() => openQuestionPaper(page, files)}
      >
        উত্তরপত্র খুলুন
      </Button>
      <OpenPdfOutside files={files} />
      <QuestionPaperStrip files={files} />
    </Card>
  );
}

/*
 * Draws the card of the question paper, and the button that opens its PDF outside the client,
 * which the card of the model answers uses too. The card doesn't open the viewer itself: the
 * button and the strip both report to `onOpen`, the button with index 0 for the first file.
 */
import { BookOpen, ExternalLink } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Card } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { JsonMap } from '../../util/parse';
import { firstPaperPdf, openPaperExternally } from '../../widgets/question_paper/paper_file';
import { QuestionPaperStrip } from '../../widgets/question_paper/question_paper_strip';

/** The question paper, for as long as the student may read it. */
export const PaperCard = (props: {
  files: JsonMap[];
  /**
   * While photos can still be handed in, the text also explains how, and the button that opens the
   * paper is the filled one.
   */
  canUpload: boolean;
  onOpen: (index: number) => unknown;
}) => (
  <Card gap={10}>
    <Text heading={2}>প্রশ্নপত্র</Text>
    <Text note height={1.55}>
      {props.canUpload
        ? 'প্রশ্নগুলো এই প্রশ্নপত্রে আছে। পড়ে কাগজে সব উত্তর লিখুন, তারপর নিচে খাতার সব পাতার ছবি একসাথে দিন।'
        : 'প্রশ্নগুলো এই প্রশ্নপত্রে আছে।'}
    </Text>
    <Button
      kind={props.canUpload ? 'filled' : 'outlined'}
      icon={<BookOpen size={20} />}
      onPress={() => props.onOpen(0)}
    >
      প্রশ্নপত্র খুলুন
    </Button>
    <OpenPdfOutside files={props.files} />
    <QuestionPaperStrip files={props.files} onOpen={props.onOpen} />
  </Card>
);

/** A button that opens the paper's PDF outside the client; nothing where there is none. */
export function OpenPdfOutside({ files }: { files: JsonMap[] }) {
  // The first PDF among the files is the one that opens; a paper of pictures alone gets no button.
  const pdf = firstPaperPdf(files);
  if (!pdf) return null;
  return (
    <Button kind="text" icon={<ExternalLink size={18} />} onPress={() => openPaperExternally(pdf)}>
      PDF আলাদা করে খুলুন / ডাউনলোড
    </Button>
  );
}

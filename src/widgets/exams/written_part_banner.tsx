/*
 * Draws a card telling that the exam also has a written part, to be answered on paper and handed
 * in as photos; its button passes the exam's `id` to `openWrittenExam`.
 */
import { ArrowRight, NotebookPen } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { openWrittenExam } from './open_written_exam';

/** Leads from an exam's multiple choice to what is written on paper in it. */
export function WrittenPartBanner({ id }: { id: number }) {
  // Nothing here asks whether the exam has such a part: whoever renders the banner has to know.
  return (
    <Column background="primary-container" radius={14} padding={16} gap={8}>
      <Row gap={10}>
        <Icon of={NotebookPen} size={22} color="on-primary-container" />
        <Text weight={700} color="on-primary-container" grow>
          এই পরীক্ষায় লিখিত অংশও আছে
        </Text>
      </Row>
      <Text size={14} color="on-primary-container">
        প্রশ্ন দেখে কাগজে উত্তর লিখুন, তারপর খাতার ছবি জমা দিন।
      </Text>
      <Button kind="brand" icon={<ArrowRight size={18} />} onPress={() => openWrittenExam(id)}>
        লিখিত অংশে যান
      </Button>
    </Column>
  );
}

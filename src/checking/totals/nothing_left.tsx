import { Button } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { partsSummaryLine } from '../../widgets/scripts/script_lines';
import type { ModeProps } from '../grading/mode_view';
import { headLine } from './script_heading';

/** In place of a total, where the teacher may only read. */
export const NothingLeft = ({ grading, held: { record } }: ModeProps) => (
  <Column gap={4}>
    <Text size={13} weight={700}>
      {headLine(record)}
    </Text>
    <Text note data-key="part-readonly">
      {['এই খাতায় আপনার দেখার কোনো অংশ বাকি নেই।', partsSummaryLine(record.parts, { names: false })]
        .filter(Boolean)
        .join('\n')}
    </Text>
    <Row justify="end">
      <Button kind="text" onPress={grading.leave}>
        তালিকায় ফিরুন
      </Button>
    </Row>
  </Column>
);

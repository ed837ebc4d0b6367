/*
 * Draws a back and a forward button around the page number; the caller holds the page and gets the
 * new one through `onTurn`.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';

interface Props {
  /**
   * Counted from 1. On page 1 of 1 both buttons are off; on 2 of 3 they ask for 1 and 3.
   */
  at: number;
  last: number;
  onTurn: (page: number) => void;
}

/** Leads through the pages of the log. */
export const Pager = ({ at, last, onTurn }: Props) => (
  <Row justify="center" gap={12} padding={[8, 0, 0, 0]}>
    <IconButton
      icon={<ChevronLeft size={24} />}
      label="আগের পাতা"
      disabled={at <= 1}
      onPress={() => onTurn(at - 1)}
    />
    <Text weight={600}>{`পাতা ${at} / ${last}`}</Text>
    <IconButton
      icon={<ChevronRight size={24} />}
      label="পরের পাতা"
      disabled={at >= last}
      onPress={() => onTurn(at + 1)}
    />
  </Row>
);

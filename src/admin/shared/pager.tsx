import { ChevronLeft, ChevronRight } from 'lucide-react';
import { IconButton } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  at: number;
  last: number;
  onTurn: (page: number) => void;
  /** The names of the two arrows. */
  back: string;
  on: string;
  /** Which page of how many this is, in the desk's words. */
  children: string;
}

/** Below a long list: leads through its pages. */
export const Pager = ({ at, last, onTurn, back, on, children }: Props) => (
  <Row justify="center" gap={12}>
    <IconButton
      icon={<ChevronLeft size={24} />}
      label={back}
      disabled={at <= 1}
      onPress={() => onTurn(at - 1)}
    />
    <Text weight={600}>{children}</Text>
    <IconButton
      icon={<ChevronRight size={24} />}
      label={on}
      disabled={at >= last}
      onPress={() => onTurn(at + 1)}
    />
  </Row>
);

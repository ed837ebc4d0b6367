import { ChevronLeft, ChevronRight } from 'lucide-react';
import { IconButton } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';

interface Props {
  /** The page that is shown, from 0. */
  at: number;
  count: number;
  onGo: (index: number) => void;
}

/** In a page's bar, where it shows one of several pictures: to the one before, and to the next. */
export const PageArrows = ({ at, count, onGo }: Props) => (
  <Row>
    <IconButton
      icon={<ChevronLeft size={24} />}
      label="আগের পাতা"
      disabled={at === 0}
      onPress={() => onGo(at - 1)}
    />
    <IconButton
      icon={<ChevronRight size={24} />}
      label="পরের পাতা"
      disabled={at === count - 1}
      onPress={() => onGo(at + 1)}
    />
  </Row>
);

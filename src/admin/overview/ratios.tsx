import { ClipboardCheck, type LucideIcon, Percent, Tag } from 'lucide-react';
import type { Colour } from '../../kit/look/box';
import { FitText } from '../../kit/look/fit_text';
import { Icon } from '../../kit/look/icon';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';
import { averageOrder, conversion } from './business';

/** How well the service sells, and how busy it is today. */
export const Ratios = ({ reply }: { reply: JsonMap }) => (
  <Row gap={8} align="stretch">
    <Ratio icon={Tag} label="গড় অর্ডার" value={averageOrder(reply)} color="deep-gold" />
    <Ratio icon={Percent} label="রূপান্তর" value={conversion(reply)} color="teal" />
    <Ratio
      icon={ClipboardCheck}
      label="আজকের খাতা"
      value={String(asCount(reply.attempts_today))}
      color="indigo"
    />
  </Row>
);

interface Props {
  icon: LucideIcon;
  label: string;
  value: string;
  color: Colour;
}

const Ratio = ({ icon, label, value, color }: Props) => (
  <Card grow padding={[8, 10]} gap={2} radius={12}>
    <Text size={12.5} color="muted" lines={1}>
      {label}
    </Text>
    <Row gap={4}>
      <Text weight={800} color={color} grow>
        <FitText size={17}>{value}</FitText>
      </Text>
      <Icon of={icon} size={15} color={color} />
    </Row>
  </Card>
);

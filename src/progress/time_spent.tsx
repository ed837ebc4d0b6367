import { Timer } from 'lucide-react';
import { Icon } from '../kit/look/icon';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { JsonMap } from '../util/parse';
import { dur } from './figures';

/** How long an exam takes, and how much time this week had for them. */
export const TimeSpent = ({ summary }: { summary: JsonMap }) => (
  <Row gap={10} padding={[10, 14]} radius={14} background="teal-wash">
    <Icon of={Timer} size={20} color="primary" />
    <Text note grow>
      {`গড় সময়/পরীক্ষা: ${dur(summary.avg_time_sec)}  ·  এই সপ্তাহে: ${dur(summary.week_time_sec)}`}
    </Text>
  </Row>
);

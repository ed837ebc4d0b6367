/*
 * Shows the six figures of an exam's statistics and, below them, whether they are final or still
 * provisional. All of it is derived from the stats map on each render.
 */
import {
  BadgeCheck,
  ChartNoAxesColumn,
  CircleCheck,
  Clock,
  Medal,
  Target,
  Trophy,
  Users,
} from 'lucide-react';
import { Figure, Figures } from '../kit/look/figure';
import { Icon } from '../kit/look/icon';
import { Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asFlag, asText, type JsonMap } from '../util/parse';

/** How everybody did, and where the student stands among them. */
export function StatisticsBoard({ stats }: { stats: JsonMap }) {
  // The share that passes is taken as 10 when the reply does not name one; it appears in both
  // versions of the sentence below.
  const passPercent = asText(stats.pass_percent ?? 10);
  // One flag picks the icon, the colour and the wording together, so the three cannot disagree.
  const isFinal = asFlag(stats.is_final);
  // Only null and undefined become a dash; a top score of 0 is still told as a number.
  // Participants and passes default to 0 before they get here, so those two never show the dash.
  const told = (value: unknown) => asText(value ?? '—');
  return (
    <Column gap={8}>
      <Figures>
        <Figure icon={Users} label="পরীক্ষা দিয়েছে" value={told(stats.participants ?? 0)} />
        <Figure icon={Trophy} label="সর্বোচ্চ নম্বর" value={told(stats.top_score)} />
        <Figure icon={Medal} label="আমার পজিশন" value={told(stats.my_rank)} color="primary" />
        <Figure
          icon={CircleCheck}
          label="পাশ করেছে"
          value={told(stats.pass_count ?? 0)}
          color="teal"
        />
        <Figure icon={Target} label="কাট মার্ক" value={told(stats.cut_mark)} color="primary" />
        <Figure icon={ChartNoAxesColumn} label="গড় নম্বর" value={told(stats.avg_score)} />
      </Figures>
      <Row gap={8} align="start">
        <Icon of={isFinal ? BadgeCheck : Clock} size={17} color={isFinal ? 'teal' : 'deep-gold'} />
        <Text note color={isFinal ? 'teal' : 'deep-gold'} grow>
          {isFinal
            ? `চূড়ান্ত ফল — উপরের ${passPercent}% পাশ (কাট মার্কের সমান/বেশি)।`
            : `অস্থায়ী — পরীক্ষার সময় শেষ হলে চূড়ান্ত। উপরের ${passPercent}% পাশ।`}
        </Text>
      </Row>
    </Column>
  );
}

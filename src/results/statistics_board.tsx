import './statistics_board.css';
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
import type { ReactNode } from 'react';
import { type Colour, tone } from '../kit/look/box';
import { asFlag, asText, type JsonMap } from '../util/parse';

/** How everybody did, and where the student stands among them. */
export function StatisticsBoard({ stats }: { stats: JsonMap }) {
  const passPercent = asText(stats.pass_percent ?? 10);
  return (
    <section className="statistics">
      <dl>
        <Cell icon={<Users />} label="পরীক্ষা দিয়েছে" figure={stats.participants ?? 0} />
        <Cell icon={<Trophy />} label="সর্বোচ্চ নম্বর" figure={stats.top_score} />
        <Cell icon={<Medal />} label="আমার পজিশন" figure={stats.my_rank} color="primary" own />
        <Cell icon={<CircleCheck />} label="পাশ করেছে" figure={stats.pass_count ?? 0} color="teal" />
        <Cell icon={<Target />} label="কাট মার্ক" figure={stats.cut_mark} color="primary" />
        <Cell icon={<ChartNoAxesColumn />} label="গড় নম্বর" figure={stats.avg_score} />
      </dl>
      {asFlag(stats.is_final) ? (
        <Note icon={<BadgeCheck />} color="teal">
          চূড়ান্ত ফল — উপরের {passPercent}% পাশ (কাট মার্কের সমান/বেশি)।
        </Note>
      ) : (
        <Note icon={<Clock />} color="deep-gold">
          অস্থায়ী — পরীক্ষার সময় শেষ হলে চূড়ান্ত। উপরের {passPercent}% পাশ।
        </Note>
      )}
    </section>
  );
}

function Cell(props: {
  icon: ReactNode;
  label: string;
  figure: unknown;
  color?: Colour;
  /** The student's own, among everybody's. */
  own?: boolean;
}) {
  return (
    <div data-own={props.own || undefined} style={props.color && tone(props.color)}>
      <dt>{props.label}</dt>
      <dd>{asText(props.figure ?? '—')}</dd>
      {props.icon}
    </div>
  );
}

const Note = (props: { icon: ReactNode; color: Colour; children: ReactNode }) => (
  <p style={tone(props.color)}>
    {props.icon}
    <span>{props.children}</span>
  </p>
);

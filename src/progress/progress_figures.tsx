import './progress_figures.css';
import {
  Archive,
  Clock,
  Coins,
  Dumbbell,
  Gauge,
  type LucideIcon,
  NotebookPen,
  Target,
  Trophy,
} from 'lucide-react';
import { type Colour, tone } from '../kit/look/box';
import { FitText } from '../kit/look/fit_text';
import { IconSquare } from '../kit/look/icon_square';
import { Column } from '../kit/look/layout';
import { Heading } from '../kit/page/bar';
import { bn } from '../util/digits';
import type { JsonMap } from '../util/parse';
import { count, dur, pct } from './figures';

/** How much was done, and how well. */
export const ReportFigures = ({ stats, points }: { stats: JsonMap; points: unknown }) => (
  <div className="progress-figures" data-key="progress-stats">
    <div>
      <Tile icon={NotebookPen} label="পরীক্ষা দিয়েছেন" value={count(stats.exams)} color="teal" />
      <Tile icon={Dumbbell} label="অনুশীলন" value={count(stats.practices)} color="primary" />
      <Tile icon={Archive} label="আর্কাইভ" value={count(stats.archives)} color="muted" />
      <Tile icon={Gauge} label="গড় নম্বর" value={pct(stats.avg_percent, 1)} color="primary" />
      <Tile icon={Trophy} label="সেরা ফল" value={pct(stats.best_percent)} color="deep-gold" />
      <Tile icon={Target} label="নির্ভুলতা" value={pct(stats.accuracy, 1)} color="teal" />
      <Tile icon={Clock} label="মোট সময়" value={dur(stats.time_sec)} color="muted" />
      <Tile icon={Coins} label="পয়েন্ট" value={count(points)} color="deep-gold" />
    </div>
  </div>
);

/** The same in short, where there is no full report. */
export const SummaryFigures = ({ summary }: { summary: JsonMap }) => (
  <Column gap={10}>
    <Heading>আমার অগ্রগতি</Heading>
    <div className="progress-figures" data-three>
      <div>
        <Tile
          icon={NotebookPen}
          label="মোট পরীক্ষা"
          value={count(summary.total_attempts)}
          color="teal"
        />
        <Tile
          icon={Target}
          label="গড় সঠিকতা"
          value={`${bn(summary.avg_accuracy ?? 0)}%`}
          color="primary"
        />
        <Tile icon={Clock} label="মোট সময়" value={dur(summary.total_time_sec)} color="deep-gold" />
      </div>
    </div>
  </Column>
);

interface TileProps {
  icon: LucideIcon;
  label: string;
  value: string;
  color: Colour;
}

const Tile = ({ icon, label, value, color }: TileProps) => (
  <div className="progress-figure" style={tone(color)}>
    <IconSquare icon={icon} color={color} />
    <div>
      <FitText size={20}>{value}</FitText>
      <small>{label}</small>
    </div>
  </div>
);

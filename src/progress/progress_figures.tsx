import { Archive, Clock, Coins, Dumbbell, Gauge, NotebookPen, Target, Trophy } from 'lucide-react';
import { Figure, Figures } from '../kit/look/figure';
import { Column } from '../kit/look/layout';
import { Heading } from '../kit/page/bar';
import { bn } from '../util/digits';
import type { JsonMap } from '../util/parse';
import { pct } from '../util/percent';
import { count, dur } from './figures';

/** How much was done, and how well. */
export const ReportFigures = ({ stats, points }: { stats: JsonMap; points: unknown }) => (
  <Figures data-key="progress-stats">
    <Figure icon={NotebookPen} label="পরীক্ষা দিয়েছেন" value={count(stats.exams)} color="teal" />
    <Figure icon={Dumbbell} label="অনুশীলন" value={count(stats.practices)} color="primary" />
    <Figure icon={Archive} label="আর্কাইভ" value={count(stats.archives)} color="muted" />
    <Figure icon={Gauge} label="গড় নম্বর" value={pct(stats.avg_percent, 1)} color="primary" />
    <Figure icon={Trophy} label="সেরা ফল" value={pct(stats.best_percent)} color="deep-gold" />
    <Figure icon={Target} label="নির্ভুলতা" value={pct(stats.accuracy, 1)} color="teal" />
    <Figure icon={Clock} label="মোট সময়" value={dur(stats.time_sec)} color="muted" />
    <Figure icon={Coins} label="পয়েন্ট" value={count(points)} color="deep-gold" />
  </Figures>
);

/** How much was done, and how well, in short: where there is no full report. */
export const SummaryFigures = ({ summary }: { summary: JsonMap }) => (
  <Column gap={10}>
    <Heading>আমার অগ্রগতি</Heading>
    <Figures>
      <Figure
        icon={NotebookPen}
        label="মোট পরীক্ষা"
        value={count(summary.total_attempts)}
        color="teal"
      />
      <Figure
        icon={Target}
        label="গড় সঠিকতা"
        value={`${bn(summary.avg_accuracy ?? 0)}%`}
        color="primary"
      />
      <Figure icon={Clock} label="মোট সময়" value={dur(summary.total_time_sec)} color="deep-gold" />
    </Figures>
  </Column>
);

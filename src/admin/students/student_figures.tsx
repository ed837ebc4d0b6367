/*
 * Lays out a student's totals as a grid of labelled figures. The values arrive untyped in one map,
 * and each is formatted by its kind: counts and minutes in Bengali digits, averages through pct,
 * and money through asCount and groupedBnMoney. Missing counts become 0 here, while missing
 * percentages are left for pct to deal with.
 */
import {
  Archive,
  Banknote,
  ClipboardCheck,
  NotebookPen,
  Percent,
  Target,
  Timer,
  Trophy,
} from 'lucide-react';
import { Figure, Figures } from '../../kit/look/figure';
import { bn } from '../../util/digits';
import { groupedBnMoney } from '../../util/money';
import { asInt, type JsonMap } from '../../util/parse';
import { pct } from '../../util/percent';
import { asCount } from '../shared/figures';

/** What the student has done here, how well, and what they have paid. */
export const StudentFigures = ({ stats }: { stats: JsonMap }) => (
  <Figures data-key="student-figures">
    <Figure icon={ClipboardCheck} label="পরীক্ষা দিয়েছে" value={bn(stats.exams ?? 0)} color="teal" />
    <Figure icon={NotebookPen} label="অনুশীলন" value={bn(stats.practices ?? 0)} color="primary" />
    <Figure icon={Archive} label="আর্কাইভ" value={bn(stats.archives ?? 0)} color="muted" />
    <Figure icon={Percent} label="গড় নম্বর" value={pct(stats.avg_percent, 1)} color="primary" />
    <Figure icon={Trophy} label="সেরা ফল" value={pct(stats.best_percent)} color="gold" />
    <Figure icon={Target} label="নির্ভুলতা" value={pct(stats.accuracy, 1)} color="teal" />
    <Figure icon={Timer} label="মোট সময়" value={minutes(stats.time_sec)} color="muted" />
    <Figure
      icon={Banknote}
      label="মোট দিয়েছেন"
      value={groupedBnMoney(asCount(stats.spent))}
      color="deep-gold"
    />
  </Figures>
);

/**
 * Whole minutes only, with the rest cut off and not rounded: 3599 seconds give 59, and 59 seconds
 * give 0. A time that asInt can't read counts as 0.
 */
const minutes = (seconds: unknown) => `${bn(Math.trunc((asInt(seconds) ?? 0) / 60))} মিনিট`;

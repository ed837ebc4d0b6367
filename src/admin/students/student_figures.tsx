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
import { bn } from '../../util/digits';
import { asInt, type JsonMap } from '../../util/parse';
import { pct } from '../../util/percent';
import { DeskFigure, DeskFigures } from '../shared/desk_figure';
import { taka } from '../shared/figures';

/** What the student has done here, how well, and what they have paid. */
export const StudentFigures = ({ stats }: { stats: JsonMap }) => (
  <DeskFigures data-key="student-figures">
    <DeskFigure
      icon={ClipboardCheck}
      label="পরীক্ষা দিয়েছে"
      value={bn(stats.exams ?? 0)}
      color="teal"
    />
    <DeskFigure
      icon={NotebookPen}
      label="অনুশীলন"
      value={bn(stats.practices ?? 0)}
      color="primary"
    />
    <DeskFigure icon={Archive} label="আর্কাইভ" value={bn(stats.archives ?? 0)} color="muted" />
    <DeskFigure icon={Percent} label="গড় নম্বর" value={pct(stats.avg_percent, 1)} color="primary" />
    <DeskFigure icon={Trophy} label="সেরা ফল" value={pct(stats.best_percent)} color="gold" />
    <DeskFigure icon={Target} label="নির্ভুলতা" value={pct(stats.accuracy, 1)} color="teal" />
    <DeskFigure icon={Timer} label="মোট সময়" value={minutes(stats.time_sec)} color="muted" />
    <DeskFigure icon={Banknote} label="মোট দিয়েছেন" value={taka(stats.spent)} color="deep-gold" />
  </DeskFigures>
);

const minutes = (seconds: unknown) => `${bn(Math.trunc((asInt(seconds) ?? 0) / 60))} মিনিট`;

/*
 * Draws the summary of an exam's scripts as a row of figures. The counts and marks are read by key
 * from the loosely typed `of`, while `atSecond` is counted by the caller. The figures for the
 * second round, returned scripts and published results appear only when they are not zero.
 */
import {
  ChartNoAxesColumn,
  CircleCheckBig,
  Hourglass,
  Inbox,
  Megaphone,
  RotateCcw,
  Trophy,
  UserCheck,
} from 'lucide-react';
import { Figure, Figures } from '../../kit/look/figure';
import { asNum, asText, type JsonMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';

/**
 * How many scripts there are, and what has come of them. `atSecond` of those that are left wait for a
 * second examiner.
 */
export function ScriptFigures({ of, atSecond }: { of: JsonMap; atSecond: number }) {
  const count = (key: string) => asText(of[key]) || '0';
  // Only null or undefined gives the dash. An average of 0 is a real result and is written as 0
  // over the full marks.
  const mark = (key: string) =>
    of[key] == null ? '—' : `${markText(of[key])}/${markText(of.full)}`;
  // A count that can't be read as a number is taken as 0, which hides its figure.
  const has = (key: string) => (asNum(of[key]) ?? 0) !== 0;
  return (
    <Figures>
      <Figure icon={Inbox} label="জমা" value={count('total')} />
      <Figure icon={CircleCheckBig} label="দেখা শেষ" value={count('checked')} color="green" />
      <Figure icon={Hourglass} label="বাকি" value={count('pending')} color="orange" />
      {atSecond > 0 && (
        <Figure
          icon={UserCheck}
          label="এর মধ্যে ২য় পরীক্ষায়"
          value={String(atSecond)}
          color="second-round"
        />
      )}
      {has('returned') && <Figure icon={RotateCcw} label="ফেরত" value={count('returned')} />}
      <Figure icon={ChartNoAxesColumn} label="গড় নম্বর" value={mark('avg')} />
      <Figure icon={Trophy} label="সর্বোচ্চ" value={mark('max')} />
      {has('published') && <Figure icon={Megaphone} label="ফল প্রকাশিত" value={count('published')} />}
    </Figures>
  );
}

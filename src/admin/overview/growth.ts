import type { Color } from '../../kit/look/box';
import { grouped } from '../../util/digits';
import { groupedMoney } from '../../util/money';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';

/** What the chart of the last days can show. */
export const MEASURES = [
  { key: 'revenue', label: 'আয়', write: groupedMoney, color: 'brand' },
  { key: 'exams', label: 'পরীক্ষা', write: grouped, color: 'teal' },
  { key: 'users', label: 'নতুন', write: grouped, color: 'purple' },
] as const satisfies {
  key: string;
  label: string;
  write: (value: number) => string;
  color: Color;
}[];

type Measure = (typeof MEASURES)[number];

/** One measure of the last days, the latest last. */
interface Series {
  days: { value: number; label: string }[];
  largest: number;
  total: number;
}

/** One measure out of the overview's reply; without days where the reply has none. */
export function seriesOf({ growth }: JsonMap, key: Measure['key']): Series {
  const days = asList(growth).map((day) => {
    const told = asMap(day);
    return { value: asCount(told[key]), label: asText(told.date) };
  });
  return {
    days,
    largest: days.reduce((most, { value }) => Math.max(most, value), 0),
    total: days.reduce((sum, { value }) => sum + value, 0),
  };
}

/** The height of a chart's bar in pixels, at most `most`. The smallest value can still be seen. */
export const barHeight = (value: number, { largest }: Series, most: number): number =>
  largest < 1 ? 2 : Math.min(most, Math.max(2, (value / largest) * most));

export const summaryOf = ({ total, largest }: Series, { write }: Measure): string =>
  ['১৪ দিন', `মোট ${write(total)}`, `সর্বোচ্চ ${write(largest)}`].join('  ·  ');

import type { ChartColumn } from '../../kit/look/column_chart';
import { bn } from '../../util/digits';
import { asInt, asText, type JsonMap } from '../../util/parse';
import { numberOf, pct } from '../../util/percent';

/**
 * A student's weeks beside each other. The busiest one is as high as `tallest`, in pixels; one with
 * anything in it is never lost. `what` is what they count.
 */
export function weekColumns(
  weeks: readonly JsonMap[],
  tallest: number,
  what: string,
): ChartColumn[] {
  const counts = weeks.map(({ exams }) => Math.max(0, asInt(exams) ?? 0));
  const most = Math.max(1, ...counts);
  return weeks.map((week, at) => {
    const exams = counts[at]!;
    const percent = numberOf(week.percent);
    const label = asText(week.label);
    const average = percent === null ? '' : `, গড় ${pct(percent, 1)}`;
    return {
      figure: percent === null ? undefined : bn(percent.toFixed(0)),
      height: exams === 0 ? 3 : Math.max(6, (exams / most) * tallest),
      none: exams === 0,
      fade: 80,
      label,
      tip: `${label} — ${bn(exams)}টি ${what}${average}`,
    };
  });
}

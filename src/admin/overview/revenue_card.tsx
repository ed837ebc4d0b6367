/*
 * Shows the earnings as amounts, with small bars for the days beside the total. The amounts are
 * read straight from the reply by key, while the bars come from seriesOf with the revenue key, the
 * same source that GrowthTrend draws from.
 */
import './revenue_card.css';
import { FitText } from '../../kit/look/fit_text';
import { groupedMoney } from '../../util/money';
import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';
import { barHeight, seriesOf } from './growth';

/** What the service has earned: in all, this month and today, and on each of the last days. */
export function RevenueCard({ reply }: { reply: JsonMap }) {
  // Takes the key of an amount in the reply, not the amount. The payers below are people, so they
  // go through asCount alone.
  const taka = (key: string) => groupedMoney(asCount(reply[key]));
  return (
    <section className="revenue-card">
      <header>
        ব্যবসার নাড়ি<small>গত ১৪ দিন</small>
      </header>
      <div className="revenue-total">
        <div>
          <small>মোট আয়</small>
          <FitText size={30}>{taka('revenue_total')}</FitText>
        </div>
        <RevenueDays reply={reply} />
      </div>
      <div className="revenue-parts">
        <Part label="আজ" value={taka('revenue_today')} />
        <Part label="এ মাসে" value={taka('revenue_month')} />
        <Part label="ক্রেতা" value={`${asCount(reply.payers)} জন`} />
      </div>
    </section>
  );
}

const Part = ({ label, value }: { label: string; value: string }) => (
  <div className="revenue-part">
    <small>{label}</small>
    <FitText size={15}>{value}</FitText>
  </div>
);

/**
 * The bars have no text of their own, so they are hidden from screen readers.
 */
function RevenueDays({ reply }: { reply: JsonMap }) {
  // Without days just the bars are left out; the total beside them stays. Each height is reckoned
  // against the whole series, which is why barHeight gets it along with the value.
  const series = seriesOf(reply, 'revenue');
  if (series.days.length === 0) return null;
  return (
    <div className="revenue-days" aria-hidden="true">
      {series.days.map(({ value }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a day is known by its place
        <i key={at} style={{ height: barHeight(value, series, 32) }} />
      ))}
    </div>
  );
}

/*
 * Draws the head of the full report: who the student is, the overall average in large figures, and
 * how recent weeks compare with earlier ones. Most personal details are turned into text first,
 * and one that comes out empty is left out together with its pill or column. Change draws the
 * badge beside the average from the sign and size of the difference.
 */
import './report_head.css';
import { CalendarDays, History, TrendingDown, TrendingUp } from 'lucide-react';
import { FitText } from '../kit/look/fit_text';
import { Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import { asFlag, asText, type JsonMap } from '../util/parse';
import { numberOf, pct } from '../util/percent';
import { initial } from './figures';

interface Props {
  user: JsonMap;
  stats: JsonMap;
  /** The average of the last four weeks and of the four before; null while there are too few. */
  compared: JsonMap | null;
}

/** Whose report it is, and the one figure that matters most. */
export function ReportHead({ user, stats, compared }: Props) {
  // The general word stands in only for null or undefined; an empty name is not replaced. The
  // initial is taken from `user.name` itself, not from this fallback.
  const name = user.name == null ? 'শিক্ষার্থী' : asText(user.name);
  // As text, an empty id draws nothing in the `&&` below. A number would not do there, since React
  // prints a 0.
  const id = asText(user.id);
  const track = asText(user.target_track);
  return (
    <section className="progress-head" data-key="progress-hero">
      <Row gap={12}>
        <span className="progress-initial" aria-hidden>
          {initial(asText(user.name))}
        </span>
        <Column grow gap={4}>
          <Text lines={1} heading={2}>
            {name}
          </Text>
          <Row gap={6} wrap>
            {id && <Pill color="white">{`ID ${id}`}</Pill>}
            {asFlag(user.is_premium) && <Pill color="white">প্রিমিয়াম</Pill>}
            {track && <Pill color="white">{track}</Pill>}
          </Row>
        </Column>
      </Row>
      <div className="progress-average">
        <Row justify="between" gap={8} minHeight={26}>
          <Text weight={600}>গড় নম্বর</Text>
          {compared && <Change by={numberOf(compared.delta)} />}
        </Row>
        <div data-key="progress-avg">
          <FitText size={44}>{pct(stats.avg_percent, 1)}</FitText>
        </div>
        <small>
          {compared
            ? `শেষ ৪ সপ্তাহ ${pct(compared.recent, 1)} · আগের ৪ সপ্তাহ ${pct(compared.prior, 1)}`
            : 'আরও কয়েক সপ্তাহ পরীক্ষা দিলে উন্নতির তুলনা দেখা যাবে'}
        </small>
      </div>
      <Row gap={6} wrap>
        {asText(user.joined_label) && (
          <Column grow minWidth={230}>
            <small>
              <CalendarDays />
              {`যোগ দিয়েছেন ${asText(user.joined_label)}`}
            </small>
          </Column>
        )}
        {asText(stats.last_at_label) && (
          <Column grow minWidth={230}>
            <small>
              <History />
              {`শেষ পরীক্ষা ${asText(stats.last_at_label)}`}
            </small>
          </Column>
        )}
      </Row>
    </section>
  );
}

/**
 * Arrow and word carry the direction, so the figure itself has no sign: -2.34 gives the falling
 * arrow with 2.3, and 2.34 the rising one with the same 2.3.
 */
function Change({ by }: { by: number | null }) {
  // A comparison can come without a readable difference. Then only the badge is missing, and the
  // line under the average still names both periods.
  if (by === null) return null;
  const isDown = by < 0;
  // The capital letter matters: JSX takes a lower-case name for an HTML tag, not for a component
  // held in a variable.
  const Arrow = isDown ? TrendingDown : TrendingUp;
  // React would write `false` out as the text "false" in a data attribute, which a selector for
  // its mere presence would match. Undefined leaves the attribute off.
  return (
    <span className="progress-change" data-down={isDown || undefined}>
      <Arrow size={16} />
      {`${bn(Math.abs(by).toFixed(1))}% ${isDown ? 'কমেছে' : 'উন্নতি'}`}
    </span>
  );
}

/*
 * Renders the score, the verdict and the three answer counts of one attempt from loosely typed
 * maps. ScoreCard does all the reading of the maps and hands plain values to Verdict, while Count
 * converts its own figure.
 */
import './score_card.css';
import { Check, X } from 'lucide-react';
import { Text } from '../kit/look/text';
import { asFlag, asText, type JsonMap } from '../util/parse';

/** What the student reached; whether that is enough is told where there is a mark to reach. */
export function ScoreCard(props: { event: JsonMap; attempt: JsonMap; stats: JsonMap }) {
  // The verdict hangs on cut_mark being neither null nor undefined, so a cut mark of 0 still gets
  // one.
  const { event, attempt, stats } = props;
  return (
    <section className="score-card">
      <Text align="center" lines={2} heading={2}>
        {asText(event.title)}
      </Text>
      <div className="score">
        {asText(attempt.score)}
        <small>{` / ${asText(attempt.total_marks)}`}</small>
      </div>
      {stats.cut_mark != null && (
        <Verdict passed={asFlag(stats.i_passed)} cutMark={asText(stats.cut_mark)} />
      )}
      <dl>
        <Count of="correct" label="সঠিক" figure={attempt.correct} />
        <Count of="wrong" label="ভুল" figure={attempt.wrong} />
        <Count of="blank" label="খালি" figure={attempt.blank} />
      </dl>
    </section>
  );
}

/**
 * React writes a false data attribute out as "false", which a bare attribute selector would still
 * match; undefined leaves it off.
 */
const Verdict = ({ passed, cutMark }: { passed: boolean; cutMark: string }) => (
  <div className="verdict" data-passed={passed || undefined}>
    {passed ? <Check size={18} /> : <X size={18} />}
    <b>{passed ? 'পাশ' : 'ফেল'}</b>
    <span>কাট মার্ক {cutMark}</span>
  </div>
);

/**
 * The value of "of" only lands in data-of, as a hook for styling; the visible word is the label.
 */
const Count = ({ of, label, figure }: { of: string; label: string; figure: unknown }) => (
  <div data-of={of}>
    <dt>{label}</dt>
    <dd>{asText(figure)}</dd>
  </div>
);

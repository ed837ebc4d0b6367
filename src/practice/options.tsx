import './options.css';
import { Circle } from 'lucide-react';
import { type Color, tone } from '../kit/look/box';
import { Column } from '../kit/look/layout';
import { RichLine } from '../question_text/rich_text';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { type Outcome, OutcomeMark, outcomeOf } from '../widgets/questions/outcome';

interface Props {
  question: JsonMap;
  /** What the student chose, where that is told. */
  chosen?: number | null;
  /** The color of the right option. */
  color: Color;
}

/** The options of a question whose answer is known. */
export function Options({ question, chosen = null, color }: Props) {
  return (
    <Column gap={7}>
      {asList(question.options).map((item, place) => {
        const option = asMap(item);
        const outcome = outcomeOf(option.id, question.correct_option_id, chosen);
        return (
          <Option
            // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
            key={place}
            text={asText(option.text)}
            outcome={outcome}
            color={outcome === 'wrong' ? 'error' : color}
          />
        );
      })}
    </Column>
  );
}

function Option({ text, outcome, color }: { text: string; outcome?: Outcome; color: Color }) {
  return (
    <div className="answer-option" data-marked={Boolean(outcome) || undefined} style={tone(color)}>
      {outcome ? <OutcomeMark of={outcome} size={18} /> : <Circle size={18} />}
      <RichLine text={text} size={15} height={1.4} grow />
      {outcome === 'wrong' && <small>আপনার উত্তর</small>}
    </div>
  );
}

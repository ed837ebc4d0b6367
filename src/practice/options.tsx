import './options.css';
import { Circle, CircleCheck, CircleX } from 'lucide-react';
import { type Colour, tone } from '../kit/look/box';
import { Column } from '../kit/look/layout';
import { RichLine } from '../question_text/rich_text';
import { asId, asList, asMap, asText, type JsonMap } from '../util/parse';

interface Props {
  question: JsonMap;
  /** What the student chose, where that is told. */
  chosen?: number | null;
  /** The colour of the right one. */
  color: Colour;
}

/** The options of a question whose answer is known. */
export function Options({ question, chosen = null, color }: Props) {
  const right = asId(question.correct_option_id);
  return (
    <Column gap={7}>
      {asList(question.options).map((item, place) => {
        const option = asMap(item);
        const id = asId(option.id);
        const mark =
          id === null ? undefined : id === right ? 'right' : id === chosen ? 'wrong' : undefined;
        return (
          <Option
            // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
            key={place}
            text={asText(option.text)}
            mark={mark}
            color={mark === 'wrong' ? 'error' : color}
          />
        );
      })}
    </Column>
  );
}

/** `mark`: the right one, or the wrong one that was chosen. */
function Option({ text, mark, color }: { text: string; mark?: 'right' | 'wrong'; color: Colour }) {
  const Icon = mark === 'right' ? CircleCheck : mark === 'wrong' ? CircleX : Circle;
  return (
    <div className="answer-option" data-marked={Boolean(mark) || undefined} style={tone(color)}>
      <Icon size={18} aria-label={mark === 'right' ? 'সঠিক উত্তর' : undefined} />
      <RichLine text={text} size={15} height={1.4} grow />
      {mark === 'wrong' && <small>আপনার উত্তর</small>}
    </div>
  );
}

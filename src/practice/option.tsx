import './option.css';
import { Circle, CircleCheck, CircleX } from 'lucide-react';
import { type Colour, tone } from '../kit/look/box';
import { RichLine } from '../question_text/rich_text';
import { asText } from '../util/parse';

interface Props {
  text: unknown;
  /** The right one, or the wrong one that was chosen. */
  mark?: 'right' | 'wrong';
  /** The colour of its mark. */
  color?: Colour;
}

/** An option of a question whose answer is known. */
export function Option({ text, mark, color }: Props) {
  const Icon = mark === 'right' ? CircleCheck : mark === 'wrong' ? CircleX : Circle;
  return (
    <div
      className="answer-option"
      data-marked={Boolean(mark) || undefined}
      style={color && tone(color)}
    >
      <Icon size={18} aria-label={mark === 'right' ? 'সঠিক উত্তর' : undefined} />
      <RichLine text={asText(text)} size={15} height={1.4} grow />
      {mark === 'wrong' && <small>আপনার উত্তর</small>}
    </div>
  );
}

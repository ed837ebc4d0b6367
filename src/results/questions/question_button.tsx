import './question_button.css';
import type { ReactNode } from 'react';
import { type Color, tone } from '../../kit/look/box';
import { usePress } from '../../kit/look/button';

/** One of the small things to do with a question. */
export function QuestionButton(props: {
  children: ReactNode;
  icon: ReactNode;
  /** When it answers a promise, no press counts until a moment after its end. */
  onPress: () => unknown;
  /** Its name, where its words are only a figure. */
  label?: string;
  /** For one that stays on or off. */
  on?: boolean;
  /** Its color while it is on. */
  tone?: Color;
  disabled?: boolean;
}) {
  const [work, press] = usePress(props.onPress);
  return (
    <button
      type="button"
      className="question-button"
      style={props.tone && tone(props.tone)}
      aria-label={props.label}
      aria-pressed={props.on}
      // Not `disabled`, which would take the focus from whoever pressed it by key.
      aria-disabled={props.disabled || work !== 'none' || undefined}
      onClick={props.disabled ? undefined : press}
    >
      {props.icon}
      {props.children}
    </button>
  );
}

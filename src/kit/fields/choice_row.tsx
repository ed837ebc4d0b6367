import './choice_row.css';
import type { ReactNode } from 'react';

export interface ChoiceRowProps {
  /** The row's words; a tap on them counts too. */
  label?: ReactNode;
  /** A smaller line below the label. */
  note?: ReactNode;
  leading?: ReactNode;
  trailing?: ReactNode;
  disabled?: boolean;
  /** Its name for people who hear the page, where no label stands beside it. */
  'aria-label'?: string;
  'data-key'?: string;
}

/** A mark to set, with its words. Where it stands in a card that can be pressed, the tap is its own. */
export function ChoiceRow(
  props: ChoiceRowProps & { mark: ReactNode; atEnd?: boolean; framed?: boolean; busy?: boolean },
) {
  const { label, note, leading, trailing, mark, atEnd } = props;
  return (
    // biome-ignore lint/a11y: the mark inside is the control; this only keeps its taps from the card
    <label
      className="k-choice"
      data-framed={props.framed || undefined}
      data-disabled={props.disabled || undefined}
      data-busy={props.busy || undefined}
      onClick={(event) => event.stopPropagation()}
    >
      {!atEnd && mark}
      {leading}
      {(label || note) && (
        <span className="k-choice-text">
          {label}
          {note && <small>{note}</small>}
        </span>
      )}
      {trailing}
      {atEnd && mark}
    </label>
  );
}

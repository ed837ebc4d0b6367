import './field.css';
import type { ReactNode } from 'react';
import { type Color, groundColor } from '../look/box';

/** What every field of the kit can wear. */
export interface FieldLook {
  /** Stands in the empty field and moves up to its edge when there is something in it. */
  label?: string;
  /** A line below the field. */
  helper?: ReactNode;
  /** What is wrong, in place of the helper line; `true` only marks the field. */
  error?: ReactNode;
  leading?: ReactNode;
  trailing?: ReactNode;
  /** `trailing` is two buttons, which take more room. */
  twoTrailing?: boolean;
  /** Lower, with smaller text, for tight rows; in a form, only where all of its fields are. */
  small?: boolean;
  disabled?: boolean;
  /** Its ground, where it stands out among others. */
  fill?: Color;
}

interface FrameProps extends FieldLook {
  /** The element that the label names. */
  id: string;
  filled: boolean;
  /** At the end of the line below, such as how much of a limit is used. */
  count?: ReactNode;
  children: ReactNode;
}

const noteOf = ({ error, helper }: FieldLook): ReactNode =>
  error && error !== true ? error : helper;

/** The id of a field's lines below, for `aria-describedby`; none when there are none. */
export const noteId = (id: string, look: FieldLook, count?: ReactNode): string | undefined =>
  noteOf(look) || count ? `${id}-note` : undefined;

/** The box around a field: its edge with the floating label, and the lines below. */
export function FieldFrame({ id, label, count, children, ...look }: FrameProps) {
  const note = noteOf(look);
  const wrong = Boolean(look.error);
  return (
    <div
      className={look.small ? 'k-field' : 'k-field k-field-usual'}
      data-disabled={look.disabled || undefined}
      data-error={wrong || undefined}
      data-labelled={Boolean(label) || undefined}
    >
      <div
        className="k-field-box"
        data-filled={look.filled || undefined}
        data-leading={Boolean(look.leading) || undefined}
        data-trailing={look.trailing ? (look.twoTrailing ? 'two' : 'one') : undefined}
        style={look.fill && { background: groundColor(look.fill) }}
      >
        {look.leading && <span className="k-field-leading">{look.leading}</span>}
        {children}
        {look.trailing && (
          // biome-ignore lint/a11y/noStaticElementInteractions: a press on a button leaves the keyboard up
          <span className="k-field-trailing" onMouseDown={(event) => event.preventDefault()}>
            {look.trailing}
          </span>
        )}
        {label && (
          <label id={`${id}-label`} htmlFor={id} className="k-field-label">
            {label}
          </label>
        )}
        <fieldset className="k-field-edge" aria-hidden>
          {label && (
            <legend>
              <span>{label}</span>
            </legend>
          )}
        </fieldset>
      </div>
      {(note || count) && (
        <div id={`${id}-note`} className="k-field-note">
          <span role={wrong ? 'alert' : undefined}>{note}</span>
          {count && <span className="k-field-count">{count}</span>}
        </div>
      )}
    </div>
  );
}

import { type ReactNode, useId } from 'react';
import { usePress } from '../look/button';
import { FieldFrame, type FieldLook, noteId } from './field_frame';

interface FieldButtonProps extends FieldLook {
  /** What the field holds; nothing when it is empty. */
  text: ReactNode;
  /** Seen while it is empty. */
  hint?: string;
  onPress: (pressed: HTMLElement) => unknown;
  'aria-label'?: string;
  'data-key'?: string;
  opens: 'menu' | 'dialog';
}

/** A field that is not typed into: a press opens what its content is chosen from. */
export function FieldButton({ text, hint, opens, ...field }: FieldButtonProps) {
  const id = useId();
  const [work, press] = usePress(field.onPress);
  const filled = text !== undefined && text !== null && text !== '';
  const name = field.label ? `${id}-label` : `${id}-name`;
  return (
    <FieldFrame {...field} id={id} filled={filled || Boolean(hint)}>
      <button
        type="button"
        id={id}
        className="k-field-input k-field-button"
        disabled={field.disabled}
        data-key={field['data-key']}
        data-empty={!filled || undefined}
        aria-haspopup={opens}
        aria-disabled={work !== 'none' || undefined}
        aria-labelledby={`${name} ${id}-text`}
        aria-describedby={noteId(id, field)}
        onClick={press}
      >
        {!field.label && (
          <span id={`${id}-name`} hidden>
            {field['aria-label']}
          </span>
        )}
        <span id={`${id}-text`}>{filled ? text : hint}</span>
      </button>
    </FieldFrame>
  );
}

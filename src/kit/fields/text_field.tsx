import {
  type ChangeEvent,
  type ClipboardEvent,
  type CSSProperties,
  type Ref,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { bn } from '../../util/digits';
import { textLength } from '../../util/text';
import { FieldFrame, type FieldLook, noteId } from './field_frame';
import {
  type Input,
  type Selection,
  selectionOf,
  type TextFieldHandle,
  useEnter,
  useFieldHandle,
  useSelectAll,
} from './field_handle';
import { keepTyped } from './typed_text';

export interface TextFieldProps extends FieldLook {
  value: string;
  onChange: (text: string) => void;
  /** Seen while the field is empty. */
  hint?: string;
  /** Several lines: exactly so many, or growing with the text from the first number to the second. */
  lines?: number | readonly [from: number, to: number];
  /** The most characters that a reader may count in it. */
  limit?: number;
  /** Whether the limit is shown below; it is, unless told otherwise. */
  counter?: boolean;
  /**
   * Lets digits in and nothing else: for codes and the like; an amount wants a `NumberField`. Bengali
   * ones turn into the ASCII ones that the backend reads.
   */
  digits?: boolean;
  /** What the text has to look like, whole, before a `Form` around the field is sent. */
  pattern?: string;
  /** A `Form` was not sent because of this field. */
  onInvalid?: () => void;
  /** A password that the browser may fill in and offer to keep. */
  password?: 'hidden' | 'shown';
  /** Dots in place of the text, and nobody offers to keep it: for the keys of other services. */
  obscured?: boolean;
  /** What Enter and the keyboard's action key do, in place of sending a `Form` around the field. */
  onSubmit?: () => unknown;
  onFocusChange?: (focused: boolean) => void;
  /** Hears what is pasted before the field takes its plain text, unless the event's default is prevented. */
  onPaste?: (event: ClipboardEvent<Input>) => void;
  autoFocus?: boolean;
  /**
   * All of it is selected when somebody comes to it, to be typed over or copied. A number always is, until
   * they have typed one themselves: a tap before the 0 that stood there would make 350 of it 3500.
   */
  selectAll?: boolean;
  name?: string;
  inputMode?: 'text' | 'numeric' | 'decimal' | 'tel' | 'email' | 'url' | 'search' | 'none';
  autoComplete?: string;
  autoCapitalize?: 'none' | 'words' | 'characters';
  enterKeyHint?: 'done' | 'go' | 'next' | 'search' | 'send' | 'enter';
  /** How the text itself looks, where it differs from other fields. */
  textStyle?: CSSProperties;
  /** Its name for people who hear the page, where no label shows it. */
  'aria-label'?: string;
  'data-key'?: string;
  ref?: Ref<TextFieldHandle>;
}

/**
 * A text that a person types. The owner keeps it, and hears only what the field's rules allow; what
 * the person sees is left alone until the input method has finished its word.
 */
export function TextField(props: TextFieldProps) {
  const { value, lines, limit, digits } = props;
  const id = useId();
  const input = useRef<Input>(null);
  const left = useRef<Selection | null>(null);
  /**
   * Set while an input method puts a word together: the text that it shows, and the owner's. Also where
   * the owner has corrected it, it is shown as typed until the word is done.
   */
  const [composed, setComposed] = useState<{ shown: string; owned?: string } | null>(null);
  if (composed && composed.owned === undefined) setComposed({ ...composed, owned: value });
  const shown = composed?.owned === value ? composed.shown : value;
  const inputMode = props.inputMode ?? (digits ? 'numeric' : undefined);
  const isNumber = inputMode === 'numeric' || inputMode === 'decimal';
  const typedHere = useRef<string>(null);

  const take = (field: Input, composing: boolean) => {
    const typed = { text: field.value, caret: field.selectionEnd ?? field.value.length };
    const kept = keepTyped(value, typed, { digits, limit });
    setComposed(composing ? { shown: typed.text } : null);
    if (!composing && kept.text !== typed.text) {
      field.value = kept.text;
      field.setSelectionRange(kept.caret, kept.caret);
    }
    typedHere.current = kept.text;
    if (kept.text !== value) props.onChange(kept.text);
  };

  useFieldHandle(props.ref, input, left, limit);
  useEnter(input, props.onSubmit);
  const coming = useSelectAll(() => props.selectAll || (isNumber && value !== typedHere.current));
  // Older web views lose the cursor of a password that is shown or hidden, unless it is laid out now.
  useLayoutEffect(() => {
    const field = input.current;
    if (props.password && field === document.activeElement) field?.getBoundingClientRect();
  }, [props.password]);

  const count =
    limit !== undefined && props.counter !== false
      ? `${bn(textLength(shown))}/${bn(limit)}`
      : undefined;
  const verbatim =
    props.password || props.obscured || props.inputMode === 'email' || props.inputMode === 'url';
  const common = {
    id,
    className: 'k-field-input',
    value: shown,
    placeholder: props.hint ?? '',
    name: props.name,
    disabled: props.disabled,
    inputMode,
    autoComplete: props.autoComplete ?? 'off',
    autoCapitalize: props.autoCapitalize ?? (verbatim ? 'none' : undefined),
    spellCheck: verbatim ? false : undefined,
    enterKeyHint: props.enterKeyHint,
    autoFocus: props.autoFocus,
    'data-key': props['data-key'],
    'aria-label': props['aria-label'] ?? (props.label ? undefined : props.hint),
    'aria-invalid': Boolean(props.error) || undefined,
    'aria-describedby': noteId(id, props, count),
    onInvalid: props.onInvalid,
    onPaste: props.onPaste,
    onChange: (event: ChangeEvent<Input>) =>
      take(event.currentTarget, (event.nativeEvent as InputEvent).isComposing),
    onCompositionEnd: (event: { currentTarget: Input }) => take(event.currentTarget, false),
    onMouseDown: coming.press,
    onClick: coming.pressed,
    onFocus: (event: { currentTarget: Input }) => {
      coming.focus(event);
      props.onFocusChange?.(true);
    },
    onBlur: ({ currentTarget: field }: { currentTarget: Input }) => {
      coming.leave();
      left.current = selectionOf(field);
      props.onFocusChange?.(false);
    },
  };
  return (
    <FieldFrame {...props} id={id} filled={shown !== ''} count={count}>
      {lines === undefined ? (
        <input
          {...common}
          ref={input as Ref<HTMLInputElement>}
          type={props.password === 'hidden' ? 'password' : 'text'}
          pattern={props.pattern}
          style={props.textStyle}
          data-obscured={props.obscured || undefined}
          data-enter={props.onSubmit ? 'own' : undefined}
        />
      ) : (
        <Lines text={shown || (props.hint ?? '')} lines={lines} look={props.textStyle}>
          <textarea {...common} ref={input as Ref<HTMLTextAreaElement>} rows={1} />
        </Lines>
      )}
    </FieldFrame>
  );
}

/** As high as the text, or the hint in its place, needs between the fewest and the most lines. */
function Lines(props: {
  text: string;
  lines: NonNullable<TextFieldProps['lines']>;
  look: CSSProperties | undefined;
  children: React.ReactNode;
}) {
  const { text, lines, look, children } = props;
  const [from, to] = typeof lines === 'number' ? [lines, lines] : lines;
  const most = Math.min(to, 10_000);
  return (
    <div
      className="k-field-lines"
      // Each of them is at least one line high, so the first ones are enough to find the height.
      data-text={text.split('\n', most).join('\n')}
      style={{ ...look, '--from': from, '--to': most } as CSSProperties}
    >
      {children}
    </div>
  );
}

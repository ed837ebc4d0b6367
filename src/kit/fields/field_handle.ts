import {
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react';
import { textLength } from '../../util/text';

export type Input = HTMLInputElement | HTMLTextAreaElement;

/** The selected part of a text; at a mere cursor both ends are the same. */
export interface Selection {
  start: number;
  end: number;
}

export interface Selected extends Selection {
  text: string;
}

/** What a screen may do with a text field, through its `ref`. */
export interface TextFieldHandle {
  focus(): void;
  /**
   * Writes in place of the selection; at the end, when nobody has been in the field yet. What has no room
   * there is left out whole.
   */
  insert(text: string): void;
  /** Changes text and selection in one step, as a toolbar does. */
  edit(change: (now: Selected) => Selected): void;
}

/** `left` is the selection that the field had when it was last left; none before the first visit. */
export function useFieldHandle(
  ref: Ref<TextFieldHandle> | undefined,
  input: RefObject<Input | null>,
  left: RefObject<Selection | null>,
  limit = Number.POSITIVE_INFINITY,
): void {
  useImperativeHandle(ref, () => {
    const edit: TextFieldHandle['edit'] = (change) => {
      const field = input.current;
      if (!field) return;
      const text = field.value;
      const selection = field === document.activeElement ? selectionOf(field) : left.current;
      const { start, end } = selection ?? { start: text.length, end: text.length };
      const next = change({
        text,
        start: Math.min(start, text.length),
        end: Math.min(end, text.length),
      });
      left.current = next;
      field.setRangeText(next.text, 0, text.length);
      field.setSelectionRange(next.start, next.end);
      field.dispatchEvent(new Event('input', { bubbles: true }));
    };
    return {
      focus: () => input.current?.focus(),
      insert: (added) =>
        edit((now) => {
          const text = now.text.slice(0, now.start) + added + now.text.slice(now.end);
          if (textLength(text) > limit) return now;
          const caret = now.start + added.length;
          return { text, start: caret, end: caret };
        }),
      edit,
    };
  }, [input, left, limit]);
}

export const selectionOf = (field: Input): Selection => ({
  start: field.selectionStart ?? field.value.length,
  end: field.selectionEnd ?? field.value.length,
});

/**
 * Selects all of a field that somebody comes to, where that is `wanted`. For who comes by a press it waits
 * until that is over: the browser sets the cursor in the middle of it, and takes back at its end what was
 * selected before.
 */
export function useSelectAll(wanted: () => boolean | undefined) {
  const isPressed = useRef(false);
  return {
    press: ({ currentTarget: field }: { currentTarget: Input }) => {
      isPressed.current = field !== document.activeElement;
    },
    focus: ({ currentTarget: field }: { currentTarget: Input }) => {
      if (!isPressed.current && wanted()) field.select();
    },
    pressed: ({ currentTarget: field }: { currentTarget: Input }) => {
      const { start, end } = selectionOf(field);
      // Who pressed and drew has selected a part, and wants that one.
      if (isPressed.current && start === end && wanted()) field.select();
      isPressed.current = false;
    },
    leave: () => {
      isPressed.current = false;
    },
  };
}

/**
 * Enter, or the keyboard's action key. The line break is what counts, not the key: phones send
 * keys without names, or name them in the middle of a word, and an input method that uses Enter for
 * itself makes no line break. With Shift it stays one.
 */
export function useEnter(
  input: RefObject<Input | null>,
  onEnter: (() => unknown) | undefined,
): void {
  const enter = useEffectEvent(() => onEnter?.());
  const wanted = onEnter !== undefined;
  useEffect(() => {
    const field = input.current;
    if (!field || !wanted) return;
    let shift = false;
    const key = (event: Event) => {
      shift = (event as KeyboardEvent).shiftKey;
    };
    const write = (event: Event) => {
      const { inputType, data } = event as InputEvent;
      if (shift || (inputType !== 'insertLineBreak' && data !== '\n')) return;
      event.preventDefault();
      enter();
    };
    field.addEventListener('keydown', key);
    field.addEventListener('beforeinput', write);
    return () => {
      field.removeEventListener('keydown', key);
      field.removeEventListener('beforeinput', write);
    };
  }, [input, wanted]);
}

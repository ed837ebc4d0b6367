import { changes } from '../../util/changes';
import type { Input } from './field_handle';

/** Something was typed into this field, and not sent since. */
interface Typed {
  field: Input;
}

/** Those fields that are gone or empty again hold nothing. */
let typed: readonly Typed[] = [];
/** How many forms stand in dialogs and sheets. */
let forms = 0;

const holds = ({ field }: Typed) => field.isConnected && field.value.trim() !== '';

/** Whether somebody is filling something in, on any page: a form that was opened over a page counts. */
export const isFillingIn = (): boolean => forms > 0 || typed.some(holds);

/** Such a form is open, until the answered function is called. */
export function holdForm(): () => void {
  forms += 1;
  return () => {
    forms -= 1;
  };
}

/**
 * The fields of a form go out; the answered function is called when that went well. What was typed since
 * then waits on, and so does all of it where nothing was sent, as after a no to a question.
 */
export function sendTyped(form: Element): () => void {
  const sent = typed.filter(({ field }) => form.contains(field));
  const before = changes.ended.now;
  return () => {
    if (changes.ended.now !== before) typed = typed.filter((one) => !sent.includes(one));
  };
}

export function noteTyping(): void {
  addEventListener('input', ({ target }) => {
    const field = target as Input;
    // What somebody looks for is no work.
    if (!field.matches('.k-field-input:not([inputmode=search])')) return;
    typed = [...typed.filter((one) => one.field !== field && holds(one)), { field }];
  });
}

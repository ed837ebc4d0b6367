import type { Input } from './field_handle';

/** Fields in which somebody has typed. Those that are gone or empty again hold nothing. */
let typed: readonly Input[] = [];
/** So many forms stand in dialogs and sheets. */
let forms = 0;

const holds = (field: Input) => field.isConnected && field.value.trim() !== '';

/** Whether somebody is filling something in, on any page: a form that was opened over a page counts. */
export const isFillingIn = (): boolean => forms > 0 || typed.some(holds);

/** Such a form is open, until the answered function is called. */
export function holdForm(): () => void {
  forms += 1;
  return () => {
    forms -= 1;
  };
}

export function noteTyping(): void {
  addEventListener('input', ({ target }) => {
    const field = target as Input;
    // What somebody looks for is no work.
    if (field.matches('.k-field-input:not([inputmode=search])'))
      typed = [...typed.filter(holds), field];
  });
}

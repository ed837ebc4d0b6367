import type { Input } from './field_handle';

/** Fields in which somebody has typed. Those that are gone or empty again hold nothing. */
let typed: readonly Input[] = [];

const holds = (field: Input) => field.isConnected && field.value.trim() !== '';

/** Whether a text that somebody has typed still stands in its field, on any page or dialog. */
export const holdsTyped = (): boolean => typed.some(holds);

export function noteTyping(): void {
  addEventListener('input', ({ target }) => {
    const field = target as Input;
    if (field.matches('.k-field-input')) typed = [...typed.filter(holds), field];
  });
}

import { Refusal } from '../../util/failure';

/**
 * Brings the person to the field that a refusal names. It is marked as wrong until they change it.
 */
export function leadToRefused(failure: unknown, form: HTMLElement | null | undefined): void {
  if (!(failure instanceof Refusal) || !failure.field) return;
  const field = form?.querySelector<HTMLElement>(`[data-key="${CSS.escape(failure.field)}"]`);
  if (!field) return;
  const mark = (isWrong: boolean) => {
    if (isWrong) field.setAttribute('aria-invalid', 'true');
    else field.removeAttribute('aria-invalid');
    field.closest('.k-field')?.toggleAttribute('data-refused', isWrong);
  };
  mark(true);
  const changed = field instanceof HTMLButtonElement ? 'click' : 'input';
  field.addEventListener(changed, () => mark(false), { once: true });
  field.focus();
  // The focus alone leaves a field half out of sight where it is.
  field.scrollIntoView({ block: 'nearest' });
}

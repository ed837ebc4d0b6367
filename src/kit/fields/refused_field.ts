import { Refusal } from '../../util/failure';

/**
 * Brings the person to the field that a refusal names. Who hears the page is told there that it is
 * wrong, until they change it.
 */
export function leadToRefused(failure: unknown, form: HTMLElement | null | undefined): void {
  if (!(failure instanceof Refusal) || !failure.field) return;
  const field = form?.querySelector<HTMLElement>(`[data-key="${CSS.escape(failure.field)}"]`);
  if (!field) return;
  field.setAttribute('aria-invalid', 'true');
  const changed = field instanceof HTMLButtonElement ? 'click' : 'input';
  field.addEventListener(changed, () => field.removeAttribute('aria-invalid'), { once: true });
  field.focus();
  // The focus alone leaves a field half out of sight where it is.
  field.scrollIntoView({ block: 'nearest' });
}

import { openOutside } from '../../device/links';
import { showSnack } from './messenger';

/** Opens a link outside the client. Where none opens the person reads it, and no tap goes nowhere. */
export function openLink(url: string): void {
  if (!openOutside(url)) showSnack('লিংক খোলা যায়নি');
}

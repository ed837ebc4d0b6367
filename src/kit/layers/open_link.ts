import { openOutside } from '../../device/links';
import { outsideAddress } from '../../device/outside_address';
import { showSnack } from './messenger';

/**
 * Opens a link outside the client. Where none opens the person reads it, and no tap goes nowhere. An
 * address that leads nowhere is not the person's fault: who looks after it hears of it.
 */
export function openLink(url: string): void {
  if (outsideAddress(url) === null) reportError(new TypeError(`no address: ${url}`));
  if (!openOutside(url)) showSnack('লিংক খোলা যায়নি');
}

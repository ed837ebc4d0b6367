import { outsideAddress } from './outside_address';

/** What the client was started with; later changes of the address do not count. */
const started = new URLSearchParams(globalThis.location?.search);

export const startParameter = (name: string): string | null => started.get(name);

/** Hears of links that reach the running client. In a browser each one starts a client of its own. */
export function onLink(_hear: () => void): void {}

/**
 * Opens a link outside the client, whose own page stays. Answers whether it opened. Call it within
 * the tap: a browser refuses it later.
 */
export function openOutside(url: string): boolean {
  const address = outsideAddress(url);
  const opened = address && window.open(address, '_blank');
  if (!opened) return false;
  opened.opener = null;
  return true;
}

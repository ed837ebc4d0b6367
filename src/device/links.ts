import { outsideAddress } from './outside_address';

/** What the client was started with; later changes of the address do not count. */
const started = new URLSearchParams(globalThis.location?.search);

export const startParameter = (name: string): string | null => started.get(name);

/**
 * Takes a parameter out of the address, and puts others there: whoever loads the page anew, or comes back to
 * it, starts without it.
 */
export function replaceInAddress(name: string, others: Record<string, string>): void {
  const replace = () => {
    const address = new URL(location.href);
    if (!address.searchParams.has(name)) return;
    address.searchParams.delete(name);
    for (const other of Object.entries(others)) address.searchParams.set(...other);
    history.replaceState(history.state, '', address);
  };
  replace();
  // Entries that the history got meanwhile have the same address.
  addEventListener('popstate', replace);
}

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

/** What the client was started with; later changes of the address do not count. */
const started = new URLSearchParams(globalThis.location?.search);

export const startParameter = (name: string): string | null => started.get(name);

/** Kinds of links that lead to another page or program and cannot act on the client itself. */
const OUTSIDE = /^(https?|tel|sms|mailto|market|whatsapp|tg):/;

/** The address as the browser will understand it, or nothing when that is not a link outside. */
function outsideAddress(url: string): string | null {
  try {
    const { href } = new URL(url);
    return OUTSIDE.test(href) ? href : null;
  } catch {
    return null;
  }
}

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

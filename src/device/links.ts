/** What the client was started with; later changes of the address do not count. */
const started = new URLSearchParams(globalThis.location?.search);

export const startParameter = (name: string): string | null => started.get(name);

/** Links that would run in the client's own page, or show what only the device may read. */
const INSIDE = /^(javascript|data|vbscript|blob|file|content):/;

/** The address as the browser will understand it; nothing where it is none, or leads inside. */
function outsideAddress(url: string): string | null {
  try {
    const { href } = new URL(url);
    return INSIDE.test(href) ? null : href;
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

/** Links that would run in the client's own page, or show what only the device may read. */
const INSIDE = /^(javascript|data|vbscript|blob|file|content):/;

/** The address as the browser will understand it; nothing where it is none, or leads inside. */
export function outsideAddress(url: string): string | null {
  try {
    const { href } = new URL(url);
    return INSIDE.test(href) ? null : href;
  } catch {
    return null;
  }
}

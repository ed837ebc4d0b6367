/**
 * Web, telephone, mail and the messengers that people here use. Any other could run in the client's own
 * page, show what only the device may read, or start whatever an app on it offers.
 */
const OUTSIDE = /^(https?|tel|mailto|sms|whatsapp|tg|viber|fb-messenger):/;

/** The address as the browser will understand it; nothing where it is none, or leads elsewhere. */
export function outsideAddress(url: string): string | null {
  try {
    const { href } = new URL(url);
    return OUTSIDE.test(href) ? href : null;
  } catch {
    return null;
  }
}

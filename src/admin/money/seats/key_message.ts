import { inAddress } from '../../../util/address';
import { ascii } from '../../../util/digits';
import { asText, type JsonMap } from '../../../util/parse';

/**
 * Opens WhatsApp with a seat's key, ready to be sent to whoever the seat is for; null where there is no
 * whole number to send it to, or nothing to send.
 */
export function keyLink({ mobile, share_text }: JsonMap): string | null {
  const digits = ascii(asText(mobile)).replace(/\D/g, '');
  const message = asText(share_text);
  if (digits.length <= 10 || !message) return null;
  const number = digits.startsWith('88') ? digits : `88${digits}`;
  return `https://wa.me/${number}?text=${inAddress(message)}`;
}

import { inAddress } from '../../util/address';
import { asText, type JsonMap } from '../../util/parse';

/** The web, and what messengers answer to. */
const ADDRESS = /^(https?:\/\/[^\s/]|whatsapp:|tg:|viber:|fb-messenger:)/i;

/**
 * Where a promotion leads this person; empty when nowhere. A product's checkout may ask for the
 * buyer's name and number.
 */
export function promoLink(promo: JsonMap, buyer: JsonMap): string {
  const checkout = asText(promo.checkout_url)
    .trim()
    .replaceAll('{name}', inAddress(asText(buyer.name)))
    .replaceAll('{phone}', inAddress(asText(buyer.mobile)));
  const link = checkout || asText(promo.link_url).trim();
  return ADDRESS.test(link) ? link : '';
}

import { asText, type JsonMap } from '../../../util/parse';
import { readSigned, readWhole } from '../../../util/typed_number';
import { wholeText } from '../../shared/figures';
import { placementOf } from './placements';

/** What the editor holds of a promo: the numbers as they are typed. */
export type PromoDraft = ReturnType<typeof draftOf>;

/** A stored promo to be changed, or none for a new one. */
export const draftOf = (promo: JsonMap = {}) => ({
  placement: placementOf(promo.placement),
  title: asText(promo.title),
  body: asText(promo.body),
  link: asText(promo.link_url),
  linkLabel: asText(promo.link_label),
  price: wholeText(promo.price),
  oldPrice: wholeText(promo.old_price),
  checkout: asText(promo.checkout_url),
  repeatHours: wholeText(promo.repeat_hours ?? 24),
  sortOrder: wholeText(promo.sort_order ?? 0),
  isActive: promo.is_active !== false,
});

/**
 * The request that saves a promo, without its picture. Fields that the placement hides are sent too; what
 * can't be read in them counts as empty, as nobody could correct it.
 */
export const promoBody = (typed: PromoDraft): JsonMap => ({
  placement: typed.placement,
  price: readWhole(typed.price, null),
  old_price: readWhole(typed.oldPrice, null),
  checkout_url: typed.checkout.trim(),
  title: typed.title.trim(),
  body: typed.body.trim(),
  link_url: typed.link.trim(),
  link_label: typed.linkLabel.trim(),
  is_active: typed.isActive,
  repeat_hours: readWhole(typed.repeatHours, 24) ?? 24,
  sort_order: readSigned(typed.sortOrder, 0) ?? 0,
});

/** What a promo still lacks to be seen, or nothing. `promo` is the one that is changed. */
export function lacking(typed: PromoDraft, hasNewPicture: boolean, promo?: JsonMap): string | null {
  if (hasNewPicture) return null;
  if (!promo && !typed.title.trim()) return 'ছবি দিন, নয়তো শিরোনাম লিখুন';
  const hasPicture = promo?.has_image === true;
  return typed.placement === 'popup' || hasPicture ? null : 'হিরো ব্যানার ও পণ্যে ছবি দিতেই হবে';
}

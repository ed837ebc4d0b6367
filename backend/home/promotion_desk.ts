/*
 * Lets administrators list, write and change promotions, and joins the notice desk to the same
 * family. `read` turns what was sent into a promotion's fields or refuses it, and `reply` adds to
 * the public fields those that the desk needs. `recordEndpoints` gets both, together with the
 * world's list. Counters and version come from the old record, not from what was sent.
 */
import { recordEndpoints } from '../record_endpoints';
import { refuse, refuseField } from '../refusal';
import { adminFamily, text } from '../request';
import { noticeDesk } from './notice_desk';
import { type Promo, promoReply } from './promos';

/** Promotions and notices that administrators write. */
export const promotionDesk = adminFamily();
promotionDesk.route('/', noticeDesk);

const PLACEMENTS = ['popup', 'hero', 'product'] as const;
const PICTURES = ['image/png', 'image/jpeg', 'image/webp'];

const reply = (promo: Promo) => ({
  ...promoReply(promo),
  placement: promo.placement,
  is_active: promo.isActive,
  sort_order: promo.sortOrder,
  view_count: promo.viewCount,
  click_count: promo.clickCount,
});

/** The newest on top: who has made one finds it there. */
promotionDesk.get('/promos', (c) => c.json(c.var.world.promos.toReversed().map(reply)));

recordEndpoints<Promo>(promotionDesk, '/promos', {
  list: (c) => c.var.world.promos,
  changedBy: 'POST',
  missing: 'বিজ্ঞাপনটি আর নেই।',
  // `old` is the record being changed and is missing for a new one: its version is then 0 + 1 = 1,
  // while a change to version 3 gives 4.
  read: (sent, old) => {
    const placement =
      PLACEMENTS.find((one) => one === sent.placement) ??
      refuseField('placement', 'কোথায় দেখাবে তা বেছে নিন।');
    const title = text(sent.title).trim();
    // A new picture wins, otherwise the old one stays; so a change that sends no picture does not
    // remove it.
    const image = pictureOf(sent) ?? old?.image ?? null;
    if (!image && placement !== 'popup') refuseField('image', 'হিরো ব্যানার ও পণ্যে ছবি লাগবে।');
    // Reached without a picture only for pop-ups. A new one then needs a title; a change may leave
    // both empty.
    if (!image && !title && !old) refuseField('title', 'ছবি বা শিরোনাম দিন।');
    return {
      placement,
      title,
      image,
      body: text(sent.body).trim(),
      linkUrl: text(sent.link_url).trim(),
      linkLabel: text(sent.link_label).trim(),
      checkoutUrl: text(sent.checkout_url).trim(),
      isActive: sent.is_active !== false,
      repeatHours: wholeOr(sent.repeat_hours, 24),
      sortOrder: wholeOr(sent.sort_order, 0),
      price: wholeOr(sent.price, null),
      oldPrice: wholeOr(sent.old_price, null),
      version: (old?.version ?? 0) + 1,
      viewCount: old?.viewCount ?? 0,
      clickCount: old?.clickCount ?? 0,
    };
  },
  reply,
});

/**
 * Converts nothing: 48 stays 48, while "48", 1.5 or a missing value gives `other`. Zero and
 * negative whole numbers pass.
 */
const wholeOr = <E>(value: unknown, other: E): number | E =>
  Number.isInteger(value) ? (value as number) : other;

/** The picture that came along, if one did. */
function pictureOf({ image, image_mime }: Record<string, unknown>): Promo['image'] {
  if (!image) return null;
  const type = text(image_mime);
  if (!PICTURES.includes(type)) refuse(422, 'PNG, JPG বা WEBP ছবি দিন।');
  return { type, bytes: new Uint8Array(Buffer.from(text(image), 'base64')) };
}

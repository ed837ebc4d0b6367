/*
 * Hands out the active promotions by placement, counts views and clicks, and serves the pictures.
 * The list only says through `has_image` whether there is a picture; the bytes come from a request
 * of their own. `promoOf` finds the promotion for both requests that name one, and an unknown id
 * ends in a 404.
 */
import { refuse } from '../refusal';
import { type Asked, body, family } from '../request';
import type { Promo } from '../world/promos';

/** Promotions as everybody sees them; no sign-in needed. */
export const promos = family();

promos.get('/promos', (c) => {
  const shown = c.var.world.promos
    .filter(({ isActive }) => isActive)
    .toSorted((a, b) => a.sortOrder - b.sortOrder);
  const placed = (where: Promo['placement']) =>
    shown.filter(({ placement }) => placement === where).map(promoReply);
  return c.json({ popups: placed('popup'), heroes: placed('hero'), products: placed('product') });
});

promos.post('/promos/:id/seen', async (c) => {
  const promo = promoOf(c);
  // Only a literal `true` is a click; a body without it counts as a view.
  if ((await body(c)).click === true) promo.clickCount += 1;
  else promo.viewCount += 1;
  return c.json({});
});

promos.get('/promos/:id/image', (c) => {
  const { image } = promoOf(c);
  if (!image) refuse(404, 'ছবি নেই।');
  // The version is part of the address.
  c.header('Cache-Control', 'public, max-age=31536000, immutable');
  c.header('Content-Type', image.type);
  return c.body(image.bytes);
});

/**
 * Compares ids as text, so "01" does not find promotion 1.
 */
const promoOf = (c: Asked): Promo =>
  c.var.world.promos.find(({ id }) => String(id) === c.req.param('id')) ??
  refuse(404, 'বিজ্ঞাপনটি নেই।');

const promoReply = (promo: Promo) => ({
  id: promo.id,
  version: promo.version,
  has_image: promo.image !== null,
  title: promo.title,
  body: promo.body,
  link_url: promo.linkUrl,
  link_label: promo.linkLabel,
  repeat_hours: promo.repeatHours,
  price: promo.price,
  old_price: promo.oldPrice,
  checkout_url: promo.checkoutUrl,
});

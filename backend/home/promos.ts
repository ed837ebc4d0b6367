/*
 * Holds the promotions, with their demo data, and shows them to everybody. `promo` fills in the
 * defaults, the list request sorts the active ones into three placements, and `promoReply` decides
 * which fields the public gets. Pictures stay out of the list and have a request of their own,
 * cached for long; a changed picture is still seen because its address changes with `version`.
 * Views and clicks are counted on the stored promotion itself.
 */
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, body, family } from '../request';

export interface Promo {
  id: number;
  placement: 'popup' | 'hero' | 'product';
  title: string;
  body: string;
  linkUrl: string;
  linkLabel: string;
  isActive: boolean;
  repeatHours: number;
  /**
   * Lower comes first; equal ones keep their stored order, as the demo promotions do, which all
   * have 0.
   */
  sortOrder: number;
  price: number | null;
  oldPrice: number | null;
  /**
   * May hold `{name}` and `{phone}`, which go out to the client just as they stand.
   */
  checkoutUrl: string;
  /**
   * Null without a picture; then `has_image` is false and the request for the picture gets a 404.
   */
  image: { type: string; bytes: Uint8Array<ArrayBuffer> } | null;
  /** Rises with every change, so that a new picture gets a new address. */
  version: number;
  viewCount: number;
  clickCount: number;
}

/** A promo with the editor's own defaults. */
export function promo(id: number, own: Partial<Promo>): Promo {
  // `own` is spread last and wins over the defaults, so `promo(4, { price: 180 })` is an active
  // pop-up at 180, in version 1.
  return {
    id,
    placement: 'popup',
    title: '',
    body: '',
    linkUrl: '',
    linkLabel: '',
    isActive: true,
    repeatHours: 24,
    sortOrder: 0,
    price: null,
    oldPrice: null,
    checkoutUrl: '',
    image: null,
    version: 1,
    viewCount: 0,
    clickCount: 0,
    ...own,
  };
}

/** No pop-ups: they would stand in the way of every journey that is not about them. */
export function demoPromos(): Promo[] {
  return [
    promo(1, {
      placement: 'hero',
      title: 'সাপ্তাহিক মডেল টেস্ট',
      body: 'প্রতি শুক্রবার সকাল ৯টায়, সবার জন্য',
      image: picture('#0f6a49', '#b8892b'),
    }),
    promo(2, {
      placement: 'hero',
      title: 'পরীক্ষার আগের রাতে কী পড়বেন',
      linkUrl: 'https://example.com/last-night',
      image: picture('#1e4f8a', '#8db8f2'),
    }),
    promo(3, {
      placement: 'product',
      title: 'বিসিএস প্রিলিমিনারি: ১০ বছরের প্রশ্ন ও সমাধান',
      linkUrl: 'https://example.com/book',
      checkoutUrl: 'https://example.com/checkout?name={name}&phone={phone}',
      price: 420,
      oldPrice: 550,
      image: picture('#7b3fb8', '#e8c27a'),
    }),
    promo(4, {
      placement: 'product',
      title: 'মানসিক দক্ষতার অনুশীলন খাতা',
      linkUrl: 'https://example.com/workbook',
      price: 180,
      image: picture('#b33c00', '#f7d9a8'),
    }),
  ];
}

/**
 * Draws a picture from two colors: `ground` fills the background and the line down the middle,
 * `accent` the shapes between.
 */
function picture(ground: string, accent: string): Promo['image'] {
  // The `xmlns` is needed, since the drawing is served as an image of its own and not inside a
  // page.
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 960 400" preserveAspectRatio="xMidYMid slice">
    <rect width="960" height="400" fill="${ground}"/>
    <g fill="${accent}"><circle cx="700" cy="170" r="210" opacity=".25"/><circle cx="700" cy="170" r="140" opacity=".35"/>
    <path d="M480 120q-60-34-120-8v150q60-26 120 8 60-34 120-8V112q-60-26-120 8z"/></g>
    <path d="M480 122v146" stroke="${ground}" stroke-width="6"/>
  </svg>`;
  return { type: 'image/svg+xml', bytes: new TextEncoder().encode(drawing) };
}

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
  // Strictly `true`: a click sent as text or left out counts as a view.
  if ((await body(c)).click === true) promo.clickCount += 1;
  else promo.viewCount += 1;
  return c.json({});
});

promos.get('/promos/:id/image', (c) => {
  const { image } = promoOf(c);
  // Comes before the headers, so that the year-long caching is set only for an answer with a
  // picture.
  if (!image) refuse(404, 'ছবি নেই।');
  // The version is part of the address.
  c.header('Cache-Control', 'public, max-age=31536000, immutable');
  c.header('Content-Type', image.type);
  return c.body(image.bytes);
});

const promoOf = (c: Asked): Promo =>
  recordById(c.var.world.promos, c.req.param('id'), 'বিজ্ঞাপনটি নেই।');

/** A promo as everybody gets it. */
export const promoReply = (promo: Promo) => ({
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

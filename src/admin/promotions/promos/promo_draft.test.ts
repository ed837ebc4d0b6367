/*
 * Checks how a promo turns into form text and back into a request, what keeps it from being saved,
 * and from which size a picture is warned of. The cases dwell on the borders: blank against zero,
 * unreadable against empty, and new against stored.
 */
import { expect, test } from 'vitest';
import { draftOf, lacking, promoBody } from './promo_draft';
import { warningOf } from './promo_picture';

test('a new promo is a pop-up that comes back after a day', () => {
  expect(promoBody(draftOf())).toEqual({
    placement: 'popup',
    price: null,
    old_price: null,
    checkout_url: '',
    title: '',
    body: '',
    link_url: '',
    link_label: '',
    is_active: true,
    repeat_hours: 24,
    sort_order: 0,
  });
});

test('numbers are read in either kind of digits, and a stored one stays what it is', () => {
  const stored = { placement: 'product', price: '250.00', old_price: 300, sort_order: -2 };
  // The stored '250.00' goes back as the number 250, and the negative sort order keeps its sign.
  expect(promoBody(draftOf(stored))).toMatchObject({ ...stored, price: 250 });
  const typed = {
    ...draftOf(stored),
    price: '৫০০',
    oldPrice: ' ',
    repeatHours: '০',
    sortOrder: '',
  };
  // A typed zero for the repeat stays 0 and doesn't fall back to 24, while a blank old price
  // becomes null and an empty sort order 0.
  const sent = { price: 500, old_price: null, repeat_hours: 0, sort_order: 0 };
  expect(promoBody(typed)).toMatchObject(sent);
});

test('what a hidden field holds goes along, read or not', () => {
  const typed = { ...draftOf(), price: '12.50', oldPrice: '90', repeatHours: 'x' };
  // '12.50' is no whole number, so the price becomes null; 'x' can't be read either, but the
  // repeat then falls back to 24.
  expect(promoBody(typed)).toMatchObject({ price: null, old_price: 90, repeat_hours: 24 });
});

test('a banner needs a picture, and a pop-up something to show', () => {
  const [titled, banner] = [{ title: 'a' }, { title: 'a', placement: 'hero' }].map(draftOf);
  const needs = 'হিরো ব্যানার ও পণ্যে ছবি দিতেই হবে';
  expect(lacking(draftOf({ title: ' ' }), false)).toBe('ছবি দিন, নয়তো শিরোনাম লিখুন');
  expect(lacking(titled!, false)).toBeNull();
  expect(lacking(draftOf(), true)).toBeNull();
  expect(lacking(banner!, false)).toBe(needs);
  // Being stored already doesn't help a banner: the record must say has_image.
  expect(lacking(banner!, false, { id: 1 })).toBe(needs);
  expect(lacking(banner!, false, { id: 1, has_image: true })).toBeNull();
  // The title is demanded of new promos alone, so a stored pop-up without title or picture passes.
  expect(lacking(draftOf(), false, { id: 1 })).toBeNull();
});

test('a heavy picture is warned of', () => {
  // The limit is 400 × 1024 = 409,600 bytes and is itself still allowed; one byte more brings the
  // warning, which rounds to 400 KB.
  expect(warningOf({ size: 409_600 })).toBeNull();
  expect(warningOf({ size: 409_601 })).toMatch(/^ছবিটা 400 KB — /);
});

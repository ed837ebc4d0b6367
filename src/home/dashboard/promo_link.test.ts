/*
 * Checks which of a promotion's two addresses `promoLink` takes, how it fills in the buyer, and
 * which schemes it turns down.
 */
import { expect, test } from 'vitest';
import { promoLink } from './promo_link';

/**
 * The name holds an ampersand and a placeholder: unencoded, one would split the query and the
 * other would be replaced by the number.
 */
const buyer = { name: 'রিতা & মিতা {phone}', mobile: '01000000001' };
const name = encodeURIComponent(buyer.name);

// `encodeURIComponent` throws on half a surrogate pair; the expected ending is U+FFFD, encoded.
test('a name that was cut in the middle of an emoji leads on all the same', () => {
  const promo = { checkout_url: 'https://b.example/?n={name}' };
  expect(promoLink(promo, { name: 'রিতা\ud83d' })).toMatch(/%EF%BF%BD$/);
});

test.each([
  [{ link_url: ' https://a.example/x ' }, 'https://a.example/x'],
  [{ link_url: 'https://a.example/{name}', checkout_url: ' ' }, 'https://a.example/{name}'],
  [
    {
      link_url: 'https://a.example',
      checkout_url: 'https://b.example/?n={name}&p={phone}&q={phone}',
    },
    `https://b.example/?n=${name}&p=01000000001&q=01000000001`,
  ],
  [{ link_url: 'WhatsApp://send?text=1' }, 'WhatsApp://send?text=1'],
  [{ link_url: 'javascript:alert(1)' }, ''],
  [{ link_url: 'intent://scan/#Intent;end' }, ''],
  [{ link_url: 'a.example' }, ''],
  [{}, ''],
])('%j leads to %j', (promo, link) => {
  expect(promoLink(promo, buyer)).toBe(link);
});

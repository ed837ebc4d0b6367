/*
 * Checks that one mobile typed in different ways gives the same WhatsApp link, and that an
 * incomplete number or a missing message gives none.
 */
import { expect, test } from 'vitest';
import { keyLink } from './key_message';

/**
 * The space, the & and the Bengali letters have to be encoded: a bare & would end the `text`
 * parameter early.
 */
const share_text = 'কী: KV-1 & ২';
const TEXT = encodeURIComponent(share_text);

// The number 1712345678 has ten digits, one fewer than `keyLink` needs.
test.each([
  ['01712345678', `https://wa.me/8801712345678?text=${TEXT}`],
  ['+88 01712-345678', `https://wa.me/8801712345678?text=${TEXT}`],
  ['০১৭১২৩৪৫৬৭৮', `https://wa.me/8801712345678?text=${TEXT}`],
  [1712345678, null],
  [null, null],
])('a key goes to %s', (mobile, link) => {
  expect(keyLink({ mobile, share_text })).toBe(link);
  expect(keyLink({ mobile })).toBeNull();
});

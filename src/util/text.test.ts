/*
 * Checks how text is divided into the characters a reader sees, with and without a segmenter, and
 * how values are written in Bengali digits.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bn } from './digits';

afterEach(() => vi.unstubAllGlobals());

test('a letter and its sign count as one character', async () => {
  const { clipText, textLength } = await import('./text');
  expect(textLength('কি খুশি 👩‍🎓')).toBe(6);
  expect(clipText('কি খুশি', 3)).toBe('কি খু');
});

test('plain text is divided as the segmenter divides it', async () => {
  const { characters } = await import('./text');
  const segmenter = new Intl.Segmenter('bn');
  // The last word holds the sign that joins letters, so it takes the segmenter's way and not the
  // shortcut.
  for (const text of [
    '',
    'ি',
    '৳১,২০০ (৩ দিন)',
    'Web 2.0 থেকে।',
    'আজ কোনো পরীক্ষা নেই',
    'য়ো ড় ৎ ং',
    'শুভেচ্ছা',
  ]) {
    expect(characters(text)).toEqual([...segmenter.segment(text)].map(({ segment }) => segment));
  }
});

test('without a segmenter no character is cut in two', async () => {
  // This works although an earlier test may have made a segmenter, because `Intl.Segmenter` is
  // looked up before the kept one is used.
  vi.stubGlobal('Intl', {});
  const { clipText } = await import('./text');
  expect(clipText('👍👍', 1)).toBe('👍');
});

test('numbers get Bengali digits, everything else stays', () => {
  expect([bn(1205.5), bn('9+'), bn(null), bn({})]).toEqual(['১২০৫.৫', '৯+', '', '']);
});

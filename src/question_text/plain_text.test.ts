/*
 * Checks that formulas and bold markers become plain words, while lone asterisks and underscores
 * stay.
 */
import { expect, test } from 'vitest';
import { plainText } from './plain_text';

test('markup becomes words, and other text stays as it is', () => {
  expect(plainText('মান $\\frac{3}{4}$ **মিটার**')).toBe('মান (3)/(4) মিটার');
  expect(plainText('২ * ৩ = ৬ _ক_ \\$5')).toBe('২ * ৩ = ৬ _ক_ $5');
});

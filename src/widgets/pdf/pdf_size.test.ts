/*
 * Pins the rounding at its edges: 512 bytes, half a KB, round up.
 */
import { expect, test } from 'vitest';
import { pdfMb } from './pdf_size';

test.each([
  [0, '০ KB'],
  [511, '০ KB'],
  [512, '১ KB'],
  [1_048_575, '১০২৪ KB'],
  [1_048_576, '১ MB'],
  [2_621_440, '৩ MB'],
])('%i bytes read %s', (bytes, label) => {
  expect(pdfMb(bytes)).toBe(label);
});

/*
 * Pins down rounding and the change of unit in both size labels.
 */
import { expect, test } from 'vitest';
import { pdfMb, sizeLabel } from './file_size';

// 512 / 1024 is 0.5, which rounds up to 1; one byte below a megabyte still reads as 1024 KB.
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

test.each([
  [1023, '1023 KB'],
  [1024, '1.0 MB'],
  [1280, '1.3 MB'],
  [1536, '1.5 MB'],
  [2047, '2.0 MB'],
])('%i kilobytes read %s', (kilobytes, label) => {
  expect(sizeLabel(kilobytes)).toBe(label);
});

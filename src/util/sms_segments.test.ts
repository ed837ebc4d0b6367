/*
 * Checks the segment counts on both sides of each limit, and which texts count as unicode.
 */
import { expect, test } from 'vitest';
import { seg } from './sms_segments';

const plain = (length: number) => 'a'.repeat(length);
/**
 * One Bengali letter puts the whole text under the smaller limits: 135 characters take ceil(135 /
 * 67) = 3 segments.
 */
const bengali = (length: number) => `ক${plain(length - 1)}`;

test.each([
  ['', 0, 0, false],
  [plain(160), 160, 1, false],
  [plain(161), 161, 2, false],
  [plain(306), 306, 2, false],
  [plain(307), 307, 3, false],
  [bengali(70), 70, 1, true],
  [bengali(71), 71, 2, true],
  [bengali(134), 134, 2, true],
  [bengali(135), 135, 3, true],
  ['😀'.repeat(70), 70, 1, true],
  ['\x7f', 1, 1, false],
])('%j', (text, characters, segments, unicode) => {
  expect(seg(text)).toEqual({ characters, segments, unicode });
});

/*
 * Pins the exact wording of both summary lines, including the cases where they are null.
 */
import { expect, test } from 'vitest';
import { inkSummaryLine, partsSummaryLine } from './script_lines';

const part = { label: 'ক', checker_name: 'T', approved: true, marks: 12.5, max: 20 };

test.each([
  { parts: [{ ...part, round: 2 }], reads: '২য় পরীক্ষা — ক (T) ✓ 12.5/20' },
  { parts: [{ ...part, round: 2 }], names: false, reads: '২য় পরীক্ষা — ক ✓ 12.5/20' },
  { parts: [{ label: 'ক' }, { ...part, max: null }, 7], reads: 'ক বাকি · ক (T) ✓ 12.5' },
  { parts: [], reads: null },
  { parts: 'odd', reads: null },
])('parts read $reads', ({ parts, names, reads }) => {
  // Cases without `names` pass undefined here, for which the default of true steps in.
  expect(partsSummaryLine(parts, { names })).toBe(reads);
});

const by = [{ name: 'T', pages: 4 }];

// The second and third cases differ only in `isOpen`: 4 of 6 pages are seen in both, but the 2
// left are told only while the script is open.
test.each([
  { ink: { total: 6, seen: 6 }, isOpen: true, reads: 'সব ৬ পাতা দেখা' },
  { ink: { total: 6, seen: 4, by }, isOpen: true, reads: '৪/৬ পাতা দেখা · T ৪ · ২ পাতা দেখা বাকি' },
  { ink: { total: 6, seen: 4, by }, isOpen: false, reads: '৪/৬ পাতা দেখা · T ৪' },
  { ink: { total: 6, seen: 0 }, isOpen: true, reads: null },
  { ink: null, isOpen: true, reads: null },
])('ink reads $reads', ({ ink, isOpen, reads }) => {
  expect(inkSummaryLine(ink, isOpen)).toBe(reads);
});

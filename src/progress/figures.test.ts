/*
 * Pins down how the progress figures are written, coloured and scaled, mostly at the edges where
 * the result changes or a value is missing.
 */
import { expect, test } from 'vitest';
import { pct } from '../util/percent';
import {
  accuracyHeight,
  dur,
  initial,
  masteryLabel,
  masteryPercent,
  num,
  percentColor,
} from './figures';

// Each row holds a name, the function, its inputs and the expected results joined by bars. For
// example, 3725.9 seconds are cut to 3725, which makes 62 minutes and so ১ ঘ ২ মি.
test.each([
  [
    'durations',
    dur,
    [59, 60, 3599, 3600, 3725.9, null],
    '৫৯ সে|১ মিনিট|৫৯ মিনিট|১ ঘ ০ মি|১ ঘ ২ মি|০ সে',
  ],
  ['per cent', pct, [85.6, 0, '72', null], '৮৬%|০%|—|—'],
  ['marks', num, [12.0, 12.5, 33.3333, '7', 'N/A', null], '১২|১২.৫|৩৩.৩৩|৭|—|—'],
  ['initials', initial, ['  রহিম', '𝒜da', ' ', ''], 'র|𝒜|?|?'],
  ['mastery', masteryPercent, [150, -5, 69.9, null], '100|0|69|0'],
  ['verdicts', masteryLabel, [70, 69, 40, 39], 'ভালো|মাঝারি|মাঝারি|আরও অনুশীলন দরকার'],
  ['colors', percentColor, [70, 69.9, 40, 39.9, null], 'primary|deep-gold|deep-gold|error|muted'],
  ['heights of exams', accuracyHeight, [100, 50, 2, 140, null], '90|45|3|90|3'],
] as [string, (value: unknown) => unknown, unknown[], string][])('%s', (_, how, values, read) => {
  expect(values.map((value) => how(value)).join('|')).toBe(read);
});

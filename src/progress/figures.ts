import type { Color } from '../kit/look/box';
import { bn } from '../util/digits';
import { asInt, asNum } from '../util/parse';
import { levelOf, numberOf } from '../util/percent';

/** Marks in their shortest form, to hundredths: ১২, ১২.৫. */
export function num(value: unknown): string {
  const number = typeof value === 'boolean' ? null : asNum(value);
  if (number === null || !Number.isFinite(number)) return '—';
  return bn(Number(number.toFixed(2)));
}

/** A count of things; none where nothing was sent. */
export const count = (value: unknown): string => bn(numberOf(value) ?? 0);

/** How long something took: ‘৪৫ সে’, ‘১২ মিনিট’, ‘১ ঘ ২ মি’. */
export function dur(value: unknown): string {
  const seconds = asInt(value) ?? 0;
  if (seconds < 60) return `${bn(seconds)} সে`;
  const minutes = Math.trunc(seconds / 60);
  if (minutes < 60) return `${bn(minutes)} মিনিট`;
  return `${bn(Math.trunc(minutes / 60))} ঘ ${bn(minutes % 60)} মি`;
}

/** The first letter of a name, in the place of a picture. */
export const initial = (name: string): string => [...name.trim()][0] ?? '?';

const COLOURS = { good: 'primary', middling: 'deep-gold', weak: 'error' } as const;

/** The color that tells how good a percentage is. */
export const percentColor = (percent: number | null): Color =>
  percent === null ? 'muted' : COLOURS[levelOf(percent)];

/** How well somebody knows a subject or topic: whole per cent from 0 to 100. */
export const masteryPercent = (value: unknown): number =>
  Math.min(100, Math.max(0, asInt(value) ?? 0));

const MASTERY = { good: 'ভালো', middling: 'মাঝারি', weak: 'আরও অনুশীলন দরকার' };

export const masteryLabel = (mastery: number): string => MASTERY[levelOf(mastery)];

/** How high an exam's bar stands, in pixels. */
export const accuracyHeight = (accuracy: unknown): number =>
  within(3, (numberOf(accuracy) ?? 0) * 0.9, 90);

const within = (least: number, value: number, most: number) =>
  Math.min(most, Math.max(least, value));

import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const [light, changes] = readFileSync(new URL('theme.css', import.meta.url), 'utf8')
  .split(':root[data-theme="dark"]')
  .map((block) => new Map([...block.matchAll(/--([\w-]+): ([^;]+);/g)].map((m) => [m[1]!, m[2]!])));
const SCHEMES = { light: light!, dark: new Map([...light!, ...changes!]) };

type Rgb = number[];
type Scheme = keyof typeof SCHEMES;

function rgb(scheme: Scheme, name: string): Rgb {
  const value = SCHEMES[scheme].get(name) ?? `no --${name}`;
  const other = /^var\(--([\w-]+)\)$/.exec(value)?.[1];
  if (other) return rgb(scheme, other);
  if (!/^#[\da-f]{6}$/.test(value)) throw new Error(`--${name} in the ${scheme} scheme: ${value}`);
  return [1, 3, 5].map((at) => Number.parseInt(value.slice(at, at + 2), 16));
}

const luminance = (color: Rgb): number =>
  color
    .map((of255) => of255 / 255)
    .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
    .reduce((sum, part, at) => sum + part * [0.2126, 0.7152, 0.0722][at]!, 0);

function contrast(words: Rgb, ground: Rgb): number {
  const [dark, bright] = [luminance(words), luminance(ground)].sort((a, b) => a - b);
  return (bright! + 0.05) / (dark! + 0.05);
}

/** What pills and the like have as their ground: a little of their own color on a card. */
function tint(scheme: Scheme, name: string): Rgb {
  const own = name.replace('-words', '-tint');
  const color = rgb(scheme, light!.has(own) ? own : name);
  return color.map((part, at) => 0.13 * part + 0.87 * rgb(scheme, 'surface')[at]!);
}

/** Nothing is written in these on the page itself: grounds, lines, and words for such grounds. */
const GROUNDS =
  /^(page|surface|hairline|outline|nav|cream|paper|white|inverse|button)$|-(wash|line|edge|container|grey)$|^(surface|on|light)-/;

/** What words are drawn in: an accent's value for them, or the color itself. */
const WORDS = [...light!.keys()]
  .filter((name) => light!.get(name)!.startsWith('#') && !GROUNDS.test(name))
  .filter((name) => !name.endsWith('-words'))
  .map((name) => (light!.has(`${name}-words`) ? `${name}-words` : name));

/** Words that have a ground of their own. */
const ON_WASH = [
  ['deep-gold-words', 'gold-wash'],
  ['marked-words', 'gold-wash'],
  ['teal-words', 'teal-wash'],
  ['teal-words', 'right-wash'],
  ['error-words', 'wrong-wash'],
  ['muted', 'neutral-wash'],
  ['ink', 'orange-wash'],
] as const;

/** The colors below 4.5 : 1, each with the least contrast it has on any of its grounds. */
function tooFaint(scheme: Scheme): Record<string, number> {
  const least = WORDS.map((name) => {
    const words = rgb(scheme, name);
    const washes = ON_WASH.filter(([on]) => on === name).map(([, wash]) => rgb(scheme, wash));
    const grounds = [rgb(scheme, 'page'), rgb(scheme, 'surface'), tint(scheme, name), ...washes];
    return [name, Math.min(...grounds.map((ground) => contrast(words, ground)))] as const;
  });
  return Object.fromEntries(
    least
      .filter(([, ratio]) => ratio < 4.5)
      .map(([name, ratio]) => [name, Number(ratio.toFixed(1))]),
  );
}

test('every color for words can be read in the dark scheme', () => {
  expect(tooFaint('dark')).toEqual({});
});

test('in the light scheme only colors that the brand has fixed are fainter', () => {
  expect(tooFaint('light')).toEqual({
    // Secondary text everywhere.
    muted: 3.1,
    // Right answers, and what runs now.
    'teal-words': 3.5,
    // Stars, and the mark of a comment that waits.
    'gold-words': 2.7,
    // States, in a word or two.
    'orange-words': 3,
    'marked-words': 3.5,
    'badge-words': 3.5,
    'grey-words': 3.9,
    // An icon, never words.
    'practice-words': 3.1,
    // Offers: an icon or a price.
    'offer-words': 2.9,
    // Faint only on their own tint, by a hair.
    'deep-gold-words': 4.4,
    'green-words': 4.2,
  });
});

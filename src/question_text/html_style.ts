/*
 * Turns an element's tag and its "style" attribute into React styles. `declarations` splits the
 * attribute, and `elementStyle` and `alignment` pick out the few properties they know, so of the
 * written CSS only recognized values get through. Colors are read into numbers by `rgbOf`, judged
 * by `readableOn` and written anew for each scheme.
 */
import type { CSSProperties } from 'react';
import { groundColor } from '../kit/look/box';
import type { HtmlElement } from './html_parser';

const BOLD = { fontWeight: 700 };
const ITALIC = { fontStyle: 'italic' };
const UNDERLINED = { textDecoration: 'underline' };
const STRUCK = { textDecoration: 'line-through' };
const SMALL = { fontSize: '0.8em' };

const TAG_STYLES = new Map<string, CSSProperties>([
  ['b', BOLD],
  ['strong', BOLD],
  ['th', BOLD],
  ['i', ITALIC],
  ['em', ITALIC],
  ['u', UNDERLINED],
  ['s', STRUCK],
  ['strike', STRUCK],
  ['del', STRUCK],
  ['sub', SMALL],
  ['sup', SMALL],
  ['small', SMALL],
  // Code is read sign by sign: ">=" must not turn into another one.
  ['code', { fontFamily: 'var(--mono)', fontVariantLigatures: 'none' }],
  ['a', { ...UNDERLINED, color: groundColor('primary') }],
  // Light in both schemes, and so dark words on it.
  ['mark', { background: groundColor('cream'), color: groundColor('nav') }],
]);

/** What an element changes in the text it holds: by its tag, then by its "style" attribute. */
export function elementStyle(element: HtmlElement): CSSProperties {
  // A copy, since the table's objects are shared between tags: assigning to them would change
  // every later b or strong. An unknown tag gives an empty object.
  const style = { ...TAG_STYLES.get(element.tag) };
  const css = declarations(element);
  const weight = css.get('font-weight') ?? '';
  // Words such as "normal" give null, which `Number` turns into 0, so they never undo a tag's
  // bold.
  if (weight === 'bold' || Number(wholeNumber(weight)) >= 600) style.fontWeight = 700;
  if (css.get('font-style') === 'italic') style.fontStyle = 'italic';
  if (css.get('text-decoration')?.includes('underline')) style.textDecoration = 'underline';
  const own = rgbOf(css.get('color') ?? '');
  if (own) {
    // Where the written color cannot be read, the tag's own color is used, or else that of the
    // surrounding text.
    const instead = style.color ?? 'inherit';
    const { light, dark } = readableOn(own);
    const [inLight, inDark] = [light ? `rgb(${own})` : instead, dark ? `rgb(${own})` : instead];
    // By the scheme in force one of these variables is empty, and the other not set.
    style.color = `var(--in-light, ${inLight}) var(--in-dark, ${inDark})`;
  }
  return style;
}

/** How an element wants its text aligned; the left needs no word. */
export function alignment(element: HtmlElement): 'center' | 'right' | 'justify' | undefined {
  const align = declarations(element).get('text-align');
  return align === 'center' || align === 'right' || align === 'justify' ? align : undefined;
}

export function wholeNumber(text = ''): number | null {
  // Up to 15 digits a number is exact in JavaScript. "12px" and a missing attribute give null,
  // which callers can tell from 0.
  return /^\s*[+-]?\d{1,15}\s*$/.test(text) ? Number(text) : null;
}

function declarations(element: HtmlElement): Map<string, string> {
  const css = new Map<string, string>();
  for (const declaration of (element.attributes.get('style') ?? '').split(';')) {
    const colon = declaration.indexOf(':');
    // Skips parts without a colon, such as the empty one behind a final semicolon.
    if (colon < 1) continue;
    // Only names are put in lower case, values keep theirs. A repeated name overwrites the earlier
    // value, as in CSS.
    css.set(declaration.slice(0, colon).trim().toLowerCase(), declaration.slice(colon + 1).trim());
  }
  return css;
}

type Rgb = [red: number, green: number, blue: number];

/**
 * Tones of its own instead of the pure CSS ones: red is 211, 47, 47.
 */
const NAMED_COLOURS = new Map<string, Rgb>([
  ['black', [0, 0, 0]],
  ['white', [255, 255, 255]],
  ['red', [0xd3, 0x2f, 0x2f]],
  ['blue', [0x15, 0x65, 0xc0]],
  ['green', [0x2e, 0x7d, 0x32]],
  ['grey', [0x75, 0x75, 0x75]],
  ['gray', [0x75, 0x75, 0x75]],
]);

function rgbOf(written: string): Rgb | undefined {
  const text = written.trim().toLowerCase();
  const hex = /^#([\da-f]{3}|[\da-f]{6})$/.exec(text)?.[1];
  // "f80" is split into single digits, and `padEnd` doubles each: ff, 88, 00, so 255, 136, 0.
  // Pairs are long enough already. In the rgb form channels stop at 255, and whatever follows the
  // third one is not read.
  const channels = hex
    ? hex
        .match(hex.length === 3 ? /./g : /../g)!
        .map((two) => Number.parseInt(two.padEnd(2, two), 16))
    : /^rgba?\((\d+)[,\s]+(\d+)[,\s]+(\d+)/
        .exec(text)
        ?.slice(1)
        .map((of255) => Math.min(255, Number(of255)));
  return channels ? (channels as Rgb) : NAMED_COLOURS.get(text);
}

function readableOn([red, green, blue]: Rgb): { light: boolean; dark: boolean } {
  // Brightness from 0 to 1, with green weighing most. The limits overlap between 0.45 and 0.72, so
  // each color is kept in at least one scheme: white only in the dark one, black only in the light
  // one.
  const luminance = (0.299 * red + 0.587 * green + 0.114 * blue) / 255;
  return { light: luminance < 0.72, dark: luminance > 0.45 };
}

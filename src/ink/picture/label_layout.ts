import { characters } from '../../util/text';
import type { InkText } from '../model/ink_text';
import { HAND_FONT } from './hand_font';
import type { Size } from './pen_outline';

/** A label as it is written on a picture, in the picture's pixels. */
export interface LabelLayout extends Size {
  readonly lines: string[];
  readonly fontSize: number;
  readonly weight: number;
  /** From the top of each line to where its letters stand. */
  readonly baseline: number;
}

const LINE_HEIGHT = 1.15;

let canvas: CanvasRenderingContext2D | null = null;

/** Breaks a line between words, and a word that is wider than a line between letters. */
function wrap(line: string, room: number, widthOf: (text: string) => number): string[] {
  const lines: string[] = [];
  let now = '';
  for (const word of line.split(/(?<=\s)/)) {
    if (widthOf((now + word).trimEnd()) <= room) {
      now += word;
      continue;
    }
    if (now) lines.push(now.trimEnd());
    now = '';
    for (const letter of widthOf(word.trimEnd()) <= room ? [word] : characters(word)) {
      if (now && widthOf((now + letter).trimEnd()) > room) {
        lines.push(now);
        now = '';
      }
      now += letter;
    }
  }
  return [...lines, now.trimEnd()];
}

/** Measured with the fonts that are there now: it changes once with `handFontReady`. */
export function layoutInkText(text: InkText, imageWidth: number): LabelLayout {
  const fontSize = Math.max(4, text.height * imageWidth);
  const weight = text.isMark ? 600 : 400;
  canvas ??= document.createElement('canvas').getContext('2d')!;
  canvas.font = `${weight} ${fontSize}px ${HAND_FONT}`;
  const widthOf = (words: string) => canvas!.measureText(words).width;
  const room = text.isMark ? Number.POSITIVE_INFINITY : Math.max(0.6 * imageWidth, 5 * fontSize);
  const lines = text.text
    .split('\n')
    .flatMap((line) => wrap(line, room, widthOf))
    .slice(0, text.isMark ? 2 : 12);
  const { fontBoundingBoxAscent: above, fontBoundingBoxDescent: below } = canvas.measureText('৫');
  const lineHeight = LINE_HEIGHT * fontSize;
  return {
    lines,
    fontSize,
    weight,
    baseline: (lineHeight - above - below) / 2 + above,
    width: Math.max(...lines.map(widthOf)),
    height: lines.length * lineHeight,
  };
}

/** Where a press hits the label, in the picture's pixels. */
export function inkTextRect(text: InkText, size: Size): DOMRect {
  const label = layoutInkText(text, size.width);
  const [x, y] = [text.at.x * size.width, text.at.y * size.height];
  if (!text.isMark) return new DOMRect(x, y - label.height / 2, label.width, label.height);
  const letters = text.height * size.width;
  const [width, height] = [label.width + letters, label.height + 0.4 * letters];
  return new DOMRect(x - width / 2, y - height / 2, width, height);
}

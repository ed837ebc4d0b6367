import { asText, isMap, type JsonMap } from '../../util/parse';
import { isNumber, type Point, readAuthor, readColor, readSize, rounded } from './ink_values';

/** "m": a mark, with a ring around it. "n": a note. */
export type TextKind = 'm' | 'n';

interface TextParts {
  kind: TextKind;
  text: string;
  /** The middle of a mark; the left end of a note, at half its height. */
  at: Point;
  /** The size of its letters, as a fraction of the photo's width. */
  height: number;
  /** "#" and six upper-case hexadecimal digits. */
  color: string;
  /** The teacher who wrote it, if known. */
  author?: number | null;
}

/** A label on a page. It never changes: an edit makes a new one. */
export class InkText {
  readonly kind: TextKind;
  readonly text: string;
  readonly at: Point;
  readonly height: number;
  readonly color: string;
  readonly author: number | null;

  constructor({ kind, text, at, height, color, author = null }: TextParts) {
    this.kind = kind;
    this.text = text;
    this.at = at;
    this.height = height;
    this.color = color;
    this.author = author;
  }

  get isMark(): boolean {
    return this.kind === 'm';
  }

  copyWith(changes: { at?: Point; text?: string }): InkText {
    return new InkText({ ...this, ...changes });
  }

  toJson(): JsonMap {
    return {
      k: this.kind,
      s: this.text,
      x: rounded(this.at.x, 4),
      y: rounded(this.at.y, 4),
      h: rounded(this.height, 4),
      c: this.color,
      ...(this.author !== null && { a: this.author }),
    };
  }

  /** Null when the value is no label, or an empty one. */
  static fromJson(value: unknown): InkText | null {
    if (!isMap(value)) return null;
    const { k: kind, x, y } = value;
    const text = asText(value.s).trim();
    if ((kind !== 'm' && kind !== 'n') || !text || !isNumber(x) || !isNumber(y)) return null;
    return new InkText({
      kind,
      text,
      at: { x, y },
      height: readSize(value.h, 0.004, 0.25, 0.03),
      color: readColor(value.c, '#D81B27'),
      author: readAuthor(value.a),
    });
  }
}

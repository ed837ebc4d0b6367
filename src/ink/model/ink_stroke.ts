import { isMap, type JsonMap } from '../../util/parse';
import { isNumber, type Point, readAuthor, readColor, readSize, rounded } from './ink_values';

interface StrokeParts {
  /** "#" and six upper-case hexadecimal digits. */
  color: string;
  /** As a fraction of the photo's width. */
  width: number;
  points: Point[];
  /** Ink of the marker, which lets the writing below shine through. */
  highlight?: boolean;
  /** The teacher who drew it, if known. */
  author?: number | null;
}

/**
 * One line of ink; a stamp is made of one or two. Only the stroke under way grows: once a page holds
 * it, it never changes.
 */
export class InkStroke {
  readonly color: string;
  readonly width: number;
  readonly points: Point[];
  readonly highlight: boolean;
  readonly author: number | null;
  #json?: JsonMap;

  constructor({ color, width, points, highlight = false, author = null }: StrokeParts) {
    this.color = color;
    this.width = width;
    this.points = points;
    this.highlight = highlight;
    this.author = author;
  }

  /** Made once: a page of ink is written anew at each of its changes. Not for the stroke under way. */
  toJson(): JsonMap {
    this.#json ??= this.#write(this.points.flatMap(({ x, y }) => [rounded(x, 4), rounded(y, 4)]));
    return this.#json;
  }

  /** Points that were read are written as they came: pages are compared while somebody draws on them. */
  #write(points: readonly number[]): JsonMap {
    return {
      c: this.color,
      w: rounded(this.width, 5),
      ...(this.highlight && { t: 'h' }),
      p: points,
      ...(this.author !== null && { a: this.author }),
    };
  }

  /** Null when the value is no stroke, or a point of it is none. */
  static fromJson(value: unknown): InkStroke | null {
    if (!isMap(value) || !Array.isArray(value.p)) return null;
    const points: Point[] = [];
    for (let at = 0; at + 1 < value.p.length; at += 2) {
      const x: unknown = value.p[at];
      const y: unknown = value.p[at + 1];
      if (!isNumber(x) || !isNumber(y)) return null;
      points.push({ x, y });
    }
    if (points.length === 0) return null;
    const stroke = new InkStroke({
      color: readColor(value.c, '#E53935'),
      width: readSize(value.w, 0.0005, 0.05, 0.005),
      points,
      highlight: value.t === 'h',
      author: readAuthor(value.a),
    });
    stroke.#json = stroke.#write(value.p.slice(0, 2 * points.length));
    return stroke;
  }
}

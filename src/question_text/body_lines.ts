import { bn } from '../util/digits';
import { blocks } from './blocks';
import { inline, type Piece } from './inline';

/** One line of a text's source, as it is drawn: with the space above it, and a list's marker. */
export interface BodyLine {
  pieces: Piece[];
  above: number;
  marker?: string;
  heading?: boolean;
}

/** A text in blocks, line by line. */
export function bodyLines(text: string): BodyLine[] {
  return blocks(text).flatMap(({ kind, text, items, ordered }, block) => {
    const first = block > 0 ? 10 : 0;
    if (kind === 'heading') return [{ pieces: inline(text), above: first, heading: true }];
    if (kind === 'para') {
      return atBreaks(inline(text)).map((pieces, line) => ({
        pieces,
        above: line > 0 ? 0 : first,
      }));
    }
    return items.map((item, at) => ({
      pieces: inline(item),
      above: at > 0 ? 4 : first,
      marker: ordered ? `${bn(at + 1)}.` : '•',
    }));
  });
}

/** Styles reach beyond a line's end, so a paragraph is read first and cut then. */
function atBreaks(pieces: Piece[]): Piece[][] {
  const lines: Piece[][] = [[]];
  for (const piece of pieces) {
    if (piece.is !== 'text') lines.at(-1)!.push(piece);
    else {
      piece.text.split('\n').forEach((part, at) => {
        if (at > 0) lines.push([]);
        if (part) lines.at(-1)!.push({ ...piece, text: part });
      });
    }
  }
  return lines;
}

/** Cuts a text into parts that each take about `work` to draw, or are a single line. */
export function inParts(lines: BodyLine[], work: number): BodyLine[][] {
  const parts: BodyLine[][] = [];
  let left = 0;
  for (const line of lines) {
    left -= cost(line);
    if (left < 0) {
      parts.push([]);
      left = work - cost(line);
    }
    parts.at(-1)!.push(line);
  }
  return parts;
}

/** In characters of plain text, with some for the line itself. */
const cost = ({ pieces }: BodyLine): number =>
  pieces.reduce(
    (sum, piece) => sum + (piece.is === 'formula' ? 60 + 3 * piece.tex.length : piece.text.length),
    20,
  );

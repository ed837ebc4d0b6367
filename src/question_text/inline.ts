import { TexFix, type TexRun } from './tex_fix';

/** What a paragraph is drawn from, in reading order. */
export type Piece =
  | { is: 'text'; text: string; bold: boolean; italic: boolean }
  | { is: 'code'; text: string }
  /** With the marks right behind it: no line begins with a comma. */
  | { is: 'formula'; tex: string; marks: string };

const closingMarks = /^[।॥,.;:!?%)\]}’”]+/;
const ordinary = /[^$*`\\]+/y;

/** Reads one paragraph's markup. Markers without a partner are words like others. */
export function inline(text: string): Piece[] {
  const pieces: Piece[] = [];
  const closingDollar = findClose(text, '$');
  const closingTick = findClose(text, '`');
  let bold = false;
  let italic = false;
  let buffer = '';
  const add = (words: string) => {
    const before = pieces.at(-1);
    const marks = (before?.is === 'formula' && closingMarks.exec(words)?.[0]) || '';
    if (before?.is === 'formula') before.marks += marks;
    const text = words.slice(marks.length);
    if (text) pieces.push({ is: 'text', text, bold, italic });
  };
  const flush = () => {
    add(buffer);
    buffer = '';
  };
  let at = 0;
  while (at < text.length) {
    const char = text[at];
    const next = text[at + 1];
    if (char === '$' && text[at - 1] !== '\\' && closingDollar(at + 1) > at + 1) {
      flush();
      const end = closingDollar(at + 1);
      TexFix.split(text.slice(at + 1, end)).forEach((run, no, runs) => {
        if (run.math) pieces.push({ is: 'formula', tex: run.text, marks: '' });
        else add(betweenFormulas(run.text, runs[no - 1], runs[no + 1]));
      });
      at = end + 1;
    } else if (char === '*' && next === '*') {
      flush();
      bold = !bold;
      at += 2;
    } else if (char === '*' && (italic || (next && next !== ' '))) {
      flush();
      italic = !italic;
      at++;
    } else if (char === '`' && closingTick(at + 1) > at + 1) {
      flush();
      const end = closingTick(at + 1);
      pieces.push({ is: 'code', text: text.slice(at + 1, end) });
      at = end + 1;
    } else if (char === '\\' && next === '$') {
      buffer += '$';
      at += 2;
    } else {
      ordinary.lastIndex = at + 1;
      const words = char + (ordinary.exec(text)?.[0] ?? '');
      buffer += words;
      at += words.length;
    }
  }
  flush();
  return pieces;
}

/** A formula loses the blanks at its ends, which part it from the words beside it. */
function betweenFormulas(words: string, before?: TexRun, after?: TexRun): string {
  const start = before?.math && /\s$/.test(before.text) ? ` ${words.trimStart()}` : words;
  return after?.math && /^\s/.test(after.text) ? `${start.trimEnd()} ` : start;
}

/**
 * Finds the first marker from a position on that has no backslash before it, or -1. The positions
 * asked for only grow, so a text full of lone markers is still searched only once.
 */
function findClose(text: string, marker: string): (from: number) => number {
  let found = 0;
  return (from) => {
    while (found >= 0 && (found < from || text[found - 1] === '\\')) {
      found = text.indexOf(marker, Math.max(from, found + 1));
    }
    return found;
  };
}

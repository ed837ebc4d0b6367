import { ascii } from '../util/digits';

/** A stretch of a formula: TeX to draw, or words to show as ordinary text. */
export interface TexRun {
  text: string;
  math: boolean;
}

/** Bengali, Devanagari and Arabic letters, which the formula library cannot draw. Digits it can. */
const nonLatinLetter = /[\u0980-\u09E5\u09F0-\u09FF\u0900-\u097F\u0600-\u06FF]/;

/** A joiner inside a Bengali word is part of its spelling, as in র‍্যাম, and stays. */
const invisible =
  /[\u2061-\u2064\u200B\uFEFF]|(?<![\u0980-\u09E5\u09F0-\u09FF\u0900-\u097F\u0600-\u06FF])[\u200C\u200D]/g;

const funcs =
  /(^|[^\\A-Za-z])(arcsin|arccos|arctan|sinh|cosh|tanh|sin|cos|tan|cot|sec|csc|log|ln|exp|lim)(?![A-Za-z])/g;

const SYMBOLS = new Map([
  ['⟹', '\\Rightarrow '],
  ['⇒', '\\Rightarrow '],
  ['⟸', '\\Leftarrow '],
  ['⇐', '\\Leftarrow '],
  ['⟺', '\\Leftrightarrow '],
  ['⇔', '\\Leftrightarrow '],
  ['→', '\\to '],
  ['←', '\\gets '],
  ['↔', '\\leftrightarrow '],
  ['△', '\\triangle '],
  ['∆', '\\triangle '],
  ['∠', '\\angle '],
  ['∞', '\\infty '],
  ['≈', '\\approx '],
  ['≠', '\\neq '],
  ['≤', '\\le '],
  ['≥', '\\ge '],
  ['×', '\\times '],
  ['÷', '\\div '],
  ['±', '\\pm '],
  ['∴', '\\therefore '],
  ['∵', '\\because '],
  ['√', '\\sqrt '],
  ['∑', '\\sum '],
  ['∏', '\\prod '],
  ['∫', '\\int '],
  ['π', '\\pi '],
  ['θ', '\\theta '],
  ['σ', '\\sigma '],
  ['μ', '\\mu '],
  ['α', '\\alpha '],
  ['β', '\\beta '],
  ['λ', '\\lambda '],
  ['Δ', '\\Delta '],
  ['°', '^{\\circ}'],
]);
const anySymbol = new RegExp(`[${[...SYMBOLS.keys()].join('')}]`, 'g');

/** A root over a number of several digits: without braces TeX draws it over the first one only. */
const rootOfNumber = /√([0-9০-৯]+(?:\.[0-9০-৯]+|[0-9০-৯]))/g;

const COMMANDS = new Map([
  ['times', '×'],
  ['div', '÷'],
  ['pm', '±'],
  ['approx', '≈'],
  ['neq', '≠'],
  ['le', '≤'],
  ['leq', '≤'],
  ['ge', '≥'],
  ['geq', '≥'],
  ['Rightarrow', '⇒'],
  ['implies', '⇒'],
  ['Leftrightarrow', '⇔'],
  ['Leftarrow', '⇐'],
  ['to', '→'],
  ['gets', '←'],
  ['infty', '∞'],
  ['theta', 'θ'],
  ['mu', 'μ'],
  ['beta', 'β'],
  ['lambda', 'λ'],
  ['Delta', 'Δ'],
  ['sum', 'Σ'],
  ['triangle', '△'],
  ['angle', '∠'],
  ['therefore', '∴'],
  ['because', '∵'],
  ['cdot', '·'],
  ['circ', '°'],
  ['ldots', '…'],
  ['dots', '…'],
  ['quad', ' '],
  ['qquad', '  '],
  ['pi', 'π'],
  ['sigma', 'σ'],
  ['alpha', 'α'],
]);

const TEXT = '\\text{';

/**
 * Formulas come from many hands: typed, pasted, imported from Word. This mends what they bring
 * along, and sets the Bengali words in them apart. It takes any text and never fails.
 */
export const TexFix = { fix, split, plain };

/** The formula, mended. */
function fix(tex: string): string {
  const mended = tex
    .replace(invisible, '')
    .replaceAll('\\in fty', '\\infty ')
    .replaceAll('\\in finity', '\\infty ')
    .replaceAll('\\text{}', ' ');
  const texts = unescapeSubscripts(mended).replace(/\\text\{([^{}]*)\}/g, fixText);
  return outsideText(texts, (part) => mapSymbols(part.replace(funcs, '$1\\$2 ')));
}

/** `\_\{12\}`, as pasted from escaped sources, is the subscript `_{12}`. */
function unescapeSubscripts(tex: string): string {
  const parts = tex.split('}');
  const last = parts.pop();
  const mended = parts.map((part) => {
    const at = part.indexOf('\\_\\{');
    return at >= 0 && part.endsWith('\\')
      ? `${part.slice(0, at)}_{${part.slice(at + 4, -1)}`
      : part;
  });
  return [...mended, last].join('}');
}

/** Figures and signs need no text mode: they become part of the formula. */
function fixText(group: string, content: string): string {
  if (!content.trim()) return '\\text{ }';
  if (/[A-Za-z]/.test(content) || nonLatinLetter.test(content)) return group;
  const signs = mapSymbols(ascii(content));
  return /[^\x20-\x7E]/.test(signs) ? group : signs;
}

function mapSymbols(text: string): string {
  return text
    .replace(rootOfNumber, '\\sqrt {$1}')
    .replace(anySymbol, (symbol) => SYMBOLS.get(symbol) ?? symbol);
}

/** Applies a step to everything that stands outside of `\text{…}`. */
function outsideText(tex: string, step: (part: string) => string): string {
  let done = '';
  let at = 0;
  while (true) {
    const start = tex.indexOf(TEXT, at);
    if (start < 0) return done + step(tex.slice(at));
    done += step(tex.slice(at, start));
    const end = matchBrace(tex, start + TEXT.length - 1);
    if (end < 0) return done + tex.slice(start);
    done += tex.slice(start, end + 1);
    at = end + 1;
  }
}

/** Where the brace that opens at a position is closed, or -1. */
function matchBrace(tex: string, from: number): number {
  let depth = 0;
  for (let at = from; at < tex.length; at++) {
    const char = tex[at];
    if (char === '\\') at++;
    else if (char === '{') depth++;
    else if (char === '}' && --depth === 0) return at;
  }
  return -1;
}

/** The formula, mended and cut into what the formula library draws and what is ordinary text. */
function split(tex: string): TexRun[] {
  const fixed = fix(tex);
  if (!nonLatinLetter.test(fixed)) return [{ text: fixed, math: true }];
  const runs: TexRun[] = [];
  let buffer = '';
  const flushMath = () => {
    if (endsWithBareScript(buffer)) buffer += '{}';
    if (buffer.trim()) runs.push({ text: buffer, math: true });
    buffer = '';
  };
  let depth = 0;
  let at = 0;
  while (at < fixed.length) {
    if (depth === 0 && fixed.startsWith(TEXT, at)) {
      const end = matchBrace(fixed, at + TEXT.length - 1);
      const content = fixed.slice(at + TEXT.length, Math.max(end, 0));
      if (nonLatinLetter.test(content)) {
        flushMath();
        runs.push({ text: content, math: false });
        at = end + 1;
        continue;
      }
    }
    const char = fixed[at];
    const length = char === '\\' ? 2 : 1;
    if (char === '{') depth++;
    if (char === '}') depth--;
    buffer += fixed.slice(at, at + length);
    at += length;
  }
  flushMath();
  // Between other runs, the blanks at the ends part the words.
  const asWords = runs.length > 1 ? readable : plain;
  return runs.map((run) =>
    run.math && nonLatinLetter.test(run.text) ? { text: asWords(run.text), math: false } : run,
  );
}

/** An operator whose argument went away with the Bengali text behind it. */
function endsWithBareScript(text: string): boolean {
  return /(?<!\\)(?:\\\\)*[\^_]$/.test(text.trimEnd());
}

/** The formula as readable text. Commands without a sign of their own are left out. */
function plain(tex: string): string {
  return readable(tex).trim();
}

function readable(tex: string): string {
  let text = tex;
  // Innermost groups first; nobody nests deeper than this.
  for (let pass = 0; pass < 4; pass++) {
    text = text
      .replace(/\\[dt]?frac\{([^{}]*)\}\{([^{}]*)\}/g, '($1)/($2)')
      .replace(/\\sqrt\{([^{}]*)\}/g, '√($1)')
      .replace(/\\text\{([^{}]*)\}/g, '$1')
      .replace(/\^\{([^{}]*)\}/g, '^$1')
      .replace(/_\{([^{}]*)\}/g, '_$1');
  }
  return text
    .replace(/\\([a-zA-Z]+)\s?/g, (_, name) => COMMANDS.get(name) ?? '')
    .replaceAll('\\%', '%')
    .replace(/[{}\\]/g, '');
}

import type { Selected } from '../../../kit/fields/field_handle';

/** A button that writes notation into a text. */
export interface Tool {
  label: string;
  /** What it writes, in words. */
  tip: string;
  look?: 'bold' | 'italic';
  write: (now: Selected) => Selected;
}

/** Puts marks around the selection, or around a placeholder, which is then selected to be typed over. */
function mathWrap(
  { text, start, end }: Selected,
  before: string,
  after: string,
  placeholder: string,
): Selected {
  const inner = text.slice(start, end) || placeholder;
  const from = start + before.length;
  return {
    text: text.slice(0, start) + before + inner + after + text.slice(end),
    start: from,
    end: from + inner.length,
  };
}

/** Puts a mark at the start of the line in which the selection begins. */
function linePrefix({ text, start }: Selected, prefix: string): Selected {
  const line = text.slice(0, start).lastIndexOf('\n') + 1;
  const caret = start + prefix.length;
  return { text: text.slice(0, line) + prefix + text.slice(line), start: caret, end: caret };
}

const wrap = (
  label: string,
  tip: string,
  [before, after, placeholder]: [before: string, after: string, placeholder: string],
  look?: Tool['look'],
): Tool => ({ label, tip, look, write: (now) => mathWrap(now, before, after, placeholder) });

const prefix = (label: string, tip: string, mark: string): Tool => ({
  label,
  tip,
  write: (now) => linePrefix(now, mark),
});

const FRACTION = wrap('a/b', 'ভগ্নাংশ', ['$\\frac{', '}{হর}$', 'লব']);
const ROOT = wrap('√', 'বর্গমূল', ['$\\sqrt{', '}$', 'x']);
const MEAN = wrap('x\u0304', 'গড় (bar)', ['$\\bar{', '}$', 'x']);
const SUM = wrap('∑', 'সমষ্টি', ['$\\sum ', '$', 'x']);

/** The tools for a question's text or an option. */
export const MATH_TOOLS: readonly Tool[] = [
  FRACTION,
  ROOT,
  wrap('x²', 'ঘাত (superscript)', ['$', '^{2}$', 'x']),
  wrap('x₁', 'নিম্নলিপি (subscript)', ['$', '_{1}$', 'x']),
  MEAN,
  SUM,
  wrap('σ', 'গ্রিক অক্ষর', ['$\\sigma ', '$', '']),
  wrap('≤', 'অসমতা', ['$\\leq ', '$', '']),
];

/** The tools for a longer text, in groups. */
export const TEXT_TOOLS: readonly (readonly Tool[])[] = [
  [wrap('B', 'বোল্ড', ['**', '**', 'লেখা'], 'bold'), wrap('I', 'ইটালিক', ['*', '*', 'লেখা'], 'italic')],
  [
    FRACTION,
    ROOT,
    wrap('x²', 'ঘাত', ['$', '^{2}$', 'x']),
    wrap('x₁', 'নিম্নলিপি', ['$', '_{1}$', 'x']),
    MEAN,
    SUM,
  ],
  [prefix('•', 'বুলেট', '- '), prefix('১.', 'তালিকা', '1. '), prefix('H', 'উপশিরোনাম', '### ')],
];

import { ascii } from '../../../../../util/digits';
import { cutText } from '../../../../../util/text';
import type { DocxPara } from './docx_paragraphs';
import { squeezed } from './squeezed';

/** One question of a written exam, as a Word file has it. */
interface WrittenDraft {
  text: string;
  /** The marks that the file names; null where it names none. */
  marks: number | null;
}

interface DocxWrittenResult {
  drafts: WrittenDraft[];
  /** How many paragraphs stand before the first question. They are left out. */
  skipped: number;
  /** True where nothing in the file shows where questions begin: then each paragraph became a question. */
  noMarkers: boolean;
  /** True where the file has more than 100 questions, of which only the first 100 are taken. */
  truncated: boolean;
  anyMath: boolean;
  anyImage: boolean;
  /** True for a text in an old Bengali font, which is stored as Latin signs and can't be read here. */
  legacyBangla: boolean;
}

const MOST_DRAFTS = 100;
const MOST_TEXT = 8000;

const KEYWORD_LEAD =
  /^\s*(?:প্রশ্ন|question|ques|q)\s*(?:নং|নম্বর|no\.?)?\s*[-–—.:#]?\s*[০-৯0-9]{1,3}(?![০-৯0-9])\s*[.)।:\-–—]?\s*/i;
const BARE_LEAD = /^\s*(?:\(\s*[০-৯0-9]{1,3}\s*\)|[০-৯0-9]{1,3}\s*[.)।:](?![০-৯0-9]))\s*/;
const BARE_NUMBER = /^\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*$/;
/** Finds the total in marks such as "5+5=10". One "+" or "×" is enough to tell a sum. */
const SUM = /[০-৯0-9]\s*[+×xX*]\s*[০-৯0-9]+\s*=\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*[\])]?\s*$/;

/**
 * Patterns of marks at the end of a line, the surest first. `cuts`: the marks are taken out of the question's
 * text.
 */
const MARKS = [
  {
    pattern:
      /\s*[[(]\s*(?:নম্বর|পূর্ণমান|মান|marks?)?\s*[:\-–=]?\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*(?:নম্বর|marks?)?\s*[\])]\s*$/i,
    cuts: true,
  },
  { pattern: /\s*\t+\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*$/, cuts: true },
  { pattern: /[ \u00A0]{3,}([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*$/, cuts: true },
  {
    pattern: /(?:^|\s+)(?:নম্বর|পূর্ণমান|marks?)\s*[:\-–=]?\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*$/i,
    cuts: true,
  },
  { pattern: /(?:^|\s+)([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*(?:নম্বর|marks?)\s*$/i, cuts: true },
  { pattern: /(?:^|\s+)মান\s*[:\-–=]\s*([০-৯0-9]+(?:\.[০-৯0-9]+)?)\s*$/, cuts: false },
];

/** The questions of a Word file for a written exam. */
export function parseWrittenQuestions(paras: DocxPara[]): DocxWrittenResult {
  const kept = paras.filter(({ text }) => text.trim());
  const { starts, leadLength } = startsIn(kept);
  const questions: string[][] = [];
  let skipped = 0;
  for (const para of kept) {
    const lines = para.text.split('\n');
    const [first = ''] = lines;
    const open = questions.at(-1);
    if (starts.has(para))
      questions.push([first.slice(leadLength?.(first) ?? 0), ...lines.slice(1)]);
    else if (!open) skipped++;
    else {
      open.push(para.numId === null ? first : `• ${first.trimStart()}`);
      for (const line of lines.slice(1)) open.push(line);
    }
  }
  const drafts = questions.map(finish).filter((draft) => draft !== null);
  return {
    drafts: drafts.slice(0, MOST_DRAFTS),
    skipped,
    noMarkers: leadLength === undefined,
    truncated: drafts.length > MOST_DRAFTS,
    anyMath: paras.some(({ hasMath }) => hasMath),
    anyImage: paras.some(({ hasImage }) => hasImage),
    legacyBangla: looksLegacyBangla(kept),
  };
}

type LeadLength = (line: string) => number | null;

interface Starts {
  starts: Set<DocxPara>;
  /**
   * The length of the number or keyword that begins a question's first line, such as "১।"; null for a line
   * without one. Undefined where questions are not marked by a text.
   */
  leadLength?: LeadLength;
}

/**
 * Finds where questions begin: by a keyword such as "প্রশ্ন ১", else by numbers, else by the longest numbered
 * list. The first way that the file uses counts for all of it.
 */
function startsIn(kept: DocxPara[]): Starts {
  for (const leadLength of [keywordLeadLength, bareLeadLength]) {
    const starts = kept.filter(({ text }) => leadLength(text) !== null);
    if (starts.length > 0) return { starts: new Set(starts), leadLength };
  }
  const lists = new Map<string, DocxPara[]>();
  for (const para of kept) {
    if (para.numId === null || para.ilvl !== 0) continue;
    const list = lists.get(para.numId);
    if (list) list.push(para);
    else lists.set(para.numId, [para]);
  }
  const [longest] = [...lists.values()].sort((one, other) => other.length - one.length);
  if (longest) return { starts: new Set(longest), leadLength: () => null };
  return { starts: new Set(kept) };
}

function leadEnd(pattern: RegExp, line: string): number | null {
  const { text, origin } = squeezed(line);
  const match = pattern.exec(text);
  return match && origin(match[0].length);
}

const keywordLeadLength: LeadLength = (line) => leadEnd(KEYWORD_LEAD, line);

const bareLeadLength: LeadLength = (line) => {
  const end = leadEnd(BARE_LEAD, line);
  const onlyNumber = line.trimStart().startsWith('(') && end !== null && !line.slice(end).trim();
  return onlyNumber ? null : end;
};

function finish(written: string[]): WrittenDraft | null {
  const lines = written.map((line) => line.trimEnd()).filter((line) => line);
  const marks = takeMarks(lines);
  const text = lines
    .map((line) =>
      line
        .replaceAll('\t', ' ')
        .replace(/[ \u00A0]{2,}/g, ' ')
        .trim(),
    )
    .filter((line) => line)
    .join('\n');
  return text ? { text: cutText(text, MOST_TEXT), marks } : null;
}

/** Finds a question's marks. Where they clearly stand by themselves, they are taken out of its lines. */
function takeMarks(lines: string[]): number | null {
  const alone = lines.length > 1 ? asMarks(BARE_NUMBER.exec(lines.at(-1) ?? '')?.[1]) : null;
  if (alone !== null) {
    lines.pop();
    return alone;
  }
  for (const line of lines) {
    const total = asMarks(SUM.exec(squeezed(line).text)?.[1]);
    if (total !== null) return total;
  }
  const found = lines.flatMap((line, index) => {
    const marks = marksAtEnd(line);
    return marks ? [{ ...marks, index }] : [];
  });
  const [only] = found;
  if (!only) return null;
  if (found.length === 1) {
    lines[only.index] = (lines[only.index] ?? '').slice(0, only.cutAt);
    return only.value;
  }
  const sum = found.reduce((total, { value }) => total + value, 0);
  return sum <= 200 ? sum : null;
}

function marksAtEnd(line: string): { value: number; cutAt?: number } | null {
  const { text, origin } = squeezed(line);
  for (const { pattern, cuts } of MARKS) {
    const match = pattern.exec(text);
    const value = asMarks(match?.[1]);
    if (match && value !== null) return cuts ? { value, cutAt: origin(match.index) } : { value };
  }
  return null;
}

/** Reads marks, which go from 0.5 to 200 in halves; null for any other number. */
function asMarks(digits: string | undefined): number | null {
  const value = Number(ascii(digits ?? ''));
  return value >= 0.5 && value <= 200 && Number.isInteger(2 * value) ? value : null;
}

function looksLegacyBangla(paras: DocxPara[]): boolean {
  const text = paras.map((para) => para.text).join('');
  if (/[\u0980-\u09FF]/.test(text)) return false;
  return (text.match(/[\u2020\u2021\u00D6\u00FF\u00A8\u00A9\u00AA\u00F4]/g)?.length ?? 0) >= 5;
}

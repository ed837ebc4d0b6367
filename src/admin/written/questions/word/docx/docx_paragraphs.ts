import { unzipSync } from 'fflate';
import { elementsIn, firstIn, textIn, type XmlElement, xmlTree } from './xml_tree';

/** One paragraph of a Word file. */
export interface DocxPara {
  /** The paragraph's text, untrimmed, with its tabs and line breaks. */
  text: string;
  /** The id of the list that numbers the paragraph; null without one. */
  numId: string | null;
  /** The paragraph's level in that list. */
  ilvl: number;
  hasMath: boolean;
  hasImage: boolean;
}

/** The only way in which reading a Word file fails; the message is for the reader's eyes. */
export class DocxReadException extends Error {
  override toString(): string {
    return this.message;
  }
}

const UNREADABLE = 'ফাইলটি পড়া গেল না — Word-এর .docx ফাইল দিন।';
const BODY = 'word/document.xml';
/**
 * The largest unpacked size of a file, far more than any question paper has: a file can be made to fill the
 * device's memory.
 */
const MOST_BYTES = 100 * 1024 * 1024;

/** A Word file's paragraphs in order, with those of tables and text boxes. */
export function readDocxParagraphs(bytes: Uint8Array): DocxPara[] {
  try {
    return paragraphsOf(xmlTree(bodyOf(bytes)));
  } catch {
    throw new DocxReadException(UNREADABLE);
  }
}

function bodyOf(bytes: Uint8Array): string {
  const body = unzipSync(bytes, {
    filter: ({ name, originalSize }) => name === BODY && originalSize <= MOST_BYTES,
  })[BODY];
  if (!body) throw new Error(`No ${BODY} of a readable size`);
  return new TextDecoder().decode(body);
}

function paragraphsOf(root: XmlElement): DocxPara[] {
  const found: DocxPara[] = [];
  const walk = (element: XmlElement) => {
    // The second copy of a text box, for old versions of Word.
    if (element.name === 'mc:Fallback') return;
    if (element.name === 'w:p') found.push(paragraph(element));
    for (const child of elementsIn(element)) walk(child);
  };
  walk(root);
  return found;
}

function paragraph(element: XmlElement): DocxPara {
  const gathered = { text: '', hasMath: false, hasImage: false };
  gather(element, gathered);
  return { ...gathered, ...numberingOf(element) };
}

function numberingOf(element: XmlElement): Pick<DocxPara, 'numId' | 'ilvl'> {
  const numbering = firstIn(firstIn(element, 'w:pPr'), 'w:numPr');
  const numId = firstIn(numbering, 'w:numId')?.attributes['w:val'];
  if (numId === undefined || numId === '0') return { numId: null, ilvl: 0 };
  const level = firstIn(numbering, 'w:ilvl')?.attributes['w:val']?.trim() ?? '';
  return { numId, ilvl: /^[+-]?\d+$/.test(level) ? Number(level) : 0 };
}

const SIGNS = new Map<string, string>([
  ['w:tab', '\t'],
  ['w:br', '\n'],
  ['w:cr', '\n'],
  ['w:noBreakHyphen', '-'],
]);

/**
 * Elements that are skipped: properties, deleted text of tracked changes, field instructions, and paragraphs
 * that are read by themselves.
 */
const PASSED_OVER = new Set([
  'w:pPr',
  'w:rPr',
  'w:del',
  'w:delText',
  'w:moveFrom',
  'w:instrText',
  'w:p',
  'mc:Fallback',
]);

const PICTURES = new Set(['w:drawing', 'w:pict', 'w:object']);
const FORMULAS = new Set(['m:oMath', 'm:oMathPara']);

function gather(element: XmlElement, into: Omit<DocxPara, 'numId' | 'ilvl'>): void {
  for (const child of elementsIn(element)) {
    const { name } = child;
    if (name === 'w:t') into.text += textIn(child);
    else if (SIGNS.has(name)) into.text += SIGNS.get(name);
    else if (PICTURES.has(name)) into.hasImage ||= refersToImage(child);
    else if (FORMULAS.has(name)) {
      into.hasMath = true;
      into.text += linear(child);
    } else if (!PASSED_OVER.has(name)) gather(child, into);
  }
}

const refersToImage = (element: XmlElement): boolean =>
  elementsIn(element).some(
    (child) => /^(?:[^:]+:)?(?:blip|imagedata)$/.test(child.name) || refersToImage(child),
  );

/** A formula in one line: x^2, (a+b)/c, √(x). */
function linear(element: XmlElement | undefined): string {
  if (!element) return '';
  return elementsIn(element).map(linearPiece).join('');
}

function linearPiece(element: XmlElement): string {
  const part = (name: string) => linear(firstIn(element, name));
  switch (element.name) {
    case 'm:t':
      return textIn(element);
    case 'm:f':
      return `${wrapped(part('m:num'))}/${wrapped(part('m:den'))}`;
    case 'm:sSup':
      return `${part('m:e')}^${wrapped(part('m:sup'))}`;
    case 'm:sSub':
      return `${part('m:e')}_${wrapped(part('m:sub'))}`;
    case 'm:rad':
      return `${part('m:deg')}√(${part('m:e')})`;
    default:
      return /^m:.*Pr$/.test(element.name) ? '' : linear(element);
  }
}

/**
 * A part of a formula, in brackets unless it is a single word or number. A Bengali word with vowel signs gets
 * them too, as these signs are no letters to the pattern.
 */
const wrapped = (piece: string) => (/^[\p{L}\p{N}]+$/u.test(piece) ? piece : `(${piece})`);

/*
 * Builds a small Word file in memory from the lines of SAMPLE. Each inner list is a block whose
 * lines become paragraphs, with an empty paragraph after it, and a fraction in braces becomes a
 * real Word formula.
 */
import type { ParagraphChild } from 'docx';

/** A topic's heading, or a question in the lines that a teacher would type. */
const SAMPLE = [
  ['অধ্যায়: বাংলাদেশের অর্থনীতি'],
  [
    'Question 1',
    'বাংলাদেশ ব্যাংকের প্রধান কার্যালয় কোথায় অবস্থিত?',
    'A. মতিঝিল, ঢাকা',
    'B. আগারগাঁও, ঢাকা',
    'C. চট্টগ্রাম',
    'D. রাজশাহী',
    'Correct Answer: A. মতিঝিল, ঢাকা',
    'ব্যাখ্যা',
    'বাংলাদেশ ব্যাংকের প্রধান কার্যালয় ঢাকার মতিঝিলে।',
  ],
  [
    'Question 2',
    'কোনটি বাংলাদেশের বৃহত্তম রপ্তানি খাত?',
    'ক. পাট',
    'খ. তৈরি পোশাক',
    'গ. চামড়া',
    'ঘ. হিমায়িত খাদ্য',
    'সঠিক উত্তর: খ. তৈরি পোশাক',
  ],
  ['অধ্যায়: ভগ্নাংশ'],
  [
    'Question 3',
    'নিচের কোনটি অর্ধেকের সমান?',
    'ক. {2/4}',
    'খ. {2/3}',
    'গ. {3/4}',
    'ঘ. {4/5}',
    'সঠিক উত্তর: ক',
    'ব্যাখ্যা',
    'লব ও হরকে ২ দিয়ে ভাগ করলে {1/2} হয়।',
  ],
];

/** A Word file to begin with: the splitter reads it with the console's own marks. */
export async function sampleFile(): Promise<Uint8Array<ArrayBuffer>> {
  // Loaded only when a sample is asked for; the import at the top is of a type and loads nothing.
  // Math is renamed so that it does not hide the global one.
  const {
    Document,
    Packer,
    Paragraph,
    TextRun,
    Math: Formula,
    MathFraction,
    MathRun,
  } = await import('docx');
  const piece = (text: string): ParagraphChild => {
    // Only a whole piece such as "{2/4}" matches, giving over "2" and under "4". Both are single
    // digits, so "{10/4}" would stay plain text.
    const [, over, under] = /^\{(\d)\/(\d)\}$/.exec(text) ?? [];
    if (!over || !under) return new TextRun(text);
    const numerator = [new MathRun(over)];
    return new Formula({
      children: [new MathFraction({ numerator, denominator: [new MathRun(under)] })],
    });
  };
  // The group in the pattern makes split keep the fractions: "ক. {2/4}" becomes "ক. ", "{2/4}" and
  // an empty last piece.
  const paragraphs = SAMPLE.flatMap((lines) => [
    ...lines.map((line) => new Paragraph({ children: line.split(/(\{.*?\})/).map(piece) })),
    new Paragraph(''),
  ]);
  const file = new Document({ sections: [{ children: paragraphs }] });
  return new Uint8Array(await Packer.toArrayBuffer(file));
}

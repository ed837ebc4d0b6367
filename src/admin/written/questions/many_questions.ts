import { Refusal } from '../../../util/failure';
import { asNum, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { readDecimal, readWhole } from '../../../util/typed_number';

/** The empty form of "একসাথে যোগ". */
export const NO_QUESTIONS = { lines: '', count: '', marks: '', maxPages: '4' };

/** A whole number as it was typed, also one that the backend will refuse. */
function wholeIn(text: string): number | null {
  const number = asNum(text);
  return Number.isInteger(number) ? number : null;
}

/**
 * The request that adds many questions: their texts, one a line, or only their number. The backend splits the
 * lines and checks the numbers.
 */
export function manyBody({ lines, count, marks, maxPages }: typeof NO_QUESTIONS): JsonMap {
  const text = lines.trim();
  const slots = wholeIn(count);
  if (!text && slots === null) throw new Refusal('প্রশ্নগুলো লিখুন, অথবা কয়টি প্রশ্ন সেটা দিন।');
  const each = asNum(marks);
  return {
    ...(text ? { text } : { count: slots }),
    ...(each !== null && Number.isFinite(each) && { marks: each }),
    max_pages: wholeIn(maxPages) ?? 4,
  };
}

/** The request that adds questions without a text, for a paper that has been uploaded. */
export function slotsBody({ count, marks }: { count: string; marks: string }): JsonMap {
  const slots = readWhole(count, null);
  const each = readDecimal(marks, null);
  if (slots === null || slots < 1 || slots > 100) {
    throw new Refusal('কয়টি প্রশ্ন — ১ থেকে ১০০-র মধ্যে একটা সংখ্যা দিন।', 'count');
  }
  if (each === null || each < 0.5 || each > 200) {
    throw new Refusal('প্রতি প্রশ্নের নম্বর ০.৫ থেকে ২০০-র মধ্যে দিন।', 'marks');
  }
  return { count: slots, marks: each, max_pages: 4 };
}

/** Finds the questions that were sent among those that are new. */
export function findMany(fresh: readonly RecordMap[], { text, count }: JsonMap) {
  if (text === undefined) return fresh.length >= Number(count) ? fresh : [];
  return fresh.filter(({ prompt }) => asText(text).includes(asText(prompt).trim()));
}

/*
 * Feeds made-up paragraphs to parseWrittenQuestions and compares the drafts that come back. Small
 * helpers turn plain texts into paragraphs, so that most cases read as lines in, and pairs of text
 * and marks out. The cases go from single lines, through marks on several lines and the ways of
 * marking questions, to limits and to lines that are slow for patterns.
 */
import { expect, test } from 'vitest';
import { stepsTaken } from '../../../../../question_text/steps_taken';
import type { DocxPara } from './docx_paragraphs';
import { parseWrittenQuestions } from './written_questions';

const para = (text: string, more: Partial<DocxPara> = {}): DocxPara => ({
  text,
  numId: null,
  ilvl: 0,
  hasMath: false,
  hasImage: false,
  ...more,
});
const read = (...texts: string[]) => parseWrittenQuestions(texts.map((text) => para(text)));
const drafts = (...texts: string[]) =>
  read(...texts).drafts.map(({ text, marks }) => [text, marks]);

test('a question loses its number and its marks, however a teacher writes them', () => {
  // 250 is above 200 and 7.3 is no multiple of a half, so both stay in the text with null. Three
  // blanks set a bare number apart as marks, two don't.
  for (const [line, text, marks] of [
    ['প্রশ্ন ১। বাংলাদেশের নদী সম্পর্কে লেখ। [১০]', 'বাংলাদেশের নদী সম্পর্কে লেখ।', 10],
    ['Q.3 Explain inflation. (Marks: 5)', 'Explain inflation.', 5],
    ['question no. 12 – Define GDP 4 marks', 'Define GDP', 4],
    ['২) বাজেট কী?\t৫', 'বাজেট কী?', 5],
    ['২) বাজেট কী?   ৫', 'বাজেট কী?', 5],
    ['২) বাজেট  কী?  ৫', 'বাজেট কী? ৫', null],
    ['1. x এর মান: 5', 'x এর মান: 5', 5],
    ['১। ক ও খ লেখ 5+5=10', 'ক ও খ লেখ 5+5=10', 10],
    ['১। কী? [7.5]', 'কী?', 7.5],
    ['১। কী? [250]', 'কী? [250]', null],
    ['১। কী? [7.3]', 'কী? [7.3]', null],
  ] as const)
    expect(drafts(line), line).toEqual([[text, marks]]);
});

test('marks of several lines are added up and stay, a number alone in the last line goes', () => {
  expect(drafts('১। ক [5]\nখ [3]')).toEqual([['ক [5]\nখ [3]', 8]]);
  expect(drafts('১। ক [100]\nখ [100]\nগ [100]')[0]?.[1]).toBeNull();
  // The number alone in the last line is tried first, so 8 wins over the sum's 10.
  expect(drafts('১। ক লেখ 5+5=10', '৮')).toEqual([['ক লেখ 5+5=10', 8]]);
  expect(drafts('১। ১০')).toEqual([['১০', null]]);
  // Once its marks are cut, no text is left, and the draft is dropped.
  expect(drafts('৫। [১০]')).toEqual([]);
});

test('the first way of marking questions that a file uses holds for all of it', () => {
  // "(৩)" is a bare number in brackets, so it gives the second question its marks and starts no
  // third. "1234." has too many digits for a lead, and in "1.5" a digit follows the point.
  expect(
    read('শিরোনাম', 'নির্দেশনা', '১। ক', 'আরও', '(২) খ', '(৩)', '1234. গ', '1.5 কেজি'),
  ).toMatchObject({
    skipped: 2,
    noMarkers: false,
    drafts: [{ text: 'ক\nআরও' }, { text: 'খ\n1234. গ\n1.5 কেজি', marks: 3 }],
  });
  expect(drafts('প্রশ্ন ১। ক', '২। খ')).toEqual([['ক\n২। খ', null]]);
  // List 5 has two paragraphs at level 0 against one in list 7, so it marks the questions; the
  // rest become bullets.
  const numbered = [
    para('ক', { numId: '5' }),
    para('এক', { numId: '7' }),
    para('দুই', { numId: '5', ilvl: 1 }),
    para('খ', { numId: '5' }),
  ];
  expect(parseWrittenQuestions(numbered).drafts.map(({ text }) => text)).toEqual([
    'ক\n• এক\n• দুই',
    'খ',
  ]);
  expect(read('ক', ' ', 'খ')).toMatchObject({ noMarkers: true, skipped: 0, drafts: [{}, {}] });
  expect(read()).toMatchObject({ noMarkers: true, drafts: [] });
});

test('what a file holds too much of is cut, and said', () => {
  const many = read(...Array.from({ length: 120 }, (_, index) => `${index + 1}. প্রশ্ন`));
  expect([many.drafts.length, many.truncated]).toEqual([100, true]);
  // The emoji takes two UTF-16 units, 8001 in all, and is dropped whole rather than halved at
  // 8000.
  expect(drafts(`১। ${'a'.repeat(7999)}😀`)).toEqual([['a'.repeat(7999), null]]);
  expect(read('1. Avgvi †mvbvi evsjv †‡†‡').legacyBangla).toBe(true);
  expect(read('1. †‡†‡†‡ ক').legacyBangla).toBe(false);
});

test('long runs of blanks, brackets and digits are read as fast as any other text', () => {
  const blanks = ' '.repeat(20_000);
  // Without `squeezed` each of these lines would take hours.
  for (const line of [
    `(${blanks}x`,
    `${'\t'.repeat(20_000)}x`,
    `প্রশ্ন${blanks}x`,
    `1${blanks}+${blanks}1x`,
    '(1'.repeat(10_000),
    '1'.repeat(20_000),
    `(${'1'.repeat(20_000)}x`,
    '1+'.repeat(10_000),
  ])
    read(line);
  // Eight times the blanks must cost less than sixteen times the steps; quadratic growth would
  // cost about 64 times.
  const steps = (length: number) => stepsTaken(() => read(`ক${' '.repeat(length)}\nখ`));
  expect(steps(4000)).toBeLessThan(steps(500) * 16);
  expect(drafts(`১। কী?${blanks}(${blanks}৫${blanks})`)).toEqual([['কী?', 5]]);
  expect(drafts(`১। কী?\u2003${blanks}৫`)).toEqual([['কী?', 5]]);
});

/*
 * Checks how the paragraphs of a Word file are split into questions, with the marks that the
 * caller sends. Each test writes a file as plain text, which the split helper turns into
 * paragraphs, and compares only the fields that matter to it. Between them they cover files with
 * headings, files split at their answers, gaps in a file and marks of one's own.
 */
import { expect, test } from 'vitest';
import type { DocxPara } from '../../../src/admin/written/questions/word/docx/docx_paragraphs';
import { splitQuestions } from './split';

const PATTERN = {
  question: 'Question|Ques|Q|প্রশ্ন',
  answer: 'Correct Answer|Correct Ans|Answer|Ans|সঠিক উত্তর|উত্তর',
  explanation: 'ব্যাখ্যা|Explanation|Solution|সমাধান',
};

/** Lines of a file; those that Word numbers begin with the list's name: "@3 text". */
const split = (text: string, pattern = PATTERN) =>
  splitQuestions(
    text.split('\n').map((line): DocxPara => {
      const [, numId = null, text = line] = /^@(\d) (.*)$/.exec(line.trim()) ?? [];
      return {
        text: text.trim(),
        numId,
        ilvl: 0,
        hasMath: false,
        hasImage: text.includes('[ছবি]'),
      };
    }),
    pattern,
  );

// The lines are chosen to mislead. "B. 1/2" has the label of one option and the text of another,
// and the text wins, so correct is 0. "উত্তর মেরুর বরফ" starts with a word for an answer, but
// neither a sign nor a mere label follows, so it stays an option.
test('each question has its own way of writing it down', () => {
  const { mode, questions } = split(`
    মডেল টেস্ট ৫
    Topic 2: Fractions
    Question 1
    Which is half?
    A. 1/2
    B. 1/3
    Correct Answer: B. 1/2
    প্রশ্ন ২: নিচের কোনগুলো ঠিক?
    ১. প্রথম কথা
    ২. দ্বিতীয় কথা
    (ক) শুধু ১  (খ) শুধু ২
    (গ) দুটোই
    উত্তরঃ গ
    ব্যাখ্যা: প্রথমে
    @4 দফা
    Q3. উত্তর মেরুতে কী আছে?
    @5 উত্তর মেরুর বরফ
    @5 মাটি
    Ans
    মাটি
    Solution
    [ছবি]`);
  expect(mode).toBe('header');
  expect(questions).toMatchObject([
    { no: 1, topic: 'Fractions', stem: 'Which is half?', options: ['1/2', '1/3'], correct: 0 },
    {
      no: 2,
      topic: 'Fractions',
      stem: 'নিচের কোনগুলো ঠিক?\n১. প্রথম কথা\n২. দ্বিতীয় কথা'.normalize('NFC'),
      options: ['শুধু ১', 'শুধু ২', 'দুটোই'],
      correct: 2,
      explanation: 'প্রথমে\n\n- দফা',
      warnings: [],
    },
    { no: 3, options: ['উত্তর মেরুর বরফ', 'মাটি'], correct: 1, warnings: [expect.any(String)] },
  ]);
});

// "1)" can be a question's number or an option's label, and here it must be read as a label.
// "Answer 1" has no colon but counts, since a mere label follows the word.
test('a paper without headings is split at its answers', () => {
  const { mode, questions } = split(`
    1. One?
    a) x
    b) y
    Answer: b
    Explanation: because
    of this
    2. Two?
    1) p
    2) q
    Answer 1
    Three?
    @1 m
    @1 n
    Answer: n`);
  expect(mode).toBe('answer');
  expect(questions).toMatchObject([
    { no: 1, stem: 'One?', options: ['x', 'y'], correct: 1, explanation: 'because\n\nof this' },
    { no: 2, stem: 'Two?', options: ['p', 'q'], correct: 0 },
    { no: null, stem: 'Three?', options: ['m', 'n'], correct: 1 },
  ]);
});

// The first question has no answer line, and the second names C with only A to choose from. Both
// must give -1 instead of a guess.
test('what a file does not say is no answer', () => {
  const { questions } = split('Question 1\nWhat?\nA. x\nB. y\nQuestion 2\nA. x\nAnswer: C');
  expect(questions).toMatchObject([
    { correct: -1, warnings: [expect.stringContaining('সঠিক উত্তর')] },
    { correct: -1, stem: '', warnings: { length: 3 } },
  ]);
});

// The brackets in "Item (MCQ)" must be matched as they are typed, not as a group. With no word for
// explanations, "ব্যাখ্যা" is ordinary text, which lands in the explanation as it follows the
// answer.
test('the marks are those that were sent, and words are no patterns', () => {
  const own = { question: 'Item (MCQ)', answer: 'Key', explanation: '' };
  const file = 'Item (MCQ) 7: What?\nA. x\nB. y\nKey: A\nব্যাখ্যা';
  expect(split(file, own).questions).toMatchObject([
    { no: 7, stem: 'What?', correct: 0, explanation: 'ব্যাখ্যা' },
  ]);
  expect(split(file).questions).toEqual([]);
  // " | " holds no word once trimmed, so it must mark nothing, rather than match every line.
  expect(split(file, { question: '', answer: ' | ', explanation: '' }).questions).toEqual([]);
});

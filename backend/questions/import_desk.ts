/*
 * Takes in many questions at once, either as CSV with a fixed header or as pasted text with empty
 * lines between questions. Both ways read each question by itself, so a bad one is reported and
 * the good ones are still kept. CSV rows name their own subject and topic, while pasted questions
 * share one topic and can be previewed first.
 */
import { bn } from '../../src/util/digits';
import { examById } from '../exams/exams';
import { attach } from '../exams/paper';
import { refuse, refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import { readCsv } from './csv';
import { topicById, topicNamed } from './taxonomy';
import { keepQuestion, originOf, readDifficulty, readQuestion } from './typed_question';
import { splitQuestions } from './word/split';

/** Many questions at once, as CSV or as somebody has written them down. */
export const importDesk = adminFamily();

const HEADER = 'Question,A,B,C,D,Correct,Explanation,Subject,Topic,Difficulty';

importDesk.post('/questions/bulk', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const exam = sent.exam_event_id === undefined ? null : examById(world, sent.exam_event_id);
  const [header, ...lines] = readCsv(text(sent.csv).trim());
  // Columns are read by place below, so names and order must match; only case is free.
  if (header?.join(',').toLowerCase() !== HEADER.toLowerCase()) {
    refuseField('csv', `প্রথম লাইনে কলামের নাম দিন: ${HEADER}`);
  }
  const done = { created: 0, skipped: 0, attached: 0, errors: [] as string[] };
  for (const [at, fields] of lines.entries()) {
    if (fields.every((field) => !field)) continue;
    const [stem, a, b, c, d, correct = '', explanation, subject, topic, difficulty] = fields;
    const options = [a, b, c, d];
    // A blood group "AB" is no letter.
    const letter = ['A', 'B', 'C', 'D'].indexOf(correct.toUpperCase());
    // "b" gives place 1. "AB" is not a letter, so among O, A, B, AB it is found as text at place
    // 3. An answer that fits neither stays -1.
    const place = letter < 0 ? options.indexOf(correct) : letter;
    const read = readQuestion({ stem, options, correct: place, explanation });
    if (typeof read === 'string' || !subject || !topic) {
      const why = typeof read === 'string' ? read : 'বিষয় ও অধ্যায় লেখা নেই';
      done.errors.push(`${bn(at + 2)} নম্বর লাইন: ${why}`);
      done.skipped += 1;
      continue;
    }
    // Only rows that passed the checks get here, because topicNamed can add a new subject to the
    // world. The row's own difficulty goes before the one sent for the whole file.
    const question = keepQuestion(world, read, {
      topicId: topicNamed(world, subject, topic).id,
      difficulty: readDifficulty(difficulty) ?? readDifficulty(sent.difficulty) ?? 'MEDIUM',
    });
    done.created += 1;
    if (exam && attach(world, exam, question)) done.attached += 1;
  }
  return c.json(done);
});

/** The words that start an answer and a reason; a question begins after an empty line. */
const WORDS = { question: '', answer: 'উত্তর|সঠিক উত্তর|Answer', explanation: 'ব্যাখ্যা|Explanation' };

importDesk.post('/questions/import', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  // A line with only spaces also parts two questions.
  const blocks = text(sent.text)
    .split(/\n[^\S\n]*\n/)
    .filter((block) => block.trim());
  if (blocks.length === 0) refuse(422, 'কোনো প্রশ্ন লেখা নেই।');
  const read = blocks.map((text) => {
    // The splitter works on paragraphs of a document; pasted text has no numbering, formulas or
    // pictures to tell it of.
    const para = { text, numId: null, ilvl: 0, hasMath: false, hasImage: false };
    const [found, next] = splitQuestions([para], WORDS).questions;
    // Taken as one, the others would be gone without a word.
    if (next) return 'পরের প্রশ্নের আগে ফাঁকা লাইন নেই';
    return found ? readQuestion({ ...found }) : 'উত্তর লেখা নেই';
  });
  const errors = read.flatMap((one, at) =>
    typeof one === 'string' ? `${bn(at + 1)} নম্বর প্রশ্ন: ${one}` : [],
  );
  // What is left of `read` are questions; the strings among them were reasons.
  const parsed = read.filter((one) => typeof one !== 'string');
  // Leaves before the topic is looked up, so a preview needs no topic and keeps nothing.
  if (sent.preview === true) {
    return c.json({ valid: parsed.length, total_blocks: blocks.length, errors, parsed });
  }
  // Looked up once, before the first question is kept, so a refused topic leaves the bank as it
  // was.
  const about = {
    topicId: topicById(world, sent.topic_id).id,
    difficulty: readDifficulty(sent.difficulty) ?? 'MEDIUM',
    ...originOf(sent),
  };
  for (const question of parsed) keepQuestion(world, question, about);
  return c.json({ created: parsed.length, skipped: errors.length, errors });
});

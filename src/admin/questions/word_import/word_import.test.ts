/*
 * Runs `WordImport` against scripted replies and checks the requests it sends, the lines it tells
 * and the state it ends in. `opened` does the part of the card: it enters the flow and takes a
 * file, so a test begins with a preview already read. It then empties `sent`, which makes index 0
 * the first request after that preview.
 */
import { expect, test } from 'vitest';
import { questionsCalls } from '../../../api/desks/questions_calls';
import { scripted } from '../../../api/scripted';
import type { JsonMap } from '../../../util/parse';
import { WordImport } from './word_import';

/**
 * The blanks and the empty option are there to be looked for in the request: texts go out trimmed,
 * but the empty option keeps its place, so that `correct` 2 still means the third one.
 */
const question = (more: JsonMap = {}) => ({
  stem: ' কী? ',
  options: ['ক ', '', 'খ'],
  correct: 2,
  ...more,
});
/**
 * The name differs from the heading by its "!", which shows which of the two was sent. Without
 * `matched` the heading has no topic.
 */
const hint = (hint: string, more: JsonMap = {}) => ({ hint, name: `${hint}!`, count: 1, ...more });
const matched = { topic_id: 7, topic: 'সন্ধি', subject_id: 1, subject: 'বাংলা' };

/** A card on the screen whose file has been read; `answers` follow what it asks for until then. */
async function opened(preview: JsonMap, ...answers: { json: unknown; status?: number }[]) {
  const { api, sent } = scripted({ json: preview }, ...answers);
  const told: string[] = [];
  let saves = 0;
  const flow = new WordImport(questionsCalls(api), (text) => told.push(text), 5);
  const leave = flow.enter({ saved: () => saves++ });
  // The ending in capitals is accepted, and cut off where the name becomes the source.
  await flow.take('ব্যাংক ২০২৪.DOCX', async () => 'QUI=');
  sent.length = 0;
  return { flow, sent, told, leave, saves: () => saves };
}

/** The body of a request, without its path. */
const bodyOf = (line = '') => JSON.parse(line.slice(line.indexOf('{')));

test('only ticked questions go out, as they have been put right, each to its own topic', async () => {
  // Trimmed, both headings read "a", and the last one counts: the first and third question get
  // topic 7, although one of the headings is open. The second question has no heading, so it alone
  // holds up the save until it is unticked.
  const preview = {
    questions: [
      question({ topic_hint: ' a ' }),
      question(),
      question({ correct: 9, topic_hint: 'a' }),
    ],
    topic_hints: [hint('a'), hint('a ', matched)],
  };
  const { flow, sent, told, saves } = await opened(preview, { json: { created: 2 } });
  expect(told).toEqual([expect.stringContaining('১ টি এখনো মেলেনি')]);
  const [first, second] = flow.state.now.questions;
  flow.change(first!, { stem: 'কে?' });
  await expect(flow.save()).rejects.toThrow(/^১ টি প্রশ্নের/);
  flow.change(second!, { isWanted: false });
  flow.setWhere({ year: '২০২৪' });
  await flow.save();
  // The place 9 goes out unchanged though there are three options, the year in Bengali digits
  // becomes a number, and 5 is the exam id given to the constructor in `opened`.
  expect(bodyOf(sent[0])).toEqual({
    questions: [
      { stem: 'কে?', options: ['ক', '', 'খ'], correct: 2, explanation: '', topic_id: 7 },
      { stem: 'কী?', options: ['ক', '', 'খ'], correct: 9, explanation: '', topic_id: 7 },
    ],
    difficulty: 'MEDIUM',
    source_exam: 'ব্যাংক ২০২৪',
    source_year: 2024,
    exam_event_id: 5,
  });
  expect([flow.state.now.result, saves()]).toEqual([{ created: 2 }, 1]);
  for (const one of flow.state.now.questions) flow.change(one, { isWanted: false });
  await expect(flow.save()).rejects.toThrow('অন্তত একটি প্রশ্ন বাছুন।');
  // The refusal comes before any request, so the count stays at that of the first save.
  expect(sent).toHaveLength(1);
});

test('names that a chosen subject hides file nothing', async () => {
  const { flow, sent } = await opened({ questions: [question()] }, { json: {} });
  flow.setWhere({ newSubject: ' ইতিহাস ', newTopic: 'প্রাচীন', year: '২৪ সাল', examId: null });
  // From here on the names typed before no longer count as a destination, though they stay in the
  // state.
  flow.setWhere({ subjectId: 1 });
  await expect(flow.save()).rejects.toMatchObject({
    message: 'বিষয় ও অধ্যায় বাছুন (বা নতুন নাম লিখুন)।',
    field: 'topic',
  });
  expect(sent).toEqual([]);
  flow.setWhere({ topic: { id: 7, name: 'সন্ধি' } });
  await flow.save();
  flow.setWhere({ subjectId: null, topic: null });
  await flow.save();
  const [chosen, named] = sent.map(bodyOf);
  expect(chosen).toMatchObject({ topic_id: 7 });
  // Besides the hidden names, two keys are absent: the year, as "২৪ সাল" is no whole number, and
  // the exam, which was set to null.
  expect(Object.keys(chosen)).toEqual(['questions', 'topic_id', 'difficulty', 'source_exam']);
  expect(named).toMatchObject({ subject: 'ইতিহাস', topic: 'প্রাচীন' });
});

test('a file brings its name as the source, unless somebody wrote another', async () => {
  const { flow, told } = await opened({ questions: [question()] }, { json: {} });
  const take = (name: string) => flow.take(name, async () => '');
  // Refused by its ending before anything is read, so the former file stays.
  await take('পুরনো.doc');
  expect([flow.state.now.file?.name, told.at(-1)]).toEqual([
    'ব্যাংক ২০২৪.DOCX',
    expect.stringMatching(/^শুধু \.docx/),
  ]);
  await take('b.docx');
  expect(flow.state.now.where.source).toBe('b');
  // The source now differs from the one filled in from "b.docx", so the next file leaves it alone.
  flow.setWhere({ source: 'বিসিএস' });
  await take('c.docx');
  expect(flow.state.now.where.source).toBe('বিসিএস');
});

// Each row is a reply, its status and the line to be told. In the second, one question is sound
// and one misread: the whole reply is read before its questions are stored, so not even the sound
// one replaces the last preview.
test.each([
  [{ message: 'না' }, 422, 'না'],
  [
    { questions: [question(), question({ correct: 'A' })] },
    200,
    expect.stringContaining('correct'),
  ],
  [{ questions: [{ ...question(), warnings: [1] }] }, 200, expect.stringContaining('warnings')],
])('a preview that fails leaves the last one: %j', async (json, status, line) => {
  const { flow, told } = await opened({ questions: [question()] }, { json, status });
  const { questions } = flow.state.now;
  await flow.readAgain();
  expect(told).toEqual([line]);
  expect(flow.state.now).toMatchObject({ questions, busy: false });
});

test('missing topics are made one after the other, also when the card has gone', async () => {
  const hints = [hint('a'), hint('b'), hint('c'), hint('d', matched)];
  const preview = { questions: [question({ topic_hint: 'a' })], topic_hints: hints };
  const made = (topic: JsonMap) => ({ json: { topic } });
  const { flow, sent, told, leave } = await opened(
    preview,
    made({ id: 11, name: 'A', subject_id: 4 }),
    made({ name: 'without an id' }),
    { json: { message: 'না' }, status: 500 },
  );
  // Counts questions, not headings: three headings are open, but one question stands under them.
  expect(flow.unplaced.now).toBe(1);
  await flow.createMissing({ id: null, name: 'নতুন' });
  expect(sent).toEqual([
    'POST /admin/topics {"name":"a!","subject":"নতুন"}',
    'POST /admin/topics {"name":"b!","subject":"নতুন"}',
    'POST /admin/topics {"name":"c!","subject":"নতুন"}',
  ]);
  // "b!" fails for a reply without an id and "c!" for status 500; neither stops the loop. 3 open
  // headings less 2 failures gives the 1.
  expect(told.at(-1)).toBe('১ টি হয়েছে; পারা যায়নি: b!, c!');
  const [a, b] = flow.state.now.hints;
  // The reply has no subject name, so that comes from the pick, while subject id 4 comes from the
  // reply, as a new subject has none yet.
  expect(a).toMatchObject({ topicId: 11, topic: 'A', subjectId: 4, subject: 'নতুন' });
  expect([b?.topicId, flow.unplaced.now]).toEqual([null, 0]);

  const count = told.length;
  const running = flow.createMissing({ id: 1, name: 'বাংলা' });
  // The card goes while the run is under way. The two headings still open are requested all the
  // same, 3 + 2 = 5, but nothing more is told.
  leave();
  await running;
  expect([sent.length, told.length]).toEqual([5, count]);
});

test('a topic made under the general subject is chosen, one without an id is not', async () => {
  const answers = [{ json: { id: 12, name: 'কারক' } }, { json: {} }];
  const { flow, told } = await opened({}, ...answers);
  flow.setWhere({ subjectId: 1 });
  // A blank name sends nothing, so the first reply is left for the next call.
  await flow.addTopic('  ');
  await flow.addTopic(' কারক ');
  expect(flow.state.now.where.topic).toEqual({ id: 12, name: 'কারক' });
  expect(told.at(-1)).toBe('অধ্যায় "কারক" প্রস্তুত ✓');
  await flow.addTopic('আরেকটি');
  // The empty reply makes `create` fail before the choice is set, so the former topic stays.
  expect(flow.state.now.where.topic?.id).toBe(12);
  expect(told.at(-1)).toContain('topic.id');
});

/*
 * Drives the administrators' question routes through a running backend and then looks at the world
 * behind them. It covers moving topics, mending and deleting questions, searching the bank,
 * tagging, transfer between exams, and import from CSV and pasted text. Each test starts with a
 * new backend, so ids and counts from one don't reach the next.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import { asList, asMap, type JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
import { asker } from '../testing';
import { addManyQuestions } from './many_questions';

let backend: Backend;
let admin: (call: string, body?: unknown) => Promise<JsonMap & { status: number }>;
beforeEach(async () => {
  // There is none before the first test. Later ones stop their forerunner here, and afterAll stops
  // the last.
  await backend?.stop();
  backend = await startBackend();
  admin = asker<JsonMap>(backend, 4);
});
afterAll(() => backend.stop());

/**
 * A list comes back from the asker as an object with index keys beside the status, so its entries
 * are taken as values.
 */
const subjects = async () => Object.values(await admin('GET /admin/topics')).map(asMap);

test('a subject keeps its id, whatever becomes of its topics', async () => {
  const { world } = backend;
  const [first, second] = world.subjects;
  const own = world.topics.filter(({ subject }) => subject === first!.name);
  // Moves every topic of the first subject away, which leaves that subject with none.
  for (const { id, name } of own) {
    await admin(`PUT /admin/topics/${id}`, { name, subject_id: second!.id });
  }
  expect((await subjects()).slice(0, 2)).toMatchObject([
    { id: first!.id, name: first!.name, topics: [] },
    { id: second!.id, topics: expect.arrayContaining([expect.objectContaining({ id: 1 })]) },
  ]);
  // Both topics are now in the second subject, where one may not take the name of the other.
  const twice = { name: own[0]!.name, subject_id: second!.id };
  expect(await admin(`PUT /admin/topics/${own[1]!.id}`, twice)).toMatchObject({ status: 422 });
});

test('a question that is mended keeps its options’ ids, so that old answers stand', async () => {
  const { world } = backend;
  const question = world.questions[0]!;
  const ids = question.options.map(({ id }) => id);
  const body = { stem: 'নতুন', options: ['ক', 'খ', 'গ', 'ঘ'], correct: 3, explanation: null };
  const saved = await admin(`PUT /admin/questions/${question.id}`, body);
  // The ids stay in their places while the texts change and the right answer moves to the last
  // option.
  expect(asList(saved.options)).toMatchObject(
    ids.map((id, order) => ({ id, order, is_correct: order === 3 })),
  );
  expect(saved).toMatchObject({ stem: 'নতুন', topic_id: question.topicId, explanation: null });
  // One blank option is enough to refuse the whole question, rather than save it with three.
  const blank = { ...body, options: ['ক', ' ', 'গ', 'ঘ'] };
  expect(await admin(`PUT /admin/questions/${question.id}`, blank)).toMatchObject({ status: 422 });

  const exam = addExam(world, {
    questionIds: [question.id, 2],
    parts: [{ subject: 'বাংলা', count: 2 }],
  });
  await admin(`DELETE /admin/questions/${question.id}`);
  // The exam loses the question and its part shrinks from 2 to 1, so the parts still add up to the
  // questions.
  expect(exam).toMatchObject({ questionIds: [2], parts: [{ count: 1 }] });
});

test('the bank is searched by subject, topic, words, difficulty and source', async () => {
  const { world } = backend;
  // Enough questions that a search over the whole bank has real work to do.
  addManyQuestions(world, 20_000);
  const total = async (query: string) => (await admin(`GET /admin/questions?${query}`)).total;
  const topic = world.topics[0]!;
  const inTopic = world.questions.filter(({ topicId }) => topicId === topic.id).length;
  expect(await total('page=1&per_page=20')).toBe(world.questions.length);
  expect(await total(`subject_id=1&topic_id=${topic.id}`)).toBe(inTopic);
  // Subject and topic must both fit, and this topic belongs to the first subject.
  expect(await total(`subject_id=2&topic_id=${topic.id}`)).toBe(0);
  // The words needn't stand together or in this order in the question.
  expect(await total(`q=${encodeURIComponent('নাবিক সন্ধি')}`)).toBe(1);
  // Among the added questions every fifth id has a source, one in 14 the year 2020 and one in 3 a
  // given difficulty. That is one in 210, or about 95 of 20,000, so the third page of 20 is full.
  const page = await admin('GET /admin/questions?difficulty=HARD&tag=2020&page=3&per_page=20');
  expect(page).toMatchObject({ current_page: 3 });
  // The last entry of a full page.
  expect(asList(page.data)[19]).toMatchObject({
    difficulty: 'HARD',
    tags: [{ kind: 'EXAM' }, { kind: 'YEAR', value: '2020' }],
  });
});

test('many questions get a topic or a track, and never all of them by a slip', async () => {
  const { world } = backend;
  const ids = [3, 1];
  await admin('POST /admin/questions/set-topic', { question_ids: ids, topic_id: 9 });
  // Other questions may have been in topic 9 before, so the list is only asked to contain these.
  expect(world.questions.filter(({ topicId }) => topicId === 9).map(({ id }) => id)).toEqual(
    expect.arrayContaining(ids),
  );
  const tag = (more: object) => admin('POST /admin/questions/tag', { track_ids: [6], ...more });
  // A subject scope without a subject is refused instead of being taken for the whole bank.
  expect(await tag({ scope: 'subject' })).toMatchObject({ status: 422 });
  expect(world.questions.some(({ trackIds }) => trackIds)).toBe(false);
  const practice = () => asker(backend, 1)('GET /exam-hub/track/6/questions?limit=5');
  // Key 0 would be the first question of the track, and key 4 further down is the fifth, the last
  // that the limit lets through.
  expect(await practice()).not.toHaveProperty('0');
  await tag({ scope: 'subject', subject_id: 1 });
  expect(await practice()).toHaveProperty('4');
  const tagged = world.questions.filter(({ trackIds }) => trackIds?.includes(6)).length;
  expect(tagged).toBeGreaterThan(0);
  // Tagging one subject must leave the others alone.
  expect(tagged).toBeLessThan(world.questions.length);
});

test('questions go from one exam to another, and stand there once', async () => {
  const { world } = backend;
  const part = { subject: 'বাংলা', count: 2 };
  const from = addExam(world, { courseId: 1, questionIds: [1, 2], parts: [part] });
  // Question 2 already stands in the draft, which makes it the one to be skipped.
  const draft = addExam(world, { isDraft: true, questionIds: [2], parts: [{ ...part, count: 1 }] });
  const move = (more: object) =>
    admin('POST /admin/questions/transfer', {
      question_ids: [1, 2],
      to_exam_id: draft.id,
      mode: 'move',
      ...more,
    });
  // An exam can't be both source and target.
  expect(await move({ from_exam_id: draft.id })).toMatchObject({ status: 422 });
  // Question 2 is not attached a second time, yet both leave the exam they came from.
  expect(await move({ from_exam_id: from.id })).toMatchObject({
    attached: 1,
    skipped: 1,
    detached: 2,
  });
  // Question 2 keeps its place and question 1 goes behind it.
  expect([from.questionIds, draft.questionIds]).toEqual([[], [2, 1]]);
  const target = addExam(world, { courseId: 1, questionIds: [], parts: [] });
  const copy = { question_ids: [40, 1, 41], to_exam_id: target.id, mode: 'copy' };
  await admin('POST /admin/questions/transfer', copy);
  const path = `GET /admin/courses/1/questions?exam_event_id=${target.id}`;
  const listed = await admin(`${path}&page=1&per_page=2`);
  // Three questions at two to a page make two pages, and the index counts from 1.
  expect(listed).toMatchObject({ total: 3, last_page: 2, data: [{ index: 1 }, { index: 2 }] });
  expect(asList(listed.exams)).toContainEqual(
    expect.objectContaining({ id: target.id, questions_count: 3 }),
  );
});

test('CSV and pasted text are read line by line, and what fails is told', async () => {
  const { world } = backend;
  const header = 'Question,A,B,C,D,Correct,Explanation,Subject,Topic,Difficulty';
  // The rows try a quoted comma with doubled quotes and a small letter, an answer given as text,
  // the text "AB", and an answer that fits nothing.
  const csv = [
    header,
    '"কোনটি, ঠিক ""বলো""?",১,২,৩,৪,b,কারণ,নতুন বিষয়,প্রথম,HARD',
    'দ্বিতীয়?,ঢাকা,খুলনা,সিলেট,বগুড়া,সিলেট,,নতুন বিষয়,প্রথম,',
    'রক্ত?,O,A,B,AB,AB,,নতুন বিষয়,প্রথম,',
    'ভুল?,ক,খ,গ,ঘ,E,,নতুন বিষয়,প্রথম,',
  ].join('\r\n');
  // The bad row is the fifth line, counting the header.
  expect(await admin('POST /admin/questions/bulk', { csv, difficulty: 'EASY' })).toMatchObject({
    created: 3,
    skipped: 1,
    errors: [expect.stringContaining('৫ নম্বর লাইন')],
  });
  // The first row keeps its own HARD; the second has no difficulty and takes the EASY sent with
  // the file.
  expect(world.questions.slice(-3)).toMatchObject([
    { stem: 'কোনটি, ঠিক "বলো"?', difficulty: 'HARD', options: [{}, { isCorrect: true }, {}, {}] },
    { difficulty: 'EASY', options: [{}, {}, { isCorrect: true }, {}] },
    { options: [{}, {}, {}, { text: 'AB', isCorrect: true }] },
  ]);
  expect(world.subjects.at(-1)).toMatchObject({ name: 'নতুন বিষয়' });
  expect(await admin('POST /admin/questions/bulk', { csv: 'ক,খ' })).toMatchObject({ status: 422 });

  const text =
    '১। রাজধানী কোথায়?\nক) চট্টগ্রাম\nখ) ঢাকা\nগ) খুলনা\nঘ) সিলেট\nউত্তর: খ\nব্যাখ্যা: ঢাকা।\n\n২। সূর্য?\nক) পূর্ব\nখ) পশ্চিম';
  const paste = (more: object) => admin('POST /admin/questions/import', { text, ...more });
  // The second question has no answer, so it is an error while the first is still read.
  expect(await paste({ preview: true })).toMatchObject({
    valid: 1,
    total_blocks: 2,
    errors: [expect.any(String)],
    parsed: [{ stem: 'রাজধানী কোথায়?', correct: 1, explanation: 'ঢাকা।' }],
  });
  // Without the empty line two whole questions form one block, which is refused rather than losing
  // the second.
  const joined = { preview: true, text: text.replace('\n\n', '\n').concat('\nউত্তর: ক') };
  expect(await paste(joined)).toMatchObject({ valid: 0, errors: [expect.any(String)] });
  // Saving needs a topic, which the preview did without.
  expect(await paste({ preview: false })).toMatchObject({ status: 404 });
  const origin = { source_exam: 'বিসিএস', source_year: 2020, track_ids: [3] };
  await paste({ preview: false, topic_id: 2, ...origin });
  expect(world.questions.at(-1)).toMatchObject({ topicId: 2, sourceYear: 2020, trackIds: [3] });
});

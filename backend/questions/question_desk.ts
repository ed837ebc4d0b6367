/*
 * Lets administrators search, add, mend, delete and sort the questions of the bank. Routes look up
 * what they were asked about and check the form before they change the world, so a refused request
 * leaves it as it was. Written questions pass through one reader and one keeper, shared with the
 * import. The filter, the list reply and the choice of questions are exported so that other lists
 * can work the same way.
 */
import { bn } from '../../src/util/digits';
import { asInt, asList, type JsonMap } from '../../src/util/parse';
import { searchMatch } from '../../src/util/search';
import { examById } from '../exams/exams';
import { attach, detach } from '../exams/paper';
import { pageOf } from '../paging';
import { drop, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { type Asked, adminFamily, body } from '../request';
import type { World } from '../world';
import { questionReply, tagsOf } from './question_reply';
import type { Question } from './questions';
import { topicById } from './taxonomy';
import {
  keepQuestion,
  originOf,
  readDifficulty,
  readQuestion,
  type TypedQuestion,
} from './typed_question';

/** The question bank, where administrators add to it, mend it and sort it. */
export const questionDesk = adminFamily();

/** The newest first. */
questionDesk.get('/questions', (c) => {
  const { world } = c.var;
  const difficulty = c.req.query('difficulty');
  const tag = c.req.query('tag');
  // A question without a difficulty is found as MEDIUM.
  const found = bankFilter(c).filter(
    (question) =>
      (!difficulty || (question.difficulty ?? 'MEDIUM') === difficulty) &&
      (!tag || tagsOf(question).some(({ value }) => value === tag)),
  );
  return c.json(listReply(c, found.toReversed(), (question) => questionReply(world, question)));
});

/** The questions that a subject, a topic and words in the query ask for. */
export function bankFilter(c: Asked, questions = c.var.world.questions): Question[] {
  const { topics, subjects } = c.var.world;
  const [subjectId, topicId] = [asInt(c.req.query('subject_id')), asInt(c.req.query('topic_id'))];
  // Topics hold their subject's name, not its id. An unknown id gives no name, so no topic fits
  // and the search finds nothing.
  const subject = subjects.find(({ id }) => id === subjectId)?.name;
  const wanted = new Set(
    topics
      .filter((topic) => subjectId === null || topic.subject === subject)
      .filter(({ id }) => topicId === null || id === topicId)
      .map(({ id }) => id),
  );
  // Without this a question whose topic is not in the world's list would be missing even when no
  // topic is asked for.
  const isAnyTopic = subjectId === null && topicId === null;
  const words = c.req.query('q') ?? '';
  return questions.filter(
    (question) =>
      (isAnyTopic || wanted.has(question.topicId)) &&
      (!words || searchMatch(words, [question.stem, ...question.options.map(({ text }) => text)])),
  );
}

/** A page of a list, named as the console's lists of questions have it. */
export function listReply<R, Reply>(c: Asked, records: R[], reply: (record: R) => Reply) {
  const { page, ...rest } = pageOf(c, records, reply);
  return { ...rest, current_page: page };
}

questionDesk.get('/question-tags', (c) => {
  const counts = new Map<string, { kind: string; value: string; n: number }>();
  for (const tag of c.var.world.questions.flatMap(tagsOf)) {
    // The kind is part of the key, so that an exam and a year with the same text are counted
    // apart.
    const key = `${tag.kind}:${tag.value}`;
    const known = counts.get(key) ?? { ...tag, n: 0 };
    counts.set(key, { ...known, n: known.n + 1 });
  }
  return c.json({ data: [...counts.values()].sort((a, b) => b.n - a.n) });
});

questionDesk.post('/questions/single', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  // Looked up before the question is kept, so that a refused exam doesn't leave a question behind.
  const exam = sent.exam_event_id === undefined ? null : examById(world, sent.exam_event_id);
  const question = keepQuestion(world, wholeQuestion(sent), {
    topicId: topicById(world, sent.topic_id).id,
    difficulty: readDifficulty(sent.difficulty) ?? 'MEDIUM',
    ...originOf(sent),
  });
  return c.json({
    question: questionReply(world, question),
    attached: exam && attach(world, exam, question) ? 1 : 0,
    message: 'প্রশ্ন যোগ হয়েছে।',
  });
});

questionDesk.put('/questions/:id', async (c) => {
  const { world } = c.var;
  const question = questionById(world, c.req.param('id'));
  const sent = await body(c);
  const written = wholeQuestion(sent);
  // A form that leaves the topic out keeps the old one.
  const topicId =
    sent.topic_id === undefined ? question.topicId : topicById(world, sent.topic_id).id;
  // A difficulty that can't be read keeps the old one, and if there was none the key is left out
  // below.
  const difficulty = readDifficulty(sent.difficulty) ?? question.difficulty;
  // Handing over the old question mends it in place, so exams and answers that know it by id go on
  // pointing to it. The reply reads the same object.
  keepQuestion(world, written, { topicId, ...(difficulty && { difficulty }) }, question);
  return c.json(questionReply(world, question));
});

questionDesk.delete('/questions/:id', (c) => {
  const { world } = c.var;
  dropQuestion(world, questionById(world, c.req.param('id')).id);
  return c.json({});
});

/** Takes a question out of the bank and out of every exam. */
export function dropQuestion(world: World, id: number): void {
  // Goes through detach, which also keeps the counts of the exam's parts in step. Past answers
  // aren't touched, so whoever reads them must bear an id that the bank no longer has, as practice
  // papers do by leaving it out.
  for (const exam of world.exams) detach(exam, id);
  drop(world.questions, (question) => question.id === id);
  // Bookmarks and votes refer to the question by id and would point to nothing.
  drop(world.bookmarks, ({ questionId }) => questionId === id);
  drop(world.questionVotes, ({ questionId }) => questionId === id);
}

questionDesk.post('/questions/set-topic', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const topic = topicById(world, sent.topic_id);
  const questions = questionsIn(world, sent);
  for (const question of questions) question.topicId = topic.id;
  return c.json({ message: `${bn(questions.length)} টি প্রশ্ন "${topic.name}" অধ্যায়ে বসানো হয়েছে।` });
});

questionDesk.post('/questions/tag', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const trackIds = asList(sent.track_ids).map(Number);
  if (trackIds.length === 0) refuseField('track_ids', 'অন্তত একটি পরীক্ষা বাছুন।');
  // All tracks are checked before the first question is tagged, so one unknown id doesn't leave
  // the work half done.
  for (const id of trackIds) recordById(world.tracks, id, 'এই সেকশনটি নেই।');
  const questions = inScope(world, sent);
  for (const question of questions) {
    // Adds to the tracks and removes none: [3] tagged with 3 and 6 becomes [3, 6].
    question.trackIds = [...new Set([...(question.trackIds ?? []), ...trackIds])];
  }
  return c.json({ message: `${bn(questions.length)} টি প্রশ্ন ট্যাগ হয়েছে।` });
});

/** All questions only for who says so: without its subject the other scope is a slip. */
function inScope(world: World, { scope, subject_id }: JsonMap): Question[] {
  // This is the bank's own array, not a copy, so a caller may change the questions but must not
  // add, remove or reorder them.
  if (scope === 'all') return world.questions;
  if (scope !== 'subject' || subject_id === undefined) refuseField('subject_id', 'বিষয় বাছুন।');
  const { name } = recordById(world.subjects, subject_id, 'বিষয়টি পাওয়া যায়নি।');
  // Questions know only their topic, so the subject is reached through the ids of its topics.
  const own = new Set(world.topics.filter(({ subject }) => subject === name).map(({ id }) => id));
  return world.questions.filter(({ topicId }) => own.has(topicId));
}

const questionById = (world: World, id: unknown): Question =>
  recordById(world.questions, id, 'প্রশ্নটি পাওয়া যায়নি।');

/** Those that were chosen and are still there. */
export function questionsIn(world: World, sent: JsonMap): Question[] {
  // The ids must come as numbers, since a set doesn't match "3" with 3.
  const ids = new Set(asList(sent.question_ids));
  // Goes through the bank, so the result has its order, not that of the request, and an id sent
  // twice counts once.
  const found = world.questions.filter(({ id }) => ids.has(id));
  // Some missing questions are passed over; only when none is left is the request refused.
  return found.length > 0 ? found : refuse(422, 'বাছাই করা প্রশ্নগুলো আর নেই।');
}

/** A question without gaps, as a form sends it. */
function wholeQuestion(sent: JsonMap): TypedQuestion {
  const written = readQuestion(sent);
  // A string from the reader is the reason why it failed. Refusing ends the request, so below this
  // line it is a question.
  if (typeof written === 'string') refuse(422, `${written}।`);
  // The reader can return fewer options than were sent: four with one blank may come back as
  // three. In a form that is a gap to fill, not a shorter question.
  if (written.options.length < asList(sent.options).length) refuse(422, 'সব অপশন পূরণ করুন।');
  return written;
}

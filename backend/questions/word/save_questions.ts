/*
 * Saves a batch of typed questions into the bank and, if an exam is given, attaches them to it.
 * Each question is read, given a topic, matched with the bank by its stem and then added or
 * updated. One that fails is counted and explained while the rest go on, so a batch can be saved
 * in part.
 */
import { bn } from '../../../src/util/digits';
import { asList, asMap, isMap, type JsonMap } from '../../../src/util/parse';
import { searchNorm } from '../../../src/util/search';
import { cutText } from '../../../src/util/text';
import type { Exam } from '../../exams/exams';
import { attach } from '../../exams/paper';
import { refuse } from '../../refusal';
import { text } from '../../request';
import type { World } from '../../world';
import { questionsByStem, type Topic } from '../questions';
import { topicById, topicNamed } from '../taxonomy';
import { keepQuestion, originOf, readDifficulty, readQuestion } from '../typed_question';

/** Keeps what can be kept, and tells of every other question why not. */
export function saveQuestions(world: World, sent: JsonMap, exam: Exam | null) {
  const questions = asList(sent.questions).filter(isMap);
  if (questions.length === 0) refuse(422, 'অন্তত একটি প্রশ্ন বাছুন।');
  // Written onto updated questions too: without a difficulty in the request they become MEDIUM,
  // while a source that was not sent leaves the old one.
  const common = { difficulty: readDifficulty(sent.difficulty) ?? 'MEDIUM', ...originOf(sent) };
  const elsewhere = elsewhereOf(world, sent);
  const known = questionsByStem(world);
  const done = { created: 0, updated: 0, skipped: 0, attached: 0, errors: [] as string[] };
  for (const [at, question] of questions.entries()) {
    const read = readQuestion(question);
    // A question that cannot be read gets no topic, so it never causes a new one to be made.
    const topic = typeof read === 'string' ? null : topicFor(world, question, elsewhere);
    if (typeof read === 'string' || !topic) {
      const why = typeof read === 'string' ? read : 'অধ্যায় ঠিক করা নেই';
      done.errors.push(`${bn(at + 1)} নম্বর প্রশ্ন${excerpt(question)}: ${why}`);
      done.skipped += 1;
      continue;
    }
    const old = known.get(searchNorm(read.stem));
    const record = keepQuestion(world, read, { ...common, topicId: topic.id }, old);
    // Lets a stem that comes twice in one batch find its first record. Two alike that are new to
    // the bank count as one created and one updated.
    known.set(searchNorm(read.stem), record);
    done[old ? 'updated' : 'created'] += 1;
    if (exam && attach(world, exam, record)) done.attached += 1;
  }
  return done;
}

/** Where questions without a topic of their own go. A new topic is made when the first one does. */
function elsewhereOf(world: World, sent: JsonMap): () => Topic | null {
  const [subject, name] = [text(sent.subject).trim(), text(sent.topic).trim()];
  if (sent.topic_id !== undefined) {
    const topic = topicById(world, sent.topic_id);
    return () => topic;
  }
  // With either name missing there is no topic, and the question is skipped. Later calls find the
  // topic that the first one made.
  return () => (subject && name ? topicNamed(world, subject, name) : null);
}

/**
 * Only a missing topic_id falls back to elsewhere. An unknown one, or the string "3" for the
 * number 3, gives null and the question is skipped.
 */
const topicFor = (world: World, { topic_id }: JsonMap, elsewhere: () => Topic | null) =>
  topic_id === undefined
    ? elsewhere()
    : (world.topics.find((topic) => topic.id === topic_id) ?? null);

function excerpt(question: JsonMap): string {
  const stem = text(asMap(question).stem).trim();
  if (!stem) return '';
  const short = cutText(stem, 40);
  return ` ("${short}${short === stem ? '' : '…'}")`;
}

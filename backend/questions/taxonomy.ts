/*
 * Lists, adds and renames the topics under each subject, and lists the tracks with the names of
 * their categories. A topic holds its subject's name while the console sends and reads subject
 * ids, so requests turn an id into a name and replies turn it back. Names typed by people are
 * compared through searchNorm, but the subject name held in a topic is compared exactly.
 */
import { searchNorm } from '../../src/util/search';
import { CATEGORIES } from '../exams/tracks';
import { add, recordById } from '../records';
import { refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import type { BankSubject, Topic } from './questions';

/** The subjects of the question bank, each with its topics. */
export function subjectsOf({ subjects, topics, questions }: World) {
  // Counted in one pass over the questions instead of one for each topic. A topic without
  // questions has no entry, hence the 0 below.
  const counts = new Map<number, number>();
  for (const { topicId } of questions) counts.set(topicId, (counts.get(topicId) ?? 0) + 1);
  return subjects.map(({ id, name }) => ({
    id,
    name,
    topics: topics
      .filter(({ subject }) => subject === name)
      .map((topic) => ({
        id: topic.id,
        name: topic.name,
        question_count: counts.get(topic.id) ?? 0,
        subject_id: id,
      })),
  }));
}

/** A topic with the id of its subject, as the console reads it. */
export const topicReply = (world: World, { id, name, subject }: Topic) => ({
  id,
  name,
  subject_id: subjectIdOf(world, subject),
});

/**
 * An exact comparison, so a topic must hold its subject's name just as the subject spells it;
 * otherwise this is null.
 */
export const subjectIdOf = ({ subjects }: World, subject: string): number | null =>
  subjects.find(({ name }) => name === subject)?.id ?? null;

export const topicById = (world: World, id: unknown): Topic =>
  recordById(world.topics, id, 'অধ্যায়টি পাওয়া যায়নি।');

const isSame = (one: string, other: string) => searchNorm(one) === searchNorm(other);

/** The topic of that name under a subject; both are made when they are new. */
export function topicNamed(world: World, subject: string, name: string): Topic {
  // The subject comes first because its stored spelling, not the sent one, goes into the topic. A
  // subject sent in another spelling that isSame accepts thus makes no second subject.
  const known = subjectNamed(world, subject);
  return (
    world.topics.find((topic) => topic.subject === known.name && isSame(topic.name, name)) ??
    add(world.topics, { subject: known.name, name })
  );
}

const subjectNamed = (world: World, name: string): BankSubject =>
  world.subjects.find((subject) => isSame(subject.name, name)) ?? add(world.subjects, { name });

/** Subjects and topics, as the console finds, adds and names them, and what exams are for. */
export const taxonomy = adminFamily();

taxonomy.get('/topics', (c) => c.json(subjectsOf(c.var.world)));

// A name that the subject already has is no error: topicNamed returns the topic that is there.
taxonomy.post('/topics', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const name = nameIn(sent);
  // An id must belong to a subject that exists, while a typed name may make a new one. It is
  // checked for being empty before topicNamed can add anything.
  const subject =
    sent.subject_id === undefined ? text(sent.subject).trim() : sentSubject(world, sent);
  if (!subject) refuseField('subject', 'বিষয় বাছুন।');
  return c.json({ topic: topicReply(world, topicNamed(world, subject, name)) });
});

taxonomy.put('/topics/:id', async (c) => {
  const { world } = c.var;
  const topic = topicById(world, c.req.param('id'));
  const sent = await body(c);
  const name = nameIn(sent);
  const subject = sent.subject_id === undefined ? topic.subject : sentSubject(world, sent);
  // The topic itself is left out, so that it can be saved unchanged or with its own name respelt.
  const other = world.topics.find(
    (one) => one !== topic && one.subject === subject && isSame(one.name, name),
  );
  if (other) refuseField('name', `"${subject}" বিষয়ে এই নামে আরেকটি অধ্যায় আছে।`);
  // Changed in place under the same id, so its questions, which hold only topicId, come along to
  // the new subject.
  Object.assign(topic, { name, subject });
  return c.json({ topic: topicReply(world, topic) });
});

function nameIn(sent: Record<string, unknown>): string {
  return text(sent.name).trim() || refuseField('name', 'অধ্যায়ের নাম লিখুন।');
}

const sentSubject = (world: World, sent: Record<string, unknown>): string =>
  recordById(world.subjects, sent.subject_id, 'বিষয়টি পাওয়া যায়নি।').name;

taxonomy.get('/tracks', (c) =>
  c.json(
    c.var.world.tracks.map(({ id, name, category }) => ({
      id,
      name,
      category: CATEGORIES.find(({ slug }) => slug === category)?.name,
    })),
  ),
);

import { searchNorm } from '../../src/util/search';
import { add, recordById } from '../records';
import { refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import type { Topic } from './questions';

/** The subjects of the question bank, each with its topics. One is there as soon as it has a topic. */
export function subjectsOf({ topics, questions }: World) {
  const counts = new Map<number, number>();
  for (const { topicId } of questions) counts.set(topicId, (counts.get(topicId) ?? 0) + 1);
  const names = [...new Set(topics.map(({ subject }) => subject))];
  return names.map((name, index) => ({
    id: index + 1,
    name,
    topics: topics
      .filter(({ subject }) => subject === name)
      .map((topic) => ({
        id: topic.id,
        name: topic.name,
        question_count: counts.get(topic.id) ?? 0,
      })),
  }));
}

/** A topic with the id of its subject, as the console reads it. */
export const topicReply = (world: World, { id, name, subject }: Topic) => ({
  id,
  name,
  subject_id: subjectsOf(world).find((one) => one.name === subject)?.id ?? null,
});

/** The topic of that name under a subject; both are made when they are new. */
export function topicNamed(world: World, subject: string, name: string): Topic {
  const same = (one: string, other: string) => searchNorm(one) === searchNorm(other);
  const known = world.topics.find((topic) => same(topic.subject, subject))?.subject ?? subject;
  return (
    world.topics.find((topic) => topic.subject === known && same(topic.name, name)) ??
    add(world.topics, { subject: known, name })
  );
}

/** Subjects and topics, as the console finds and adds them. */
export const taxonomy = adminFamily();

taxonomy.get('/topics', (c) => c.json(subjectsOf(c.var.world)));

taxonomy.post('/topics', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const name = text(sent.name).trim();
  if (!name) refuseField('name', 'অধ্যায়ের নাম লিখুন।');
  const subject =
    sent.subject_id === undefined
      ? text(sent.subject).trim()
      : recordById(subjectsOf(world), sent.subject_id, 'বিষয়টি পাওয়া যায়নি।').name;
  if (!subject) refuseField('subject', 'বিষয় বাছুন।');
  return c.json({ topic: topicReply(world, topicNamed(world, subject, name)) });
});

import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { needMap, needWhole } from '../../../api/shape';
import { asId, asInt, asRecords, asText, type JsonMap } from '../../../util/parse';
import { SharedList } from '../../shared/shared_list';

export interface Topic {
  id: number;
  name: string;
  subjectId: number;
  /** How many questions it has. */
  count: number;
}

export interface Subject {
  id: number;
  name: string;
  topics: readonly Topic[];
}

/** A topic that exists, with its subject. */
export interface TopicSelection {
  subjectId: number;
  subject: string;
  topicId: number;
  topic: string;
}

/** All subjects with their topics. */
export const Taxonomy = new SharedList(async () =>
  readSubjects(await QuestionsDeskApi.adminTaxonomy()),
);

const readSubjects = (reply: unknown): Subject[] =>
  asRecords(reply).map(({ id, name, topics }) => ({
    id,
    name: asText(name),
    topics: asRecords(topics).map((topic) => ({
      id: topic.id,
      name: asText(topic.name),
      subjectId: asId(topic.subject_id) ?? id,
      count: asInt(topic.question_count) ?? 0,
    })),
  }));

/** The first topic that fits. */
export function findTopic(
  subjects: readonly Subject[],
  fits: (topic: Topic, subject: Subject) => boolean,
): TopicSelection | null {
  for (const subject of subjects) {
    const topic = subject.topics.find((topic) => fits(topic, subject));
    if (topic) {
      return { subjectId: subject.id, subject: subject.name, topicId: topic.id, topic: topic.name };
    }
  }
  return null;
}

/**
 * Reads a topic that was just added or changed. A reply without its id is an error, as no question could be
 * put there.
 */
export function readCreated(reply: JsonMap, asked: string) {
  const topic = needMap(reply.topic ?? reply, 'topic');
  return {
    id: needWhole(topic.id, 'topic.id'),
    name: asText(topic.name) || asked,
    subjectId: asId(topic.subject_id),
  };
}

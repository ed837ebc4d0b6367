/*
 * Works out how much of what a student was asked they got right, by subject and topic. Hidden
 * papers drop out first, then each question is paired with its topic and tallied. Subjects are
 * built from those tallies, so one without asked topics is absent, and its mastery comes from
 * summed answers, not from averaged topic shares.
 */
import { topicOf } from '../questions/questions';
import type { World } from '../world';
import { type Paper, share } from './papers';

/** How well a student knows each subject and topic that they were asked about. */
export function masteryOf(world: World, papers: readonly Paper[]) {
  const asked = papers
    .filter(({ isHidden }) => !isHidden)
    .flatMap(({ questions }) => questions)
    .flatMap(({ question, status }) => {
      const topic = topicOf(world, question);
      return topic ? { topic, status } : [];
    });
  const topics = world.topics.flatMap(({ id, subject, name }) => {
    const own = asked.filter(({ topic }) => topic.id === id);
    const count = (wanted: string) => own.filter(({ status }) => status === wanted).length;
    const [correct, wrong] = [count('CORRECT'), count('WRONG')];
    // Blanks count as asked only: 2 right, 1 wrong and 1 blank give a mastery of 50.
    return own.length > 0 ? { subject, name, correct, wrong, asked: own.length } : [];
  });
  return [...new Set(topics.map(({ subject }) => subject))].map((subject) => {
    const own = topics.filter((topic) => topic.subject === subject);
    const sum = (key: 'correct' | 'asked') => own.reduce((all, topic) => all + topic[key], 0);
    return {
      subject,
      mastery: share(sum('correct'), sum('asked')),
      topics: own.map(({ name, correct, wrong, asked }) => ({
        name,
        mastery: share(correct, asked),
        correct,
        wrong,
      })),
    };
  });
}

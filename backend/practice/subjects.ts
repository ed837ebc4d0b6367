import { family, signedIn } from '../request';

/** The subjects of the question bank, each with its topics. */
export const subjectList = family();

subjectList.get('/subjects', (c) => {
  signedIn(c);
  const { topics, questions } = c.var.world;
  const names = [...new Set(topics.map(({ subject }) => subject))];
  return c.json(
    names.map((name, index) => {
      const own = topics
        .filter(({ subject }) => subject === name)
        .map((topic) => ({
          id: topic.id,
          name: topic.name,
          question_count: questions.filter(({ topicId }) => topicId === topic.id).length,
        }));
      const count = own.reduce((sum, topic) => sum + topic.question_count, 0);
      return { id: index + 1, name, question_count: count, topics: own };
    }),
  );
});

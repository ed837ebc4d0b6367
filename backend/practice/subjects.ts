import { subjectsOf } from '../questions/taxonomy';
import { family, signedIn } from '../request';

/** The subjects of the question bank, each with its topics. */
export const subjectList = family();

subjectList.get('/subjects', (c) => {
  signedIn(c);
  return c.json(
    subjectsOf(c.var.world).map((subject) => ({
      ...subject,
      question_count: subject.topics.reduce((sum, topic) => sum + topic.question_count, 0),
    })),
  );
});

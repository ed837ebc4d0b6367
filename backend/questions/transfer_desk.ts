/*
 * Shows the questions that a course's exams ask, and copies or moves chosen questions between
 * exams. The list is narrowed in steps: the exams of the course, then one exam if asked for, then
 * the filter of the question desk. A transfer changes which exams ask a question and not the
 * question itself.
 */
import { asInt } from '../../src/util/parse';
import { type Exam, examById, questionsOf } from '../exams/exams';
import { attach, detach } from '../exams/paper';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body } from '../request';
import { bankFilter, listReply, questionsIn } from './question_desk';
import { questionReply } from './question_reply';

/** The questions of a course's exams, and taking them from one exam to another. */
export const transferDesk = adminFamily();

const examReply = ({ id, title, questionIds }: Exam) => ({
  id,
  title,
  questions_count: questionIds.length,
});

transferDesk.get('/courses/:id/questions', (c) => {
  const { world } = c.var;
  const course = recordById(world.courses, c.req.param('id'), 'কোর্সটি পাওয়া যায়নি।');
  const exams = world.exams.filter(({ courseId }) => courseId === course.id);
  const examId = asInt(c.req.query('exam_event_id'));
  // The Set keeps a question object that comes from several exams only once.
  const all = [...new Set(exams.flatMap((exam) => questionsOf(world, exam)))];
  const asked = exams.find(({ id }) => id === examId);
  // No exam id means the whole course. An id that is not among this course's exams gives an empty
  // list, not another course's questions.
  const own = examId === null ? all : asked ? questionsOf(world, asked) : [];
  const found = bankFilter(c, own);
  // Holds ids, not titles. questionReply names every exam that asks the question, and those of
  // other courses are taken out with this.
  const titles = new Set(exams.map(({ id }) => id));
  return c.json({
    ...listReply(c, found, (question) => {
      const reply = questionReply(world, question);
      const exams = reply.exams.filter(({ id }) => titles.has(id));
      return { ...reply, exams, index: found.indexOf(question) + 1 };
    }),
    exams: exams.map(examReply),
    course_total: all.length,
  });
});

transferDesk.get('/transfer-targets', (c) => {
  const { courses, exams } = c.var.world;
  return c.json(
    courses.map(({ id, title }) => ({
      id,
      title,
      exams: exams.filter(({ courseId }) => courseId === id).map(examReply),
    })),
  );
});

transferDesk.post('/questions/transfer', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const to = examById(world, sent.to_exam_id);
  // Any mode but "move" is a copy and leaves from null, which can never equal the target below.
  const from = sent.mode === 'move' ? examById(world, sent.from_exam_id) : null;
  if (from === to) refuse(422, 'একই পরীক্ষায় সরানো যায় না।');
  const questions = questionsIn(world, sent);
  // The filters are run for what attach and detach do, and their results are counted. If attach
  // refuses 2 of 5 questions, attached is 3 and skipped 2, yet a move still tries to detach all 5.
  const attached = questions.filter((question) => attach(world, to, question)).length;
  const detached = from ? questions.filter(({ id }) => detach(from, id)).length : 0;
  return c.json({ attached, skipped: questions.length - attached, detached });
});

/*
 * Takes a student's message to the tutor, finds or opens the thread it belongs to, and stores it
 * with the answer. The thread's `lesson` is handed to `teach`, which changes it in place, so that
 * the next message goes on from there.
 */
import { questionsInHand, refuseInHand } from '../exams/secrets';
import { add, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { body, family, signedIn, text } from '../request';
import { type Lesson, teach } from './teacher';

/** What one student and the tutor have said to each other. */
export interface TutorThread {
  id: number;
  personId: number;
  said: { text: string; byTutor: boolean }[];
  lesson: Lesson;
}

export const tutorTalks = family();

tutorTalks.post('/tutor/ask', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  if (world.featureLocks.ai_tutor) refuse(403, 'AI টিউটর এখন বন্ধ আছে।');
  const { message, question_id, thread_id } = await body(c);
  const asked = text(message).trim();
  if (!asked) refuseField('message', 'প্রশ্নটি লিখুন।');

  // Looking among the student's own threads gives a foreign id the same refusal as an unknown one.
  const own = world.tutorThreads.filter(({ personId }) => personId === person.id);
  const known = thread_id === undefined ? null : recordById(own, thread_id, 'আলাপটি পাওয়া যায়নি।');
  const about =
    question_id === undefined
      ? null
      : recordById(world.questions, question_id, 'প্রশ্নটি পাওয়া যায়নি।').id;
  // Comes before `add`, so that a refusal here leaves no empty thread behind.
  if (about !== null) refuseInHand(world, person.id, [about]);
  const thread =
    known ??
    add(world.tutorThreads, {
      personId: person.id,
      said: [],
      lesson: { questionId: about, taught: [] },
    });
  // Worked out anew for each message, also in an old thread, so that `teach` passes over what the
  // student has in hand now.
  const secret = questionsInHand(world, person.id);
  const answer = teach(world, thread.lesson, asked, secret);
  thread.said.push({ text: asked, byTutor: false }, { text: answer, byTutor: true });
  return c.json({ answer, thread_id: thread.id });
});

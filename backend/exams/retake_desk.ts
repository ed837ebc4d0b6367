/*
 * Lists, grants and withdraws permissions to sit an exam again, all kept in world.retakes.
 * Granting makes every check before it touches that list, so a refusal leaves both the permissions
 * and the notices as they were. Nothing here marks a permission as used; it starts out free and is
 * only read or dropped.
 */
import { sendNotice } from '../home/notices';
import { add, drop, recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import { isWrittenOnly } from '../written/written_parts';
import { examById } from './exams';
import { freeRetake, type Retake } from './retakes';

/** Who may sit an exam once more. */
export const retakeDesk = adminFamily();

const examOf = (c: Asked) => examById(c.var.world, c.req.param('id'));

retakeDesk.get('/exams/:id/retakes', (c) => {
  const { people, retakes } = c.var.world;
  const exam = examOf(c);
  return c.json({
    allow_retake: exam.allowsRetake,
    data: retakes
      .filter(({ examId }) => examId === exam.id)
      .toReversed()
      .map(({ personId, reason, isUsed }) => {
        // A permission whose person is not found is still listed, without name and mobile.
        const person = people.find(({ id }) => id === personId);
        return {
          user_id: personId,
          name: person?.name,
          mobile: person?.mobile,
          reason: reason || null,
          used: isUsed,
        };
      }),
  });
});

/** Everybody has one permission at most: a new one takes the place of one that was used. */
retakeDesk.post('/exams/:id/retakes', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const sent = await body(c);
  if (isWrittenOnly(world, exam)) {
    refuse(409, 'লিখিত পরীক্ষা একবারই দেওয়া যায় — দরকার হলে বাড়তি সময় দিন বা খাতা ফেরত পাঠান।');
  }
  const person = recordById(world.people, sent.user_id, 'শিক্ষার্থীকে পাওয়া যায়নি।');
  if (freeRetake(world, exam, { personId: person.id, guestId: null })) {
    refuse(409, 'তাঁর একটি অনুমতি আগেই দেওয়া আছে, এখনো ব্যবহার হয়নি।');
  }
  // After the check above, whatever matches here has been used, so no open permission gets lost.
  drop(world.retakes, ({ examId, personId }) => examId === exam.id && personId === person.id);
  add<Retake>(world.retakes, {
    examId: exam.id,
    personId: person.id,
    reason: text(sent.reason).trim(),
    isUsed: false,
  });
  sendNotice(world, {
    title: 'আবার পরীক্ষা দিতে পারবেন',
    body: `‘${exam.title}’ পরীক্ষাটি আরেকবার দেওয়ার অনুমতি পেয়েছেন।`,
    personId: person.id,
  });
  return c.json({ granted: true });
});

retakeDesk.delete('/exams/:id/retakes/:personId', (c) => {
  const { retakes } = c.var.world;
  const exam = examOf(c);
  // The number in the path is text, hence the conversion. Used permissions match as well as free
  // ones.
  const isAsked = ({ examId, personId }: Retake) =>
    examId === exam.id && String(personId) === c.req.param('personId');
  // Asked before dropping, so that withdrawing the same permission twice ends in a 404.
  if (!retakes.some(isAsked)) refuse(404, 'অনুমতিটি আর নেই।');
  drop(retakes, isAsked);
  return c.json({});
});

/*
 * Lets those who sat an exam rate its paper and discuss it. Handing in a paper is what gives a
 * person a voice, except that administrators may comment without it. Ratings count at once and are
 * summed up afresh for each reply, whereas a student's comment is stored as pending and stays
 * visible to its author alone until its status becomes approved. Ratings and comments live in
 * lists of the shared world, tied to an exam and a person by their ids.
 */
import { ago } from '../../src/util/dates';
import type { Person } from '../accounts/people';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import { type Asked, body, family, signedIn, text } from '../request';
import type { World } from '../world';
import { lastHandedIn } from './attempts';
import { answersOpenAt, type Exam, publishedExam } from './exams';
import type { ExamComment } from './opinions';

/** The rating of an exam's paper, and the talk about it. */
export const examTalk = family();

const examOf = (c: Asked) => publishedExam(c.var.world, c.req.param('id'));

/**
 * An attempt that was started but not handed in doesn't count, nor does one made as a guest, since
 * the lookup goes by the person's id.
 */
const tookPart = (world: World, exam: Exam, { id }: Person) =>
  lastHandedIn(world, exam, { personId: id, guestId: null }) !== undefined;

examTalk.get('/exam-events/:id/rating', (c) => {
  const person = signedIn(c);
  const exam = examOf(c);
  const mine = c.var.world.examRatings.find(
    ({ examId, personId }) => examId === exam.id && personId === person.id,
  );
  return c.json({
    can_rate: tookPart(c.var.world, exam, person),
    my_stars: mine?.stars ?? 0,
    my_note: mine?.note ?? '',
    ...averageOf(c.var.world, exam),
  });
});

examTalk.post('/exam-events/:id/rating', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const exam = examOf(c);
  if (!tookPart(world, exam, person)) refuse(403, 'পরীক্ষা দেওয়ার পর মতামত দিতে পারবেন।');
  const { stars, note } = await body(c);
  // The list refuses 4.5 and the string "5" as well as numbers out of range; the cast merely
  // satisfies the type of includes.
  if (![1, 2, 3, 4, 5].includes(stars as number)) refuse(422, '১ থেকে ৫ তারা বেছে নিন।');
  const own = { examId: exam.id, personId: person.id };
  // Dropping the old rating first keeps one per person and exam: 2 stars followed by 4 give an
  // average of 4 from a count of 1, not 3 from 2.
  drop(world.examRatings, (old) => old.examId === exam.id && old.personId === person.id);
  add(world.examRatings, { ...own, stars: stars as number, note: text(note) });
  return c.json(averageOf(world, exam));
});

export function averageOf({ examRatings }: World, exam: Exam) {
  const stars = examRatings.filter(({ examId }) => examId === exam.id).map(({ stars }) => stars);
  const sum = stars.reduce((sum, each) => sum + each, 0);
  // With no ratings the average is null, since 0 / 0 would give NaN. Ratings of 2 and 5 give 3.5.
  return { average: stars.length > 0 ? sum / stars.length : null, count: stars.length };
}

examTalk.get('/exam-events/:id/comments', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const exam = examOf(c);
  // Authors also see their own pending or rejected comments. Being an administrator widens nothing
  // here.
  const shown = world.examComments.filter(
    ({ examId, status, personId }) =>
      examId === exam.id && (status === 'APPROVED' || personId === person.id),
  );
  return c.json({
    open: world.now() >= answersOpenAt(exam),
    can_comment: person.isAdmin || tookPart(world, exam, person),
    data: shown.map((comment) => commentReply(world, comment, person)),
  });
});

examTalk.post('/exam-events/:id/comments', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const exam = examOf(c);
  // The listing above stays readable before this moment and reports it as open: false; just
  // posting is refused.
  if (world.now() < answersOpenAt(exam)) refuse(403, 'ফল প্রকাশের পর আলোচনা খুলবে।');
  if (!person.isAdmin && !tookPart(world, exam, person)) {
    refuse(403, 'এই পরীক্ষায় যাঁরা অংশ নিয়েছেন তাঁরাই মন্তব্য করতে পারেন।');
  }
  const sent = await body(c);
  const said = text(sent.body).trim();
  // Measured after trimming, so blanks don't count towards the two characters.
  if (said.length < 2) refuse(422, 'মন্তব্যটি লিখুন।');
  const comment = add<ExamComment>(world.examComments, {
    examId: exam.id,
    personId: person.id,
    parentId: typeof sent.parent_id === 'number' ? sent.parent_id : null,
    body: said,
    at: world.now(),
    status: person.isAdmin ? 'APPROVED' : 'PENDING',
    rejectReason: '',
  });
  return c.json(commentReply(world, comment, person));
});

examTalk.delete('/exam-events/:id/comments/:commentId', (c) => {
  const person = signedIn(c);
  const { examComments } = c.var.world;
  // The route gives the id as a string, hence the conversion. Someone else's comment isn't found
  // either, so it gets the same 404 as one that is gone.
  const own = examComments.find(
    ({ id, personId }) => String(id) === c.req.param('commentId') && personId === person.id,
  );
  if (!own) refuse(404, 'মন্তব্যটি আর নেই।');
  // Direct replies go with the comment, whoever wrote them, as they would otherwise point to a
  // parent that no longer exists.
  drop(examComments, ({ id, parentId }) => id === own.id || parentId === own.id);
  return c.json({});
});

function commentReply(world: World, comment: ExamComment, reader: Person) {
  // If the author is no longer among the people, name and is_admin are undefined and drop out of
  // the JSON. is_mine compares objects, not ids, so the reader has to be the very record held in
  // world.people.
  const author = world.people.find(({ id }) => id === comment.personId);
  return {
    id: comment.id,
    parent_id: comment.parentId,
    author: author?.name,
    ago: ago(new Date(comment.at), new Date(world.now())),
    body: comment.body,
    status: comment.status,
    ...(comment.rejectReason && { reject_reason: comment.rejectReason }),
    is_admin: author?.isAdmin,
    is_mine: author === reader,
  };
}

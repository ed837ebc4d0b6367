/*
 * Lets the team list the comments under exams, approve, reject or delete them, and answer them.
 * Changes are made on the records in `world.examComments` themselves, and `commentReply` then
 * shapes what is sent back. An answer from here is stored as a comment of its own, approved from
 * the start.
 */
import { ago } from '../../../src/util/dates';
import type { ExamComment } from '../../exams/opinions';
import { pageOf } from '../../paging';
import { add, drop, recordById } from '../../records';
import { refuse, refuseField } from '../../refusal';
import { type Asked, adminFamily, body, text } from '../../request';
import type { World } from '../../world';

/** What students say under exams: each comment waits here until somebody lets others read it. */
export const commentDesk = adminFamily();

const commentOf = (c: Asked) =>
  recordById(c.var.world.examComments, c.req.param('id'), 'মন্তব্যটি আর নেই।');

commentDesk.get('/comments', (c) => {
  const { world } = c.var;
  const status = c.req.query('status');
  const found = world.examComments.filter((comment) => !status || comment.status === status);
  const reply = commentReply(world);
  return c.json({
    ...pageOf(c, found.toReversed(), reply),
    pending_count: world.examComments.filter(({ status }) => status === 'PENDING').length,
  });
});

commentDesk.post('/comments/:id/moderate', async (c) => {
  const { world } = c.var;
  const { action, reason } = await body(c);
  const comment = commentOf(c);
  // Approving also clears the reason of an earlier rejection, so that it does not linger on a
  // comment that is now accepted.
  if (action === 'approve') Object.assign(comment, { status: 'APPROVED', rejectReason: '' });
  else if (action === 'reject') {
    Object.assign(comment, { status: 'REJECTED', rejectReason: text(reason) });
  } else if (action === 'delete') {
    // Answers name their opening comment as parent, so they go together with it; deleting a single
    // answer leaves the rest of the talk in place.
    drop(world.examComments, ({ id, parentId }) => id === comment.id || parentId === comment.id);
    return c.json({});
  } else refuse(422, 'মন্তব্যটি নিয়ে কী করতে হবে বোঝা যায়নি।');
  return c.json(commentReply(world)(comment));
});

commentDesk.post('/comments/:id/reply', async (c) => {
  const { world } = c.var;
  const said = text((await body(c)).body).trim();
  if (!said) refuseField('body', 'জবাবটি লিখুন।');
  // The `parentId` taken here decides where the answer hangs: answering comment 12, which itself
  // stands below 7, gives the new one parent 7, and answering 7 gives 7 as well.
  const { id, examId, parentId } = commentOf(c);
  const answer = add<ExamComment>(world.examComments, {
    examId,
    personId: c.var.admin.id,
    // Answers stand below the comment that began the talk.
    parentId: parentId ?? id,
    body: said,
    at: world.now(),
    status: 'APPROVED',
    rejectReason: '',
  });
  return c.json(commentReply(world)(answer));
});

/**
 * Takes the world first and the comment second, so that a list can pass the inner function on to
 * `pageOf`. An author or exam that is no longer found gives null instead of an error. It may stand
 * below the routes because they call it only once a request comes in.
 */
const commentReply = (world: World) => (comment: ExamComment) => {
  const author = world.people.find(({ id }) => id === comment.personId);
  return {
    id: comment.id,
    status: comment.status,
    is_admin: author?.isAdmin === true,
    body: comment.body,
    user: author ? { name: author.name, mobile: author.mobile } : null,
    exam_title: world.exams.find(({ id }) => id === comment.examId)?.title ?? null,
    ago: ago(new Date(comment.at), new Date(world.now())),
  };
};

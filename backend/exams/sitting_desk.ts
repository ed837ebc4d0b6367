/*
 * Lists who has sat down to an exam, brings back papers that were lost, and gives more time.
 * Ticked sittings are the stored attempts themselves, while scripts arrive as copies that
 * sittingsOf builds, so a new end goes through setEnd, which also reaches the script behind a
 * copy. Where the exam's end moves, the sittings concerned are gathered before moveEnd, because a
 * script's end can follow from the exam's. Each change makes its refusals before its first write.
 */
import { sendNotice } from '../home/notices';
import { MINUTE, momentLabel } from '../labels';
import { recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type Attempt, sameTaker } from './attempts';
import { type Exam, examById, examState } from './exams';
import { CANCELLED_FOR } from './integrity';
import { review } from './integrity_review';
import { markPaper, sumUp } from './marks';
import { historyOf } from './paper_history';
import { isOnPaper, moveEnd, peopleIn, setEnd, sittingsOf } from './sittings';
import { takerReply } from './taker_reply';

/** Who sits an exam, and the time that they have for it. */
export const sittingDesk = adminFamily();

const examOf = (c: Asked) => examById(c.var.world, c.req.param('id'));

/**
 * Searches scripts and attempts alike, by the numbers that the list of sessions hands out.
 */
const sittingOf = (c: Asked, exam: Exam): Attempt =>
  recordById(sittingsOf(c.var.world, exam), c.req.param('sessionId'), 'এই বসাটি পাওয়া যায়নি।');

sittingDesk.get('/exams/:id/sessions', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const sittings = sittingsOf(world, exam);
  const items = sittings.toReversed().map((sitting) => {
    // An open sitting counts as left when a later one of the same taker follows it in the list.
    // Scripts are exempt: sittingsOf puts them before all attempts, so any ticked sitting would
    // seem to come after them.
    const isLeft =
      sitting.submittedAt === null &&
      !isOnPaper(sitting) &&
      sittings.findLast((other) => sameTaker(other, sitting)) !== sitting;
    return sittingReply(world, sitting, isLeft);
  });
  // The figures below count people, not rows: one who has ticked and written is two items but one
  // in started. The submitted are a part of all sittings, so never_submitted can't fall below 0.
  const submitted = sittings.filter(({ submittedAt }) => submittedAt !== null);
  return c.json({
    items,
    started: peopleIn(sittings),
    submitted: peopleIn(submitted),
    auto_submitted: peopleIn(submitted.filter(({ submittedBy }) => submittedBy !== 'HAND')),
    never_submitted: peopleIn(sittings) - peopleIn(submitted),
    restorable: items.filter((row) => row.restorable).length,
    superseded: items.filter((row) => row.superseded).length,
  });
});

/** `isLeft`: its student has begun anew since. */
function sittingReply(world: World, sitting: Attempt, isLeft: boolean) {
  const isSubmitted = sitting.submittedAt !== null;
  const history = historyOf(sitting);
  const isRunning = sitting.endsAt > world.now();
  // Having begun anew outweighs the clock, so a left sitting is called left even while its time
  // still runs.
  const unfinished = isLeft
    ? 'ছেড়ে গিয়ে আবার ঢুকেছেন'
    : isRunning
      ? 'পরীক্ষা চলছে'
      : 'সময় শেষ, খাতা জমা পড়েনি';
  return {
    id: sitting.id,
    ...takerReply(world, sitting),
    submitted: isSubmitted,
    auto_submitted: isSubmitted && history.auto_submitted,
    superseded: isLeft,
    started_label: history.started_label,
    submitted_label: isSubmitted ? history.submitted_label : null,
    duration_label: isSubmitted ? history.duration_label : null,
    expires_label: momentLabel(sitting.endsAt),
    reason_label: isSubmitted ? history.submit_reason_label : unfinished,
    is_practice: sitting.isPractice,
    app_version: sitting.device?.appVersion ?? null,
    ip: sitting.device?.ip || null,
    restorable: !isLeft && isRestorable(world, sitting),
    draft_count: Object.keys(sitting.answers).length,
    draft_saved_label: sitting.savedAt === undefined ? null : momentLabel(sitting.savedAt),
    attempt_id: isSubmitted && !isOnPaper(sitting) ? sitting.id : null,
  };
}

/** Its time ran out before it was handed in, or it was taken away for breaking the rules. */
function isRestorable(world: World, sitting: Attempt): boolean {
  // Without saved answers there is nothing to bring back. This also rules out scripts, whose
  // answers are an empty object.
  if (sitting.isPractice || Object.keys(sitting.answers).length === 0) return false;
  // Of the papers handed in, only those cancelled with the fixed reason for broken rules qualify;
  // one that an administrator cancelled in other words does not.
  if (sitting.submittedAt !== null) return sitting.cancelledFor === CANCELLED_FOR;
  return sitting.endsAt <= world.now();
}

sittingDesk.post('/exams/:id/sessions/:sessionId/restore', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const sitting = sittingOf(c, exam);
  const { note } = await body(c);
  if (!isRestorable(world, sitting)) refuse(409, 'এই খাতা ফেরানোর মতো কিছু নেই।');
  // Handed in as of the moment its time ran out, not now. A sitting from 10:00 to 10:30 that is
  // restored at noon counts 30 minutes, which matters where equal scores are ranked by time.
  if (sitting.submittedAt === null) {
    sitting.submittedAt = sitting.endsAt;
    sitting.spentMs = sitting.endsAt - sitting.startedAt;
    sitting.submittedBy = 'TIME';
  }
  for (const event of world.integrityEvents) {
    if (event.attemptId === sitting.id) review(world, event, 'WAIVED');
  }
  // Cleared after the events are waived, so the paper ends up uncancelled whatever review has done
  // to it.
  sitting.cancelledFor = null;
  // A guest has no person to send a notice to.
  if (sitting.personId !== null) {
    sendNotice(world, {
      title: 'আপনার খাতা ফিরিয়ে দেওয়া হয়েছে',
      body: text(note).trim() || `‘${exam.title}’ পরীক্ষার খাতাটি জমা হিসেবে ধরা হয়েছে।`,
      personId: sitting.personId,
    });
  }
  const paper = markPaper(world, exam, sitting);
  return c.json({
    score: sumUp(exam, paper).score,
    total_marks: paper.length,
    ranking_finalized: examState(exam, world.now()) === 'ARCHIVED',
  });
});

/**
 * Takes whole minutes above 0 and gives milliseconds: 15 becomes 15 * MINUTE, while 0, 2.5 and the
 * text "15" are refused.
 */
async function sentTime(c: Asked): Promise<number> {
  const { minutes } = await body(c);
  const isTime = typeof minutes === 'number' && Number.isInteger(minutes) && minutes > 0;
  return isTime ? minutes * MINUTE : refuseField('minutes', 'কত মিনিট, লিখুন।');
}

const isUnfinished = ({ isPractice, submittedAt }: Attempt): boolean =>
  !isPractice && submittedAt === null;

/** One person's time; where it had run out it runs again from now on. */
sittingDesk.post('/exams/:id/sessions/:sessionId/extend', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const time = await sentTime(c);
  const sitting = sittingOf(c, exam);
  if (sitting.submittedAt !== null) refuse(409, 'খাতাটি জমা হয়ে গেছে, তাই সময় বাড়ানো গেল না।');
  // Counted from the later of the old end and now. With 15 minutes more at 10:00, an end at 10:20
  // becomes 10:35, and one at 9:30 becomes 10:15.
  const endsAt = Math.max(sitting.endsAt, world.now()) + time;
  const isMoved = !sitting.isPractice && endsAt > exam.endsAt;
  if (isMoved) {
    // Gathered before the exam's end moves, while the scripts' copies still hold their old ends.
    // The sitting being extended is usually among them, so its new end has to be set after the
    // loop.
    const others = sittingsOf(world, exam).filter(isUnfinished);
    moveEnd(world, exam, endsAt);
    // Where the exam's end is everybody's, it stays for them what it was.
    for (const other of others) setEnd(world, exam, other, other.endsAt);
  }
  setEnd(world, exam, sitting, endsAt);
  return c.json({ expires_label: momentLabel(endsAt), window_moved: isMoved });
});

/** The exam's end, and with it the time of all who are writing. */
sittingDesk.post('/exams/:id/extend', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const time = await sentTime(c);
  if (exam.isDraft) refuse(409, 'খসড়া পরীক্ষার কোনো শেষ সময় নেই।');
  const now = world.now();
  // Whose time has already run out gets nothing from this, unlike in the route for one person. The
  // ends are read before the move, or a script that follows the exam's end would gain the time
  // twice.
  const writing = sittingsOf(world, exam)
    .filter(isUnfinished)
    .filter(({ endsAt }) => endsAt > now);
  // Moved before the sittings, because setEnd compares each new end with what the exam's rules now
  // give and stores one of its own only where they differ.
  moveEnd(world, exam, Math.max(exam.endsAt, now) + time);
  for (const sitting of writing) setEnd(world, exam, sitting, sitting.endsAt + time);
  return c.json({
    sessions_extended: peopleIn(writing),
    window_end_label: momentLabel(exam.endsAt),
  });
});

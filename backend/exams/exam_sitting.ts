/*
 * Serves the taking of an exam, to signed-in students and to guests who come by a shared link.
 * Both are reduced to a Taker, so starting, handing in and judging violations run through the same
 * functions and answer in the same shapes. Fetching the questions is what opens an attempt;
 * autosave and submit then work on that attempt, found again from the exam and the taker. A guest
 * is recognised later by the token that guest-start returns.
 */
import { contactOf, isBlocked, newToken } from '../accounts/people';
import { add } from '../records';
import { refuse } from '../refusal';
import { type Asked, addressOf, body, family, signedIn, text } from '../request';
import type { World } from '../world';
import { isWrittenOnly, writtenPartOf } from '../written/written_parts';
import {
  type Attempt,
  attemptsOf,
  type Guest,
  handIn,
  keepAnswers,
  startAttempt,
  type Taker,
} from './attempts';
import { noPlaceReason } from './entry';
import { type Exam, publishedExam, questionsOf } from './exams';
import { judge } from './integrity';
import { isCancelled } from './paper_history';

/** Sitting an exam: rules, questions, drafts, integrity events, handing in. */
export const examSitting = family();

const examOf = (c: Asked) => publishedExam(c.var.world, c.req.param('id'));
/**
 * A Taker carries one id and null for the other; asTaker fills in the guest's half.
 */
const student = (c: Asked): Taker => ({ personId: signedIn(c).id, guestId: null });

/** Of every exam that has no words of its own. */
const RULES = [
  '• একবার যে উত্তর বাছবেন সেটিই চূড়ান্ত — পরে আর বদলানো যাবে না।',
  '• স্ক্রিনশট, স্ক্রিন রেকর্ড বা প্রশ্ন কপি করলে খাতা বাতিল হবে, বারবার করলে আইডি ব্লক হবে।',
  '• জমা না দিয়ে পরীক্ষার পর্দা থেকে বের হলে খাতা সাথে সাথেই জমা হয়ে যাবে।',
].join('\n');

// Asks for no sign-in, so the rules can be read before logging in.
examSitting.get('/exam-events/:id/rules', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  return c.json({
    written_only: isWrittenOnly(world, exam),
    has_written: writtenPartOf(world, exam) !== undefined,
    warning: exam.warning || RULES,
  });
});

examSitting.get('/exam-events/:id/questions', (c) => {
  const { world } = c.var;
  if (isBlocked(signedIn(c))) refuse(403, 'আপনার আইডি ব্লক করা — সাপোর্টে যোগাযোগ করুন।');
  const exam = examOf(c);
  // This must come before startAttempt, or a purely written exam would get an attempt that has no
  // use. The client takes 409 as the way to the written exam.
  if (isWrittenOnly(world, exam)) refuse(409, 'এটি লিখিত পরীক্ষা।');
  const attempt = startAttempt(world, exam, student(c));
  // Keeps the address of the first fetch; reloading the paper from elsewhere doesn't replace it.
  attempt.device ??= { ip: addressOf(c) };
  return c.json(paperReply(world, exam, attempt));
});

examSitting.post('/exam-events/:id/autosave', async (c) => {
  const { world } = c.var;
  const { answers, marked } = await body(c);
  const exam = examOf(c);
  const attempt = attemptsOf(world, exam, student(c)).at(-1);
  // The last answers of a cancelled paper still count when the cancellation is taken back.
  if (!attempt || (attempt.submittedAt !== null && !isCancelled(attempt))) {
    // Tells the client that nothing was stored without raising an error, as a late autosave can
    // arrive after the paper was handed in.
    return c.json({ saved: false });
  }
  keepAnswers(world, exam, attempt, answers);
  // The marks are replaced as a whole, so a request without a list clears them.
  attempt.marked = Array.isArray(marked) ? marked : [];
  attempt.savedAt = world.now();
  return c.json({ saved: true });
});

examSitting.post('/exam-events/:id/submit', async (c) => {
  const sent = await body(c);
  // Handing in again gives the receipt of the same attempt, so a client may repeat the request.
  return c.json(receipt(handIn(c.var.world, examOf(c), student(c), sent)));
});

examSitting.post('/exam-events/:id/violation', async (c) => {
  const sent = await body(c);
  return c.json(judge(c.var.world, examOf(c), student(c), sent));
});

examSitting.post('/share/exam/:id/guest-start', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  if (exam.accessMode === 'REGISTERED') refuse(403, 'এই পরীক্ষা দিতে লগইন করতে হবে।');
  const sent = await body(c);
  const mobile = contactOf(text(sent.mobile));
  // Checked after contactOf has normalised the number, so "+88 01700-000001" passes as
  // 01700000001: 01 and nine more digits.
  if (!/^01\d{9}$/.test(mobile)) refuse(422, 'সঠিক মোবাইল নম্বর দিন।');
  // Has to precede the adding of a guest, so that a number without a place leaves no guest record.
  const noPlace = noPlaceReason(exam, { mobile });
  if (noPlace) refuse(403, noPlace);
  // The sent name is used just for a new number; a known guest keeps the name given first.
  const guest =
    world.guests.find((guest) => guest.mobile === mobile) ??
    add(world.guests, { name: text(sent.name).trim(), mobile, token: newToken() });
  const attempt = startAttempt(world, exam, asTaker(guest));
  return c.json({ guest_token: guest.token, ...paperReply(world, exam, attempt) });
});

examSitting.post('/share/exam/:id/guest-submit', async (c) => {
  const sent = await body(c);
  return c.json(receipt(handIn(c.var.world, examOf(c), guestOf(c, sent), sent)));
});

examSitting.post('/share/exam/:id/violation', async (c) => {
  const sent = await body(c);
  return c.json(judge(c.var.world, examOf(c), guestOf(c, sent), sent));
});

const asTaker = (guest: Guest): Taker => ({ personId: null, guestId: guest.id });

function guestOf(c: Asked, sent: Record<string, unknown>): Taker {
  const guest = c.var.world.guests.find(({ token }) => token === sent.guest_token);
  return guest ? asTaker(guest) : refuse(403, 'গেস্ট হিসেবে আবার শুরু করুন।');
}

/**
 * Options are rebuilt from id and text alone, which keeps isCorrect out of the reply; spreading
 * the option here would give the answers away.
 */
function paperReply(world: World, exam: Exam, attempt: Attempt) {
  // Read once, so that server_now and seconds_left speak of the same instant. The seconds are
  // rounded up and stop at zero: 359,200 ms left gives 360, and an attempt past its end gives 0.
  const now = world.now();
  return {
    title: exam.title,
    duration_mins: exam.durationMins,
    negative_mark: exam.negativeMark,
    is_practice: attempt.isPractice,
    sections: exam.isSectional
      ? exam.parts.map(({ subject, count, durationMins }) => ({
          name: subject,
          count,
          duration_mins: durationMins,
        }))
      : [],
    questions: questionsOf(world, exam).map(({ id, stem, options }) => ({
      id,
      stem,
      options: options.map(({ id, text }) => ({ id, text })),
    })),
    session_id: attempt.id,
    server_now: new Date(now).toISOString(),
    ends_at: new Date(attempt.endsAt).toISOString(),
    seconds_left: Math.max(0, Math.ceil((attempt.endsAt - now) / 1000)),
    draft_answers: attempt.answers,
    draft_marked: attempt.marked,
  };
}

const receipt = ({ id }: Attempt) => ({ submitted: true, session_id: id });

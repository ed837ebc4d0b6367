/*
 * Answers the requests a teacher makes while marking: fetching the next answer or script, giving
 * marks, skipping, and sending a script back to its student. Each handler first establishes who is
 * asking, then finds the exam's desk or the script, and refuses before it changes anything. A
 * script is held for one teacher from open until release or giveBack, and both ways of working, by
 * answer and by script, share these holds. Every mark goes through mark, which checks whose it is,
 * lets giveMark store it and settle the script, and then writes the log.
 */
import type { Person } from '../accounts/people';
import { sendNotice } from '../home/notices';
import { DAY } from '../labels';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, body, family, text } from '../request';
import type { World } from '../world';
import { isOpen, type Script } from '../written/scripts';
import { deskAt, scriptAt, teacher } from './asked';
import { needFree, release, take } from './holds';
import { type Desk, giveMark, isFor, isOpenPiece, type Piece, piecesOf, topMark } from './pieces';
import { dueFrom, handedIn, nextAnswer, waiting } from './queue';
import { markAnew } from './refit';
import { scriptListReply } from './script_list';
import { note } from './script_log';
import { answerReply, scriptReply } from './script_reply';
import { statisticsReply } from './statistics';

/** Marking the scripts of one exam. */
export const grading = family();

grading.get('/checker/events/:id/stats', (c) => {
  const person = teacher(c);
  return c.json(statisticsReply(c, deskAt(c.var.world, c.req.param('id'), person), person));
});

grading.get('/checker/events/:id/scripts', (c) => {
  const person = teacher(c);
  return c.json(scriptListReply(c, deskAt(c.var.world, c.req.param('id'), person), person));
});

// Though it is a GET, this changes state: the script behind the offered answer is opened for the
// teacher, and in exams marked by answer their earlier holds are given up.
grading.get('/checker/next', (c) => {
  const person = teacher(c);
  const desk = deskAt(c.var.world, c.req.query('event_id'), person);
  return c.json(offerAnswer(c, desk, person, c.req.query('question_id')));
});

/** Gives the teacher the next answer, and nobody else that script. */
function offerAnswer(c: Asked, desk: Desk, person: Person, questionId: unknown) {
  const { world } = c.var;
  const piece = nextAnswer(world, desk, person, questionId);
  // Who went back to the list has said nothing of the answer before.
  if (desk.checking.by === 'ANSWER') {
    // This has to come before open, as the loop could otherwise drop the hold that was just taken.
    // giveBack leaves the scripts of other teachers alone.
    for (const script of handedIn(world, desk)) giveBack(world, script, person);
  }
  if (piece) open(world, scriptOfPiece(world, piece), person);
  return {
    answer: piece ? answerReply(c, desk, piece) : null,
    stats: statisticsReply(c, desk, person),
  };
}

const scriptOfPiece = (world: World, { scriptId }: Piece): Script =>
  recordById(world.scripts, scriptId, 'খাতাটি পাওয়া যায়নি।');

function open(world: World, script: Script, person: Person): void {
  take(world, script, person);
  // take goes first because it refuses when somebody else holds the script, and then the status
  // stays as it was. A script that is already CHECKED or PUBLISHED keeps its status when it is
  // opened again.
  if (['SUBMITTED', 'READING', 'READY'].includes(script.status)) script.status = 'CHECKING';
}

/** The answer that a path names, and where it stands. */
function answerAt(c: Asked) {
  const person = teacher(c);
  const { world } = c.var;
  // Pieces without a question are totals and have no place here; they are marked through the
  // submissions path.
  const answers = world.pieces.filter(({ questionId }) => questionId !== null);
  const piece = recordById(answers, c.req.param('id'), 'উত্তরটি আর নেই।');
  return { world, person, piece, ...scriptAt(world, piece.scriptId, person) };
}

grading.post('/checker/answers/:id/mark', async (c) => {
  const { marks, comment, chips, seconds, next, question_id } = await body(c);
  const { world, person, piece, script, desk } = answerAt(c);
  needCheckable(world, script, person);
  mark(world, desk, person, piece, {
    marks: needMark(marks, topMark(desk, piece)),
    comment: text(comment),
    chips: Array.isArray(chips) ? chips.map(String) : [],
    seconds: Number(seconds) || 0,
  });
  // This drops whatever hold the script has, whoever's it is. That is right only because
  // needCheckable has already refused if another teacher still had it open. It also has to precede
  // offerAnswer, which takes the next hold.
  release(world, script);
  return c.json(next === true ? offerAnswer(c, desk, person, question_id) : { answer: null });
});

grading.post('/checker/answers/:id/skip', (c) => {
  const { world, person, piece, script } = answerAt(c);
  // A teacher is listed once, however often they skip the same answer.
  if (!piece.skippedBy.includes(person.id)) piece.skippedBy.push(person.id);
  giveBack(world, script, person);
  return c.json({});
});

/** A teacher can only give back what they have. */
function giveBack(world: World, script: Script, person: Person): void {
  // release drops holds by script and doesn't ask whose they are, so without this test a skip
  // would take the script from a colleague. The list is read directly, so one's own hold counts
  // even after its time has run out.
  const isHeld = world.holds.some(
    ({ scriptId, personId }) => scriptId === script.id && personId === person.id,
  );
  if (isHeld) release(world, script);
}

grading.get('/checker/next-script', (c) => {
  const person = teacher(c);
  const desk = deskAt(c.var.world, c.req.query('event_id'), person);
  return c.json(offerScript(c, desk, person, c.req.query('skip')));
});

/** Gives the teacher the next script, and nobody else; without those that are to be passed over. */
function offerScript(c: Asked, desk: Desk, person: Person, skip: unknown) {
  const { world } = c.var;
  const passed = text(skip).split(',');
  // The ids to pass over arrive as text separated by commas, hence the comparison as strings.
  const script = waiting(world, desk, person).find(({ id }) => !passed.includes(String(id)));
  if (script) open(world, script, person);
  return {
    script: script ? scriptReply(c, desk, script, person) : null,
    stats: statisticsReply(c, desk, person),
  };
}

grading.get('/checker/submissions/:id', (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const { script, desk } = scriptAt(world, c.req.param('id'), person);
  // Without the claim the script is only shown: no hold is asked about or taken.
  if (c.req.query('claim') === '1') {
    needCheckable(world, script, person);
    // Who only looks, or changes their own mark, keeps nobody else from theirs.
    if (dueFrom(world, desk, script, person).length > 0) open(world, script, person);
  }
  return c.json(scriptReply(c, desk, script, person));
});

/** Ends the request where the script is with its student or with another teacher. */
function needCheckable(world: World, script: Script, person: Person): void {
  if (isOpen(script)) refuse(409, 'খাতাটি শিক্ষার্থীর কাছে ফেরত গেছে।');
  // One's own hold passes, and so does another teacher's once it has been silent for too long.
  needFree(world, script, person);
}

grading.post('/checker/submissions/:id/marks', async (c) => {
  const person = teacher(c);
  const { world } = c.var;
  // The body is awaited before the script is looked up. From there to the release nothing waits,
  // so no other request can take the script between the check and the marks.
  const sent = await body(c);
  const { script, desk } = scriptAt(world, c.req.param('id'), person);
  needCheckable(world, script, person);
  if (Array.isArray(sent.items)) markAnswers(world, desk, script, person, sent);
  else markTotal(world, desk, script, person, sent);
  release(world, script);
  return c.json(sent.next === true ? offerScript(c, desk, person, sent.skip) : { script: null });
});

/** All of them or none. */
function markAnswers(
  world: World,
  desk: Desk,
  script: Script,
  person: Person,
  { items, seconds }: Record<string, unknown>,
): void {
  const own = piecesOf(world, desk, script).filter(({ questionId }) => questionId !== null);
  // Every item is looked up and checked here, before the loop below writes the first mark: a bad
  // number in the third item leaves the first two unwritten.
  const sent = (items as Record<string, unknown>[]).map(({ answer_id, marks, comment }) => {
    const piece = recordById(own, answer_id, 'উত্তরটি আর নেই।');
    needOwn(world, desk, piece, person);
    return { piece, marks: needMark(marks, topMark(desk, piece)), comment: text(comment) };
  });
  // The time is spread evenly: 120 seconds for 4 answers count as 30 each. The divisor stays at 1
  // for an empty list.
  const each = (Number(seconds) || 0) / Math.max(1, sent.length);
  for (const { piece, ...given } of sent) {
    mark(world, desk, person, piece, { ...given, seconds: each });
  }
}

function markTotal(
  world: World,
  desk: Desk,
  script: Script,
  person: Person,
  { total, seconds, part = 'all', round = 1 }: Record<string, unknown>,
): void {
  // A client that names neither part nor round means the first mark for the whole script. The
  // round is compared strictly, so it has to come as a number.
  const piece =
    piecesOf(world, desk, script).find(
      (one) => one.questionId === null && one.part === part && one.round === round,
    ) ?? refuse(409, 'খাতার এই অংশ এখন আর দেখার নেই।');
  const marks = needMark(total, topMark(desk, piece));
  mark(world, desk, person, piece, { marks, seconds: Number(seconds) || 0 });
}

function needOwn(world: World, desk: Desk, piece: Piece, person: Person): void {
  // isFor also says no to a first-round piece once its part has gone to a second examiner.
  if (!isFor(world, desk, piece, person)) refuse(403, 'এই অংশ অন্য শিক্ষকের ভাগে।');
}

function needMark(sent: unknown, top: number): number {
  // Both ends count and fractions pass: with a top of 10, 0, 7.5 and 10 are accepted, while 10.5,
  // NaN and the string "7" end with 422.
  const isInRange = typeof sent === 'number' && sent >= 0 && sent <= top;
  return isInRange ? sent : refuse(422, `নম্বর ০ থেকে ${top}-এর মধ্যে হবে।`);
}

/** Keeps a mark and writes it down. */
function mark(
  world: World,
  desk: Desk,
  person: Person,
  piece: Piece,
  given: Parameters<typeof giveMark>[4],
): void {
  // For a single answer and for a total this is the only check of whose piece it is; markAnswers
  // has asked already.
  needOwn(world, desk, piece, person);
  const script = scriptOfPiece(world, piece);
  // Has to be worked out before giveMark overwrites the old mark. Going from 5 to 7 logs both
  // numbers and counts as new; a first mark, or 5 given again, does not.
  const isNewMark = !isOpenPiece(piece) && piece.marks !== given.marks;
  const before = isNewMark ? `${piece.marks} থেকে ` : '';
  giveMark(world, desk, piece, person, given);
  note(world, script, person, `নম্বর দিয়েছেন: ${before}${given.marks}`, { isNewMark });
}

grading.post('/checker/submissions/:id/skip', (c) => {
  const person = teacher(c);
  const { world } = c.var;
  // Nothing is remembered on the script here. The client passes it over by naming it in the skip
  // list when it asks for the next one.
  giveBack(world, scriptAt(world, c.req.param('id'), person).script, person);
  return c.json({});
});

/** The student gets a day for other photos, where the time for them is over. */
grading.post('/checker/submissions/:id/return', async (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const reason = text((await body(c)).reason).trim();
  const { script, desk } = scriptAt(world, c.req.param('id'), person);
  needCheckable(world, script, person);
  if (!reason) refuse(422, 'ফেরত পাঠানোর কারণ লিখুন।');
  if (script.status === 'PUBLISHED') refuse(409, 'ফল প্রকাশের পরে খাতা ফেরত পাঠানো যায় না।');
  // awardedMarks has to be null again: sharedOut takes a number there as a finished result and
  // fills newly made pieces from it.
  Object.assign(script, {
    status: 'RETURNED',
    returnedReason: reason,
    reopenedUntil: world.now() + DAY,
    awardedMarks: null,
  });
  markAnew(world, desk, script);
  release(world, script);
  sendNotice(world, {
    title: 'খাতা ফেরত এসেছে',
    body: `${desk.exam.title}: ${reason}`,
    personId: script.personId,
    writtenExamId: desk.exam.id,
  });
  note(world, script, person, `ফেরত পাঠিয়েছেন: ${reason}`);
  return c.json({});
});

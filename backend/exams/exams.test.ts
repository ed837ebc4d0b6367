/*
 * Runs the exam routes against a backend started for each test, mostly through requests made as a
 * given person or as a visitor. Tests reach into the backend's world to add exams, shift the clock
 * or change a status, then check what the routes answer. The first group follows a sitting from
 * start to hand-in, cancellation or block; the second covers what opens afterwards, such as
 * results, rankings, solutions and talk. Between and after them stand checks of regrading and of
 * how papers are drawn. Many expected numbers rest on the defaults of addExam: ten questions, ten
 * minutes and a quarter mark off for a wrong answer.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { DEMO_MOBILES, DEMO_PASSWORD } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { MINUTE } from '../labels';
import { asker as askerOf } from '../testing';
import { handIn, startAttempt } from './attempts';
import { addExam, type Exam } from './exams';
import { addFormulaExam } from './formula_exam';
import { review, unblock } from './integrity_review';
import { markPaper, sumUp } from './marks';
import { attach } from './paper';
import { regrade } from './regrade';

let backend: Backend;
// Tests overwrite world.now, limits and exams in place, so they can't share one backend.
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  session_id: number;
  guest_token: string;
  seconds_left: number;
  questions: { id: number; options: { id: number }[] }[];
}

/**
 * Without a person id the requests go out unsigned, as from a visitor.
 */
const asker = (personId?: number) => askerOf<Reply>(backend, personId);

/** Answers to the first questions of the paper: `right` right ones, then `wrong` wrong ones. */
function answers({ questionIds }: Exam, right: number, wrong = 0) {
  return questionIds.slice(0, right + wrong).map((id, index) => {
    const options = backend.world.questions.find((question) => question.id === id)!.options;
    const option = options.find(({ isCorrect }) => isCorrect === index < right)!;
    return { question_id: id, chosen_option_id: option.id };
  });
}

describe('a sitting', () => {
  it('keeps its session, clock and draft until it is handed in, once', async () => {
    const { world } = backend;
    // Two tries let the test tell a resumed session from a new one, and then reach the limit.
    const exam = addExam(world, { maxAttempts: 2 });
    const tania = asker(1);
    const path = `/exam-events/${exam.id}`;
    const started = await tania(`GET ${path}/questions`);
    expect(started).toMatchObject({ seconds_left: 600, is_practice: false, draft_answers: {} });
    // Searches the whole reply as text, so a correctness flag is caught at any depth.
    expect(JSON.stringify(started)).not.toMatch(/correct/i);

    const draft = answers(exam, 2);
    const marked = [exam.questionIds[4]];
    expect(await tania(`POST ${path}/autosave`, { answers: draft, marked })).toMatchObject({
      saved: true,
    });
    // The clock is moved by replacing world.now. It still follows real time, so code under test
    // sees time pass between requests.
    world.now = () => Date.now() + 4 * MINUTE;
    const [first, second] = draft;
    const again = await tania(`GET ${path}/questions`);
    expect(again).toMatchObject({
      session_id: started.session_id,
      draft_answers: {
        [first!.question_id]: first!.chosen_option_id,
        [second!.question_id]: second!.chosen_option_id,
      },
      draft_marked: marked,
    });
    // Ten minutes less four leave 360 seconds. The bound is an upper one because the requests
    // themselves take time.
    expect(again.seconds_left).toBeLessThanOrEqual(360);

    world.now = () => Date.now() + 60 * MINUTE;
    // Running out doesn't close an attempt by itself: the same session and questions come back
    // with no time left, and it can still be handed in.
    expect(await tania(`GET ${path}/questions`), 'ran out unsent').toMatchObject({
      session_id: started.session_id,
      seconds_left: 0,
      questions: started.questions,
    });
    const sent = await tania(`POST ${path}/submit`, { answers: answers(exam, 3), auto: true });
    // The second hand-in carries no answers and must change nothing: same receipt, and the three
    // stored answers stay.
    const late = await tania(`POST ${path}/submit`, { answers: [] });
    expect(late).toEqual(sent);
    expect(Object.keys(world.attempts.at(-1)!.answers)).toHaveLength(3);
    expect(await tania(`POST ${path}/autosave`, { answers: [] })).toMatchObject({ saved: false });

    // Now that the first paper is handed in, fetching the questions uses up the second try.
    expect((await tania(`GET ${path}/questions`)).session_id).not.toBe(started.session_id);
    await tania(`POST ${path}/submit`, {});
    expect(await tania(`GET ${path}/questions`), 'no third try').toMatchObject({ status: 403 });
  });

  it('begins only when it may; an exam that is over is practice', async () => {
    const { world } = backend;
    // Each call adds an exam of its own, so no attempt from an earlier case is resumed.
    const ask = async (own: Partial<Exam>, personId = 1) =>
      asker(personId)(`GET /exam-events/${addExam(world, own).id}/questions`);
    expect(await ask({ startsAt: world.now() + MINUTE })).toMatchObject({ status: 403 });
    expect(await ask({ isDraft: true })).toMatchObject({ status: 404 });
    // Persons 1 and 2 differ in their access to premium exams, which makes the same request fail
    // for one and pass for the other.
    expect(await ask({ isPremium: true })).toMatchObject({ status: 403 });
    expect(await ask({ isPremium: true }, 2)).toMatchObject({ status: 200 });
    // The exam's end cuts the ten minutes down to one. Exactly 60 is expected although a few
    // milliseconds have passed, because the reply rounds up.
    expect(await ask({ endsAt: world.now() + MINUTE })).toMatchObject({ seconds_left: 60 });
    // Once the exam has ended, its end no longer cuts the time: practice gets the full 600
    // seconds.
    expect(await ask({ endsAt: world.now() })).toMatchObject({
      is_practice: true,
      seconds_left: 600,
    });
    expect((await asker()('GET /exam-events/1/questions')).status).toBe(401);
    expect(await asker()('GET /exam-events/1/rules')).toMatchObject({ written_only: false });
  });

  it('costs nobody a try while the paper is empty', async () => {
    const { world } = backend;
    // An empty list of parts makes an exam without questions.
    const exam = addExam(world, { accessMode: 'PUBLIC', parts: [], durationMins: 10 });
    const before = world.attempts.length;
    const take = () => asker(1)(`GET /exam-events/${exam.id}/questions`);
    const guest = { name: 'মিতু', mobile: '01700000001' };
    // Not 409: that one leads to the written exam.
    expect(await take()).toMatchObject({ status: 403 });
    expect(await asker()(`POST /share/exam/${exam.id}/guest-start`, guest)).toMatchObject({
      status: 403,
    });
    // Counts all attempts, so it covers both the student's and the guest's refusal.
    expect(world.attempts).toHaveLength(before);
    // A single question is enough to open the paper, and the student's earlier refusal used up
    // nothing.
    attach(world, exam, world.questions[0]!);
    expect((await take()).questions).toHaveLength(1);
  });

  it('warns, hands in, cancels and blocks', async () => {
    const { world } = backend;
    // Low limits make the second event of a kind the decisive one: two exits force a hand-in, two
    // offences block the account.
    world.integrityLimits = { tabLimit: 2, blockAfter: 2 };
    const tania = asker(1);
    // Opens a new exam at each call, since a cancelled paper can't be fetched again. The
    // violations are reported against that exam.
    const begin = async () => {
      const path = `/exam-events/${addExam(world).id}`;
      const { session_id, status } = await tania(`GET ${path}/questions`);
      const report = (kind: string) => tania(`POST ${path}/violation`, { kind });
      return { path, session_id, status, report };
    };
    const first = await begin();
    expect(await first.report('APP_BACKGROUND')).toMatchObject({ force_submit: false });
    expect(await first.report('APP_BACKGROUND')).toMatchObject({ force_submit: true });
    // The paper has already been due for hand-in, yet a screenshot still cancels it. As the first
    // offence it leaves the account open.
    expect(await first.report('SCREENSHOT')).toMatchObject({
      exam_cancelled: true,
      account_blocked: false,
    });
    // Autosave accepts a cancelled paper although it is closed, so that its last answers count if
    // the cancellation is lifted.
    expect(await tania(`POST ${first.path}/autosave`, { answers: [] })).toMatchObject({
      saved: true,
    });
    expect(await tania(`GET ${first.path}/questions`)).toMatchObject({ status: 403 });
    expect(await first.report('SCREENSHOT'), 'nothing left to cancel').toMatchObject({
      silent: true,
    });
    const second = await begin();
    // The offence count runs across exams: this is the second one, which reaches blockAfter.
    expect(await second.report('SCREEN_RECORD')).toMatchObject({ account_blocked: true });
    // 401 rather than 403 shows that the session was ended, not merely that the questions route
    // refused a blocked person.
    expect((await begin()).status, 'the session went with it').toBe(401);
    const signIn = { identifier: DEMO_MOBILES.student, password: DEMO_PASSWORD };
    expect(await asker()('POST /auth/login', signIn)).toMatchObject({ status: 403 });

    // Exits from the exam carry no offence number and fall out, leaving the screenshot of the
    // first exam and the recording of the second, in that order.
    const [cancelled, blocked] = world.integrityEvents
      .slice(-3)
      .filter(({ offenceNo }) => offenceNo);
    // Waiving gives back the second paper but leaves the block in force; those are separate
    // decisions.
    review(world, blocked!, 'WAIVED');
    expect(await asker()('POST /auth/login', signIn), 'a block stays').toMatchObject({
      status: 403,
    });
    const papers = () => world.attempts.slice(-2).map(({ cancelledFor }) => cancelledFor !== null);
    expect(papers()).toEqual([true, false]);
    // Unblocking also lifts the one cancellation that still stood, on the first paper.
    expect(unblock(world, world.people[0]!)).toBe(1);
    expect(papers()).toEqual([false, false]);
    // Upholding the offence afterwards cancels that paper again without bringing the block back,
    // as the sign-in below shows.
    review(world, cancelled!, 'UPHELD');
    expect(papers()).toEqual([true, false]);
    expect(await asker()('POST /auth/login', signIn)).toMatchObject({ status: 200 });
  });

  it('knows a guest by the number, and lets nobody else hand in', async () => {
    const { world } = backend;
    const exam = addExam(world, { accessMode: 'PUBLIC' });
    const ask = asker();
    const start = (mobile: string, id = exam.id) =>
      ask(`POST /share/exam/${id}/guest-start`, { name: 'মিতু', mobile });
    const started = await start('01700000001');
    // A different spelling of the same number must lead to the same guest and the same open
    // session.
    expect(await start('+88 01700-000001')).toMatchObject({
      session_id: started.session_id,
      guest_token: started.guest_token,
    });
    expect((await start('01700000002')).session_id).not.toBe(started.session_id);
    expect((await start('123456')).status).toBe(422);
    // This exam is added without public access, so a valid number doesn't help.
    expect((await start('01700000001', addExam(world).id)).status).toBe(403);

    const submit = (guest_token: string) =>
      ask(`POST /share/exam/${exam.id}/guest-submit`, { guest_token, answers: answers(exam, 1) });
    expect((await submit('another')).status).toBe(403);
    expect(await submit(started.guest_token)).toMatchObject({ session_id: started.session_id });
    // The number counts as the guest's identity after hand-in too, so it can't start the same exam
    // afresh.
    expect((await start('01700000001')).status).toBe(403);
  });
});

it('marks stay as they were given until the papers are marked again', async () => {
  const { world } = backend;
  // Clears the attempts that the backend starts with, so that the regrade counts below speak of
  // these three papers alone.
  world.attempts.length = 0;
  const exam = addExam(world);
  const right = answers(exam, 4);
  const { question_id: id } = right[0]!;
  // Every paper has the other three questions right; they differ just in the option chosen for the
  // first one.
  const sit = (personId: number, first: number) => {
    const taker = { personId, guestId: null };
    startAttempt(world, exam, taker);
    const { options } = world.questions.find((question) => question.id === id)!;
    const chosen = { question_id: id, chosen_option_id: options[first]!.id };
    return handIn(world, exam, taker, { answers: [chosen, ...right.slice(1)] });
  };
  const question = world.questions.find((question) => question.id === id)!;
  const was = question.options.findIndex(({ isCorrect }) => isCorrect);
  // Four options are assumed, and the remainder wraps round: if the correct one is index 3, next
  // is 0 and the third paper picks 1.
  const next = (was + 1) % 4;
  const papers = [sit(1, was), sit(2, next), sit(5, (was + 2) % 4)];
  // Four right give 4; three right and one wrong give 3 - 0.25 = 2.75.
  const scores = () => papers.map((paper) => sumUp(exam, markPaper(world, exam, paper)).score);
  const admin = asker(4);
  const save = (correct: number) =>
    admin(`PUT /admin/questions/${id}`, {
      stem: question.stem,
      options: question.options.map(({ text }) => text),
      correct,
    });
  await save(next);
  // Saving a new correct option leaves the scores alone, because a paper is marked by what was
  // stored for it until a regrade.
  expect(scores()).toEqual([4, 2.75, 2.75]);
  // With false, regrade just reports. The first paper would lose and the second gain, while the
  // third is wrong under either key, hence 2.
  expect(regrade(world, question, false)).toMatchObject({ changed: 2 });
  await save(was);
  // Going back to the old key leaves nothing to change, which also proves that the report above
  // altered no paper.
  expect(regrade(world, question, false)).toMatchObject({ changed: 0 });
  await save(next);
  // With true the change is applied: the papers of persons 1 and 2 swap scores.
  expect(regrade(world, question, true).events).toContainEqual({
    title: exam.title,
    changed: 2,
    gained: 1,
    lost: 1,
  });
  expect(scores()).toEqual([2.75, 4, 2.75]);
  expect(regrade(world, question, false)).toMatchObject({ changed: 0 });
});

describe('afterwards', () => {
  /** Sits the exam with so many right and wrong answers. */
  async function sit(personId: number, exam: Exam, right: number, wrong = 0, spent = 60) {
    const ask = asker(personId);
    await ask(`GET /exam-events/${exam.id}/questions`);
    // Relies on the attempt just opened being the last in the list. Moving its start back makes
    // the sitting seem to have taken that many seconds, which decides ties in the ranking.
    backend.world.attempts.at(-1)!.startedAt -= spent * 1000;
    await ask(`POST /exam-events/${exam.id}/submit`, { answers: answers(exam, right, wrong) });
    return ask;
  }

  it('counts no answer that came after a look at the solutions', async () => {
    const { world } = backend;
    const exam = addExam(world, { solutionsPublic: true });
    const ask = asker(1);
    const path = `/exam-events/${exam.id}`;
    await ask(`GET ${path}/questions`);
    await ask(`POST ${path}/autosave`, { answers: answers(exam, 2), marked: [] });
    // The look falls between the draft and the hand-in. Ten right answers are sent, but the two
    // saved before it are what counts.
    await ask(`GET ${path}/solutions`);
    await ask(`POST ${path}/submit`, { answers: answers(exam, 10) });
    expect(await ask(`GET ${path}/analysis`)).toMatchObject({ attempt: { correct: 2 } });
    const late = asker(2);
    // Someone who looks before starting can't begin the exam at all.
    await late(`GET ${path}/solutions`);
    expect(await late(`GET ${path}/questions`)).toMatchObject({ status: 403 });
  });

  it('scores and ranks by what was answered; practice ranks nowhere', async () => {
    const { world } = backend;
    const exam = addExam(world, { solutionsPublic: true, cutMark: 5, maxAttempts: 2 });
    const path = `/exam-events/${exam.id}`;
    // Six right and four wrong give 6 - 4 × 0.25 = 5, exactly the cut mark, which is still a pass.
    const tania = await sit(1, exam, 6, 4);
    // The same score as the paper above but ten seconds quicker, to test the tie.
    await sit(2, exam, 6, 4, 50);
    await sit(5, exam, 9);
    // Person 4 is an administrator: the full score appears neither in top_score nor among the
    // three participants.
    await sit(4, exam, 10);
    const result = () => tania(`GET ${path}/analysis`);
    expect(await result()).toMatchObject({
      event: { can_retake: true, attempts_left: 1, is_archived: false },
      attempt: { score: 5, total_marks: 10, correct: 6, wrong: 4, blank: 0 },
      stats: { i_passed: true, participants: 3, top_score: 9, my_rank: 3, is_final: false },
      topics: expect.arrayContaining([expect.objectContaining({ subject: 'গণিত' })]),
    });
    // Rows are picked out of the reply's values by their student_id. Object() makes that lookup
    // possible on null and plain values as well, which then drop out in the filter.
    const ranking = async (personId: number) =>
      Object.values(await asker(personId)(`GET ${path}/leaderboard`))
        .map((row) => Object(row).student_id)
        .filter(Boolean);
    expect(await ranking(1), 'of equal ones the quicker first').toEqual(['5', '2', '1']);
    expect(await ranking(4), 'with administrators').toEqual(['4', '5', '2', '1']);

    // The result page shows this newer paper with its 3 marks, below the cut mark, while the rank
    // still comes from the earlier 5.
    await sit(1, exam, 3);
    expect(await result(), 'the better paper ranks').toMatchObject({
      attempt: { score: 3 },
      stats: { i_passed: false, my_rank: 3, participants: 3 },
    });
    // Ending the exam turns the next sitting into practice: its 10 shows as the person's own
    // result but moves neither rank nor top score.
    exam.endsAt = world.now();
    await sit(1, exam, 10);
    expect(await result()).toMatchObject({
      event: { can_retake: true, is_archived: true },
      attempt: { score: 10 },
      stats: { my_rank: 3, top_score: 9 },
    });
  });

  it('keeps answers until nobody sits any more, and results until they are due', async () => {
    const { world } = backend;
    // Results are due in 30 minutes while the exam runs on, so the two conditions can be met one
    // after the other.
    const exam = addExam(world, { resultAt: world.now() + 30 * MINUTE });
    const path = `/exam-events/${exam.id}`;
    expect((await asker(1)(`GET ${path}/analysis`)).status).toBe(404);
    const tania = await sit(1, exam, 6, 4);
    const statuses = async () => {
      const views = ['analysis', 'answers', 'leaderboard', 'solutions'];
      const replies = await Promise.all(views.map((view) => tania(`GET ${path}/${view}`)));
      return replies.map(({ status }) => status);
    };
    expect(await statuses()).toEqual([403, 403, 403, 403]);
    world.now = () => Date.now() + 40 * MINUTE;
    // At 40 minutes the result time has passed, which opens the analysis alone; the other views
    // reveal answers or ranks and wait for the exam to end.
    expect(await statuses()).toEqual([200, 403, 403, 403]);
    exam.endsAt = world.now();
    expect(await statuses()).toEqual([200, 200, 200, 200]);
    // The replacement turns /exam-events/5 into /exam/5, giving /share/exam/5/solutions. Visitors
    // stay out even after the end, as the exam doesn't have public solutions.
    expect((await asker()(`GET /share${path.replace('-events', '')}/solutions`)).status).toBe(403);
  });

  it('finds a guest by the number', async () => {
    const { world } = backend;
    const exam = addExam(world, { accessMode: 'PUBLIC' });
    const ask = asker();
    const mobile = '01700000001';
    const result = () => ask(`POST /share/exam/${exam.id}/result`, { mobile });
    const { guest_token } = await ask(`POST /share/exam/${exam.id}/guest-start`, {
      name: 'মিতু',
      mobile,
    });
    // A started attempt is not yet a result; the number is found once the paper is handed in.
    expect(await result()).toMatchObject({ found: false });
    const sent = { guest_token, answers: answers(exam, 2, 1) };
    await ask(`POST /share/exam/${exam.id}/guest-submit`, sent);
    // Two right and one wrong give 2 - 0.25 = 1.75. The score shows at once, but the solutions are
    // pending while the exam runs.
    expect(await result()).toMatchObject({ found: true, name: 'মিতু', score: 1.75, pending: true });
    exam.endsAt = world.now();
    // All ten questions are listed, not just the three answered.
    expect(await result()).toHaveProperty('items.length', 10);
  });

  it('shows public solutions to nobody before it begins, and says that an answer is final', async () => {
    const { world } = backend;
    const exam = addExam(world, { solutionsPublic: true, startsAt: world.now() + MINUTE });
    const visitor = asker();
    const solutions = () => visitor(`GET /share/exam/${exam.id}/solutions`);
    // Public solutions still wait for the start, whereas the rules below can be read before it.
    expect((await solutions()).status).toBe(403);
    expect(await visitor(`GET /exam-events/${exam.id}/rules`)).toMatchObject({
      warning: expect.stringContaining('চূড়ান্ত'),
    });
    exam.startsAt = world.now();
    expect((await solutions()).status).toBe(200);
  });

  it('hears who took part: stars, comments that wait for approval, votes, bookmarks', async () => {
    const { world } = backend;
    // Public solutions open the answers while the exam runs, and comments can't be posted before
    // that moment.
    const exam = addExam(world, { solutionsPublic: true });
    const path = `/exam-events/${exam.id}`;
    const tania = await sit(1, exam, 5);
    const rakib = asker(2);
    expect((await rakib(`POST ${path}/rating`, { stars: 5 })).status).toBe(403);
    await tania(`POST ${path}/rating`, { stars: 2 });
    // The second rating replaces the first, so the count stays 1 and the average is 4.
    expect(await tania(`POST ${path}/rating`, { stars: 4 })).toMatchObject({
      average: 4,
      count: 1,
    });

    expect((await rakib(`POST ${path}/comments`, { body: 'ভালো' })).status).toBe(403);
    await tania(`POST ${path}/comments`, { body: 'ভালো' });
    const seen = async (ask: typeof tania) => Object(await ask(`GET ${path}/comments`)).data.length;
    // While pending, the comment is seen by its author and by nobody else.
    expect([await seen(tania), await seen(rakib)]).toEqual([1, 0]);
    const comment = world.examComments.at(-1)!;
    comment.status = 'APPROVED';
    expect(await seen(rakib)).toBe(1);
    // To anyone but its author the comment counts as not found, even when it is approved and
    // visible.
    expect((await rakib(`DELETE ${path}/comments/${comment.id}`)).status).toBe(404);
    await tania(`DELETE ${path}/comments/${comment.id}`);
    expect(await seen(tania)).toBe(0);

    await rakib('POST /questions/1/rate', { vote: 1 });
    expect(await tania('POST /questions/1/rate', { vote: -1 })).toMatchObject({ up: 1, down: 1 });
    // A vote of 0 withdraws the person's earlier one and leaves the other person's standing.
    expect(await tania('POST /questions/1/rate', { vote: 0 })).toMatchObject({ up: 1, down: 0 });
    expect(await tania('POST /bookmarks/1/toggle')).toMatchObject({ bookmarked: true });
    expect(await tania('POST /bookmarks/1/toggle')).toMatchObject({ bookmarked: false });
  });
});

it('draws a paper without repeats, and a long one full of formulas', async () => {
  for (const { questionIds } of backend.world.exams) {
    // A set drops duplicates, so equal sizes mean that no question stands twice on a paper.
    expect(new Set(questionIds).size).toBe(questionIds.length);
  }
  const exam = addFormulaExam(backend.world, 200);
  const { questions } = await asker(1)(`GET /exam-events/${exam.id}/questions`);
  expect(questions).toHaveLength(200);
  // 200 questions with four options each make 800 ids; a smaller set would mean that two options
  // share an id and an answer could point to either.
  expect(new Set(questions.flatMap(({ options }) => options.map(({ id }) => id))).size).toBe(800);
});

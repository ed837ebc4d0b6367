/*
 * Tests what administrators set about an exam, through requests to a running backend. A test makes
 * an exam by the console's route, changes it there, and then looks at the record in the world or
 * at what a student is told. Person 4 acts as the administrator, 1 and 2 as students. Each test
 * starts a backend of its own, so exams, attempts and a replaced clock do not reach the next one.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { DEMO_COURSES } from '../courses/demo_courses';
import { MINUTE } from '../labels';
import { asker as askerOf } from '../testing';
import { type Exam, examById } from './exams';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

/**
 * Fields of many routes in one type: a field may be absent from a given reply although the type
 * promises it.
 */
interface Reply {
  id: number;
  message: string;
  errors: Record<string, string[]>;
  event: Record<string, unknown>;
  items: { id: number; index: number }[];
}

/**
 * Without a person the request comes from somebody who is not signed in.
 */
const asker = (personId?: number) => askerOf<Reply>(backend, personId);
/**
 * Holds no times, so an exam made from it alone opens at once.
 */
const FORM = { title: 'কালকের পরীক্ষা', track_id: 3, draft: false, duration_mins: 25 };

/** Makes an exam as the console's forms do, and gives its record in the world. */
async function create(own: object): Promise<Exam> {
  // The rest of the reply is kept to be shown as the message when a refusal leaves no id.
  const { id, ...reply } = await asker(4)('POST /admin/exams/create', { ...FORM, ...own });
  expect(id, JSON.stringify(reply)).toBeTypeOf('number');
  return examById(backend.world, id);
}

/** Local, as the forms have it. */
const at = (day: number, hour = 0, minute = 0) => new Date(2027, 4, day, hour, minute).getTime();

// Months count from zero in at, so at(5, 9, 30) is 9:30 on 5 May 2027.
describe('the times of an exam', () => {
  // Each row has the times as the form sends them, then the expected start and end. Without an end
  // the exam closes at the midnight after its start. An end time of 00:00 belongs to the close of
  // the picked day: 5 May at 00:00 gives at(6).
  it.each([
    ['opens now, until midnight', {}, at(5, 9, 30), at(6)],
    ['opens on its day', { exam_date: '2027-05-07', start_time: '08:00' }, at(7, 8), at(8)],
    [
      'has an end without a day',
      { end_date: '2027-05-06', end_time: '17:05' },
      at(5, 9, 30),
      at(6, 17, 5),
    ],
    [
      'ends at the midnight after the picked day',
      { end_date: '2027-05-05', end_time: '00:00' },
      at(5, 9, 30),
      at(6),
    ],
  ])('%s', async (_, times, startsAt, endsAt) => {
    // Set before the exam is made, because a start that is left out is taken from this clock.
    backend.world.now = () => at(5, 9, 30);
    expect(await create(times)).toMatchObject({ startsAt, endsAt });
  });

  it('come back as they went, and go out again without moving anything', async () => {
    backend.world.now = () => at(5, 9, 30);
    // This end is the midnight after 6 May. The form is told 23:59 of the same day instead, and so
    // shows the date that was picked.
    const exam = await create({ end_date: '2027-05-06', end_time: '00:00' });
    const read = async () => (await asker(4)(`GET /admin/exams/${exam.id}/preview`)).event;
    const told = await read();
    expect(told).toMatchObject({
      exam_date: '2027-05-05',
      end_date: '2027-05-06',
      end_time: '23:59',
    });
    const { exam_date, start_time, end_date, end_time } = told;
    const times = { exam_date, start_time, end_date, end_time };
    // Saving the form untouched must leave the exam as it was, although the end goes out as 23:59
    // and not as the 00:00 that was typed.
    await asker(4)(`PUT /admin/exams/${exam.id}`, times);
    expect(await read()).toEqual(told);
    // A cleared end goes out alone.
    await asker(4)(`PUT /admin/exams/${exam.id}`, { end_date: null, end_time: null });
    // The start stays, and the end falls back to the midnight after it.
    expect(exam).toMatchObject({ startsAt: at(5, 9, 30), endsAt: at(6) });
    // A save that names no times leaves them alone.
    await asker(4)(`PUT /admin/exams/${exam.id}`, { title: 'অন্য নাম' });
    expect(exam).toMatchObject({ title: 'অন্য নাম', endsAt: at(6) });
  });

  it('are those of a live quiz while its window is open', async () => {
    // The world's clock has not been replaced yet, so the start is reckoned from the real time.
    const start = Date.now() + 60 * MINUTE;
    const exam = await create({
      is_live: true,
      scheduled_at: new Date(start).toISOString(),
      live_window_mins: 40,
      composition: [{ type: 'subject', id: 1, count: 3 }],
    });
    const take = () => asker(1)(`GET /exam-events/${exam.id}/questions`);
    // Refused, as the window opens only in an hour.
    expect(await take()).toMatchObject({ status: 403 });
    // One minute of the window of 40 is left. It limits the attempt to 60 seconds, although the
    // exam itself allows 25 minutes.
    backend.world.now = () => start + 39 * MINUTE;
    expect(await take()).toMatchObject({ status: 200, seconds_left: 60, is_practice: false });
    backend.world.now = () => start + 41 * MINUTE;
    // A second student is needed here: the first has an open attempt, which would be given back in
    // place of a new one for practice.
    expect(await asker(2)(`GET /exam-events/${exam.id}/questions`)).toMatchObject({
      is_practice: true,
    });
  });

  it('of a draft are set when it is published, once', async () => {
    const draft = await create({ draft: true });
    const admin = asker(4);
    const path = `/admin/exams/${draft.id}`;
    expect((await admin(`GET ${path}/preview`)).event).toMatchObject({
      status: 'DRAFT',
      exam_date: null,
    });
    // To a student a draft does not exist.
    expect(await asker(1)(`GET /exam-events/${draft.id}`)).toMatchObject({ status: 404 });
    backend.world.now = () => at(5, 9, 30);
    await admin(`POST ${path}/publish`, {});
    // The times are reckoned from the moment of publishing, not from the making of the draft.
    expect(draft).toMatchObject({ isDraft: false, startsAt: at(5, 9, 30), endsAt: at(6) });
    backend.world.now = () => at(5, 9, 45);
    // Publishing again without times is accepted and changes nothing; with another start it is
    // refused, and the first start stays.
    expect(await admin(`POST ${path}/publish`, {})).toMatchObject({ status: 'OPEN' });
    const tomorrow = { exam_date: '2027-05-06', start_time: '08:00' };
    expect(await admin(`POST ${path}/publish`, tomorrow)).toMatchObject({ status: 409 });
    expect(draft.startsAt).toBe(at(5, 9, 30));
  });
});

// Each row has the faulty fields, laid over a form that is otherwise good, and the field under
// which the error must appear. The last row asks for 120 questions of one subject in two rows, so
// the counts have to be added up before they are compared with what there is.
it.each([
  [
    'an end before the start',
    { exam_date: '2027-05-07', start_time: '10:00', end_date: '2027-05-07', end_time: '09:00' },
    'end_date',
  ],
  ['no name', { title: ' ' }, 'title'],
  ['no time', { duration_mins: 0 }, 'duration_mins'],
  ['more questions than there are', { composition: [{ id: 1, count: 2000 }] }, 'composition'],
  [
    'more in two rows',
    {
      composition: [
        { id: 1, count: 60 },
        { id: 1, count: 60 },
      ],
    },
    'composition',
  ],
])('an exam with %s is refused in words, and not made', async (_, wrong, field) => {
  const { exams } = backend.world;
  const before = exams.length;
  const { status, errors } = await asker(4)('POST /admin/exams/create', { ...FORM, ...wrong });
  expect(status).toBe(422);
  // Looks for a letter of the Bengali script, so that a bare code or an English message would
  // fail.
  expect(errors[field]?.[0]).toMatch(/[ঀ-৿]/);
  expect(exams).toHaveLength(before);
});

it('a paper has its parts in order and no question twice', async () => {
  // Subject 2 comes in twice, before and after subject 1, which is where a question could be drawn
  // a second time.
  const exam = await create({
    sectional: true,
    composition: [
      { id: 2, count: 4, duration: 6 },
      { id: 1, count: 5, duration: 7 },
      { id: 2, count: 4, duration: 8 },
    ],
  });
  // The minutes of the parts add up: 6 + 7 + 8 = 21. Likewise 4 + 5 + 4 = 13 different questions.
  expect(exam).toMatchObject({ durationMins: 21, isSectional: true });
  expect(new Set(exam.questionIds).size).toBe(13);
  const admin = asker(4);
  const { items } = await admin(`GET /admin/exams/${exam.id}/preview`);
  expect(items.map(({ id }) => id)).toEqual(exam.questionIds);
  // Counted from zero, item 4 is the first question of the second part, so that part alone
  // shrinks, from 5 to 4.
  await admin(`DELETE /admin/exams/${exam.id}/questions/${items[4]!.id}`);
  expect(exam.parts.map(({ count }) => count)).toEqual([4, 4, 4]);
});

it('other minutes are spread over the sections of an exam', async () => {
  const exam = await create({
    sectional: true,
    composition: [
      { id: 1, count: 4, duration: 7 },
      { id: 2, count: 4, duration: 13 },
      { id: 3, count: 4, duration: 20 },
    ],
  });
  // Gives the minutes of the whole and then of each section; the first must equal the sum of the
  // others.
  const save = async (duration_mins: number) => {
    await asker(4)(`PUT /admin/exams/${exam.id}`, { duration_mins });
    return [exam.durationMins, ...exam.parts.map(({ durationMins }) => durationMins)];
  };
  expect(await save(40), 'the same').toEqual([40, 7, 13, 20]);
  // Half as much again would be 10.5, 19.5 and 30. The halves are rounded so that the sum is still
  // 60.
  expect(await save(60)).toEqual([60, 11, 19, 30]);
  // An exact share would give the first section less than a minute: 11 of 60 parts of 4 minutes is
  // about 0.7.
  expect(await save(4), 'each has a minute at least').toEqual([4, 1, 1, 2]);
  // Two minutes cannot give three sections one each, so the values of the save before are still
  // there.
  expect(await save(2), 'refused').toEqual([4, 1, 1, 2]);
  await save(31);
  // The student's paper must follow the new total too: 31 minutes are 1860 seconds.
  const paper = await asker(1)(`GET /exam-events/${exam.id}/questions`);
  expect(paper).toMatchObject({ duration_mins: 31, seconds_left: 31 * 60 });
});

it('everybody hears of a live quiz as soon as it is scheduled', async () => {
  const composition = [{ id: 1, count: 3 }];
  backend.world.now = () => at(5, 9, 30);
  // 14:30 UTC is 20:30 in Bangladesh, the evening time that the message below names.
  const live = { is_live: true, scheduled_at: '2027-05-07T14:30:00Z', live_window_mins: 40 };
  const told = async () => {
    const { items } = await asker(1)('GET /notifications');
    return items as unknown as { type: string; title: string; body: string }[];
  };
  const before = (await told()).length;
  // Neither an ordinary exam nor the draft of a live quiz may send news, so the count stays the
  // same after both.
  await create({ composition });
  await create({ ...live, composition, draft: true });
  expect(await told()).toHaveLength(before);
  await create({ ...live, composition });
  const news = await told();
  // Exactly one more, and it stands first in the list.
  expect(news).toHaveLength(before + 1);
  expect(news[0]).toMatchObject({
    type: 'LIVE_QUIZ',
    title: `লাইভ কুইজ: ${FORM.title}`,
    body: 'শুরু ৭ মে, রাত ৮:৩০। ৪০ মিনিট খোলা থাকবে।',
  });
});

it('administrators read a paper with its answers at any time', async () => {
  const PAPER = { composition: [{ id: 1, count: 4 }] };
  // One exam that is running and one draft: the administrator reads both, while the student gets
  // the answers of neither.
  for (const exam of [await create(PAPER), await create({ ...PAPER, draft: true })]) {
    const path = `GET /exam-events/${exam.id}/solutions`;
    expect((await asker(4)(path)).items).toHaveLength(4);
    expect((await asker(1)(path)).items).toBeUndefined();
  }
});

describe('what is set holds for students:', () => {
  const PAPER = { composition: [{ id: 1, count: 4 }] };
  const take = (exam: Exam, personId: number) =>
    asker(personId)(`GET /exam-events/${exam.id}/questions`);
  const guestStart = (exam: Exam, mobile: string) =>
    asker()(`POST /share/exam/${exam.id}/guest-start`, { name: 'অতিথি', mobile });

  // Goes through three settings on one exam: as it was made, for a list of numbers, and open to
  // everybody.
  it('who may enter', async () => {
    const exam = await create(PAPER);
    const allow = (access_mode: string, more = {}) =>
      asker(4)(`POST /admin/exams/${exam.id}/access`, { access_mode, ...more });
    // An exam made without any access setting takes no guests.
    expect(await guestStart(exam, '01711111111')).toMatchObject({ status: 403 });
    // One number in Bengali digits and one with spaces around it; both must be kept in the plain
    // form below.
    const preset_mobiles = ['০১৭১১১১১১১১', ' 01000000001 '];
    const list = ['01711111111', '01000000001'];
    expect(await allow('PRESET', { preset_mobiles })).toMatchObject({ preset_mobiles: list });
    expect(await guestStart(exam, '01711111111')).toMatchObject({ status: 200 });
    expect(await guestStart(exam, '01722222222')).toMatchObject({ status: 403 });
    // The list holds for people with an account as well: the first student gets in and the second
    // does not.
    expect(await take(exam, 1)).toMatchObject({ status: 200 });
    expect(await take(exam, 2)).toMatchObject({ status: 403 });
    // Opening the exam to everybody does not clear the numbers, so they are there if the list is
    // wanted again.
    expect(await allow('PUBLIC'), 'the list is kept').toMatchObject({ preset_mobiles: list });
    expect(await guestStart(exam, '01722222222')).toMatchObject({ status: 200 });
  });

  it('how often they may take it', async () => {
    const exam = await create({ ...PAPER, max_attempts: 2 });
    // Hands in after a refused start as well. That is harmless to the count, as handing in without
    // an open attempt only finds the last one.
    const sit = async () => {
      const { status } = await take(exam, 1);
      await asker(1)(`POST /exam-events/${exam.id}/submit`, {});
      return status;
    };
    expect([await sit(), await sit(), await sit()]).toEqual([200, 200, 403]);
    // Without retakes there is one try, whatever max_attempts says, and two are used up already.
    await asker(4)(`PUT /admin/exams/${exam.id}`, { max_attempts: 5, allow_retake: false });
    expect(await sit()).toBe(403);
    // Now the five tries count: two are used, so another may begin.
    await asker(4)(`PUT /admin/exams/${exam.id}`, { allow_retake: true });
    expect(await sit()).toBe(200);
  });

  it('bots, who are never first', async () => {
    const exam = await create({ ...PAPER, bot_count: 20 });
    const ranking = async () => {
      // The exam must be over for this list, so the clock moves here, after the student has sat
      // the paper in time. An attempt begun later would be practice and rank nowhere.
      backend.world.now = () => exam.endsAt + MINUTE;
      const rows = await asker(1)(`GET /exam-events/${exam.id}/leaderboard`);
      // The reply is read as an object that holds other values beside the rows; only rows have a
      // name.
      return Object.values(rows as unknown as Record<string, { name?: string }>).filter(
        (row) => row.name,
      );
    };
    await take(exam, 1);
    await asker(1)(`POST /exam-events/${exam.id}/submit`, {});
    const rows = await ranking();
    // Twenty bots and the one student.
    expect(rows).toHaveLength(21);
    // The paper was handed in empty. If it scores 0, the bots are held to -0.25 at most and still
    // come after it.
    expect(rows[0]).toMatchObject({ name: 'তানিয়া রহমান', student_id: '1' });
  });

  it('the parts of the syllabus, of its own course only', async () => {
    const { syllabusParts } = backend.world;
    const own = syllabusParts.find(({ courseId }) => courseId === DEMO_COURSES.primary)!;
    const other = syllabusParts.find(({ courseId }) => courseId === DEMO_COURSES.bcs)!;
    // Sends a part of another course along with the right one; only the right one may be kept.
    const exam = await create({
      ...PAPER,
      course_id: DEMO_COURSES.primary,
      syllabus_part_ids: [other.id, own.id],
    });
    const told = async () => await asker(1)(`GET /exam-events/${exam.id}`);
    expect(await told()).toMatchObject({ syllabus_parts: [{ title: own.title }] });
    // Without a course no part can belong to the exam, so the list is emptied.
    await asker(4)(`PUT /admin/exams/${exam.id}`, { course_id: null });
    expect(exam.syllabusPartIds).toEqual([]);
  });

  it('the parts of the syllabus also where the exam moves to the package', async () => {
    const { bank, bankMcq } = DEMO_COURSES;
    const part = backend.world.syllabusParts.find(({ courseId }) => courseId === bankMcq)!;
    // The exam is asked for under one course and ends up under another, yet keeps the part of the
    // course that was named.
    const exam = await create({ ...PAPER, course_id: bankMcq, syllabus_part_ids: [part.id] });
    expect(exam).toMatchObject({ courseId: bank, syllabusPartIds: [part.id] });
    expect(await asker(1)(`GET /exam-events/${exam.id}`)).toMatchObject({
      syllabus_parts: [{ title: part.title }],
    });
    const { event } = await asker(4)(`GET /admin/exams/${exam.id}/preview`);
    expect(event.course_syllabus_parts).toContainEqual(expect.objectContaining({ id: part.id }));
    // Saves the exam as the form now has it, with the course it was moved to. The part must pass
    // the check here too, though it belongs to the other course.
    await asker(4)(`PUT /admin/exams/${exam.id}`, {
      course_id: bank,
      syllabus_part_ids: [part.id],
    });
    expect(exam.syllabusPartIds).toEqual([part.id]);
  });
});

it('an exam goes with the questions that are only its own, unless somebody has sat it', async () => {
  const { world } = backend;
  const exam = await create({ composition: [{ id: 1, count: 3 }] });
  const [first] = exam.questionIds;
  // Questions may be shared between exams. Taking this one out of the others makes sure that one
  // is only the exam's own.
  for (const other of world.exams) {
    if (other !== exam) other.questionIds = other.questionIds.filter((id) => id !== first);
  }
  const admin = asker(4);
  const path = `/admin/exams/${exam.id}`;
  // One of three: the other two are still asked elsewhere and have to stay.
  expect(await admin(`GET ${path}/delete-preview`)).toMatchObject({
    attempts: 0,
    questions_deletable: 1,
  });
  // Asking for the questions starts an attempt, and that alone is enough to keep the exam from
  // being deleted.
  await asker(1)(`GET /exam-events/${exam.id}/questions`);
  expect(await admin(`DELETE ${path}`)).toMatchObject({ status: 409 });
  // Removes the attempt just made, which is the last in the list, so that nobody has sat the exam
  // any more.
  world.attempts.pop();
  expect(await admin(`DELETE ${path}?with_questions=1`)).toMatchObject({ status: 200 });
  expect(world.exams).not.toContain(exam);
  expect(world.questions.some(({ id }) => id === first)).toBe(false);
});

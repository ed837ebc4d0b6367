/*
 * Plays 200 seeded rounds in which two teachers mark an exam while a student photographs a script
 * for it and makes payments, all over a bad line. In each of 40 steps one teacher acts, then the
 * student. Memory and the student's helpers keep what was done, and once the line is mended and
 * everybody has finished, the backend must agree with them on photos, payments, marks and ink. A
 * second test plays 100 rounds of one student with two phones.
 */
import { expect, test, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf, oneOf } from '../chance';
import { addChecking, type Checking } from '../checking/checkings';
import type { Exam } from '../exams/exams';
import { addScript, addWrittenExam } from '../written/add_written';
import { isDone, isOpen, pagesOf, type Script } from '../written/scripts';
import { Buyer } from './buyer';
import { type Line, newWindow, Phone, pass, tidy } from './phone';
import { type Ground, playOn, type StudentsPhone, type TeachersPhone } from './phones';
import { Photographer } from './photographer';
import { Desk, inkOn, Memory } from './teachers_desk';
import { playTwoPhones } from './two_phones';

interface Round {
  memory: Memory;
  luck: () => number;
  exam: Exam;
}

/** Those that teachers know of. */
const handedIn = (exam: Exam): Script[] =>
  world.scripts.filter((script) => script.examId === exam.id && !isOpen(script));

const MINUTE = 60_000;

/** One teacher goes on, in one of all the ways there are. */
async function act(phone: TeachersPhone, desk: Desk | null, round: Round): Promise<Desk | null> {
  const { memory, luck, exam } = round;
  if (!desk?.isOpen) {
    // Asked anew each time, as the student's script may be handed in during the round. The two
    // scripts from newExam give the pick something to choose from before that.
    const scripts = handedIn(exam);
    const one = scripts[Math.floor(luck() * scripts.length)]!;
    const submission = luck() < 0.4 ? one.id : null;
    return new Desk(phone, memory, { examId: exam.id, submission });
  }
  const { grading } = desk;
  if (!grading.state.now.held) {
    if (!grading.isSingle) void grading.nextScript();
    else if (!grading.state.now.busy) desk.end();
    return desk;
  }
  const restart = async () => {
    desk.lose();
    await phone.start();
  };
  // The chances add up to 100. Handing in and skipping are not waited for, so their answers may
  // come during later steps; the pause and the restart hold up the step.
  const way = oneOf<() => unknown>(luck, [
    [80, () => desk.scribble(luck)],
    [10, () => void desk.handIn(luck)],
    [2, () => void grading.skip()],
    [2, () => grading.leave()],
    [2, () => desk.end()],
    [2, () => pass(luck() * 45 * MINUTE)],
    [2, restart],
  ]);
  await way();
  return desk;
}

/**
 * Both are undefined until playOn calls back, so nothing may read them while the module is still
 * loading.
 */
let { world, start } = {} as Ground;
playOn((ground) => {
  ({ world, start } = ground);
});

/** An exam of a day, marked in one of the ways in which whole scripts are. Two have written it already. */
function newExam(luck: () => number): Exam {
  const by: Checking['by'] = luck() < 0.5 ? 'TOTAL' : 'SCRIPT';
  const questions = by === 'TOTAL' ? undefined : [{ prompt: 'নদী' }, { prompt: 'সেতু' }];
  const exam = addWrittenExam(world, { durationMins: 24 * 60 }, { questions, maxPages: 20 });
  addChecking(world, exam, { by });
  for (const student of [2, 3]) {
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: student });
  }
  return exam;
}

/** One student's phone, and what they do on it. */
interface Student {
  phone: StudentsPhone;
  script: Photographer;
  payments: Buyer;
}

async function newStudent(luck: () => number, line: Line, exam: Exam): Promise<Student> {
  const person = personByContact(world, DEMO_MOBILES.student)!;
  const phone = new Phone(world, person, line, start.student);
  await phone.start();
  return { phone, script: new Photographer(phone, exam, luck), payments: new Buyer(phone, luck) };
}

async function goOn({ phone, script, payments }: Student, luck: () => number): Promise<void> {
  // Out of 100 draws about 55 go to the photos, 5 to leaving them, 35 to a payment and 5 to a
  // restart. After a restart both helpers have to be set going again on the new client.
  const way = luck();
  if (way < 0.55) script.act();
  else if (way < 0.6) script.leave();
  else if (way < 0.95) void payments.press();
  else {
    await phone.start();
    script.startAnew();
    payments.goOn();
  }
}

/** Ink that a teacher may not draw any more: the device has it, and its teacher has read why. */
function isRefused(by: number, script: Script): boolean {
  const hasMarked = world.pieces.some(
    ({ scriptId, checkerId }) => scriptId === script.id && checkerId === by,
  );
  return isDone(script) && !hasMarked;
}

/** Goes on until the script is handed in, and no payment is left of which nobody has heard. */
function isFinished({ script, payments }: Student): boolean {
  // Asking is also doing: each call presses again for a payment in doubt and pushes the script on.
  // The loop that waits for the student relies on this, as nothing else acts for them then.
  if (payments.isUnsure) void payments.press();
  return script.finish() && !payments.isUnsure;
}

async function playRound(seed: number): Promise<void> {
  vi.clearAllTimers();
  newWindow();
  const luck = luckOf(seed);
  const line = { luck, lost: 0.1, cut: 0.25, hung: 0.03 };
  const phones = (['teacher', 'second teacher'] as const).map(
    (who) => new Phone(world, personByContact(world, DEMO_MOBILES[who])!, line, start.teacher),
  );
  for (const phone of phones) await phone.start();
  const exam = newExam(luck);
  const memory = new Memory();
  const student = await newStudent(luck, line, exam);

  const desks: (Desk | null)[] = [null, null];
  for (let step = 0; step < 40; step++) {
    const who = luck() < 0.5 ? 0 : 1;
    desks[who] = await act(phones[who]!, desks[who]!, { memory, luck, exam });
    await goOn(student, luck);
    await pass(luck() * 2500);
  }
  Object.assign(line, { lost: 0, cut: 0, hung: 0 });
  for (const desk of desks) desk?.end();
  for (let presses = 0; !isFinished(student); presses++) {
    expect(presses, `seed ${seed}: presses of a patient student`).toBeLessThan(50);
    await pass(2000);
  }
  // A script whose teacher never got it, as the answer was lost, is free again then.
  await pass(31 * MINUTE);
  // Who was refused, as another had the script just then, opens it once more.
  const scripts = handedIn(exam);
  for (const phone of phones) {
    for (const { id } of scripts) {
      const desk = new Desk(phone, memory, { examId: exam.id, submission: id });
      await pass(10_000);
      desk.end();
      await pass(10_000);
    }
  }

  const about = `seed ${seed}, ${world.checkings.at(-1)!.by}`;
  const { taken, there } = student.script.compare();
  expect(there, `${about}: photos`).toEqual(taken);
  for (const { ware, sent, told } of student.payments.purchases) {
    const there = ware.there(world, student.phone.person);
    // The set holds what is there plus what the student was told of, each once. If told b while
    // only a is there, b is missing; if b is there twice, the set has it once. Either way the
    // lists differ and the round fails. The check after it makes sure that nothing is there that
    // was never sent.
    const once = new Set(told === null ? there : [told, ...there]);
    expect(there.sort(), `${about}: payments`).toEqual([...once].sort());
    expect(
      sent.map(({ name }) => name),
      about,
    ).toEqual(expect.arrayContaining(there));
  }
  for (const script of scripts) {
    expect(memory.marksOf(script.id), `${about}: marks of ${script.id}`).toContain(
      script.awardedMarks,
    );
    for (const page of pagesOf(world, script)) {
      const there = inkOn(page);
      // Replaces the usual test of isThere: for a refused teacher the backend's own list decides,
      // so such ink may be there or not.
      const drawn = memory.inkOn(page, ({ by, isThere }, name) =>
        isRefused(by, script) ? there.includes(name) : isThere,
      );
      expect(there, `${about}: ink on page ${page.id}`).toEqual(drawn);
    }
  }
}

// A busy machine may take minutes for so many rounds.
test('two teachers and a student on a bad line lose nothing', { timeout: 600_000 }, async () => {
  const clear = tidy(world);
  for (let seed = 1; seed <= 200; seed++) {
    await playRound(seed);
    clear();
  }
});

test('a student who photographs with two phones has each page once', {
  timeout: 600_000,
}, async () => {
  const clear = tidy(world);
  // All rounds share one world, so clear runs after each of them.
  for (let seed = 1; seed <= 100; seed++) {
    await playTwoPhones(world, start.student, seed);
    clear();
  }
});

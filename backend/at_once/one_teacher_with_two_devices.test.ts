/*
 * One teacher marks the same script by turns on two devices, each with a client of its own, while
 * a shared `Memory` holds what the teacher has done. After 60 random steps the faults end, both
 * desks are closed, and the script's marks and ink in the world must match that memory. It runs
 * once with a patient teacher on a bad line and once with an impatient one on a good line.
 */
import { expect, test, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf, oneOf } from '../chance';
import { addChecking } from '../checking/checkings';
import { addScript, addWrittenExam } from '../written/add_written';
import { pagesOf } from '../written/scripts';
import { type Line, newWindow, Phone, pass, tidy, until } from './phone';
import { type Ground, playOn } from './phones';
import { Desk, inkOn, Memory } from './teachers_desk';

/**
 * Empty until `playOn` hands over a fresh world before each test, so nothing may read these while
 * the file loads.
 */
let { world, start } = {} as Ground;
playOn((ground) => {
  ({ world, start } = ground);
});

interface Round {
  line: Omit<Line, 'luck'>;
  /** Whether the teacher goes on with the other device only once the first says that all is saved. */
  isPatient: boolean;
}

/** A laptop and a tablet are by turns at the same script, which gets a total now and then. */
async function playRound(seed: number, { line: faults, isPatient }: Round): Promise<void> {
  vi.clearAllTimers();
  newWindow();
  const luck = luckOf(seed);
  // A copy, because the faults are set to 0 at the end of the round; otherwise the first seed
  // would leave a perfect line for all later ones.
  const line = { luck, ...faults };
  const teacher = personByContact(world, DEMO_MOBILES.teacher)!;
  const exam = addWrittenExam(world, { durationMins: 24 * 60 });
  addChecking(world, exam);
  const script = addScript(world, exam, 2, { pages: 2, status: 'SUBMITTED', submittedAt: 2 });
  const memory = new Memory();
  const newDevice = async () => {
    const phone = new Phone(world, teacher, line, start.teacher);
    await phone.start();
    return { phone, desk: null as Desk | null };
  };
  let [inHand, other] = [await newDevice(), await newDevice()];

  const change = async () => {
    const { sendWaitingInk } = inHand.phone.client;
    // The patient teacher asks again every 500 ms until the device reports success; the other one
    // swaps at once, whatever still waits there.
    while (isPatient && !(await until(sendWaitingInk()))) await pass(500);
    [inHand, other] = [other, inHand];
    await pass(1500 + luck() * 4000);
  };
  const handIn = async (desk: Desk) => {
    // Read before the request goes out, to compare with both the answer and the script. With no
    // sum in the answer, nothing is checked.
    const there = memory.worth;
    const sum = await until(desk.handIn(luck));
    if (sum !== undefined)
      expect([sum, script.awardedMarks], `seed ${seed}`).toEqual([there, there]);
  };
  const restart = async () => {
    inHand.desk?.lose();
    // `start` replaces the client, so the next call has to look it up anew.
    await inHand.phone.start();
    // As the home does by itself.
    void inHand.phone.client.sendWaitingInk();
  };
  for (let step = 0; step < 60; step++) {
    // Opens a desk at the first turn on a device, and again whenever the last one is no longer
    // open.
    if (!inHand.desk?.isOpen) {
      const about = { examId: exam.id, submission: script.id };
      inHand.desk = new Desk(inHand.phone, memory, about);
    }
    const { desk } = inHand;
    const way = oneOf<() => unknown>(luck, [
      [60, () => desk.scribble(luck)],
      [30, change],
      [7, () => handIn(desk)],
      [3, () => desk.end()],
      [3, restart],
    ]);
    await way();
    await pass(luck() * 2500);
  }
  Object.assign(line, { lost: 0, cut: 0, hung: 0 });
  // A request that hung earlier may take up to 60 seconds to get through, so each device gets a
  // full minute.
  for (const { desk } of [inHand, other]) {
    desk?.end();
    await pass(60_000);
  }

  // More than one total may be right here, whereas the ink must match exactly on each page.
  expect(memory.marksOf(script.id), `seed ${seed}: marks`).toContain(script.awardedMarks);
  for (const page of pagesOf(world, script)) {
    expect(inkOn(page), `seed ${seed}: page ${page.id}`).toEqual(memory.inkOn(page));
  }
}

// A busy machine may take minutes for so many rounds.
test.each<[string, Round]>([
  [
    'who waits for each device, on a bad line',
    { line: { lost: 0.1, cut: 0.15, hung: 0.03 }, isPatient: true },
  ],
  ['who waits for none, on a good one', { line: { lost: 0, cut: 0 }, isPatient: false }],
])('a teacher with two devices loses nothing: %s', { timeout: 600_000 }, async (_, round) => {
  const clear = tidy(world);
  for (let seed = 1; seed <= 60; seed++) {
    await playRound(seed, round);
    clear();
  }
});

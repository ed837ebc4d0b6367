import { expect, test, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf } from '../chance';
import { addExam } from '../exams/exams';
import type { World } from '../world';
import { Devices } from './devices';
import { type Line, Phone, pass, tidy } from './phone';
import { type Ground, playOn } from './phones';

const MINUTE = 60_000;
const SECOND = 1000;

let world: World;
let start: Ground['start'];

playOn((ground) => {
  ({ world, start } = ground);
  // Who uses two devices leaves each of them often.
  world.integrityLimits.tabLimit = 1000;
});

/** How bad the lines are for most of the time. */
type Badness = Omit<Line, 'luck'>;

const GOOD = { lost: 0, cut: 0, delay: undefined };

async function playRound(seed: number, count: number, bad: Badness): Promise<void> {
  vi.clearAllTimers();
  vi.stubGlobal('window', new EventTarget());
  const luck = luckOf(seed);
  const isLucky = vi.spyOn(Math, 'random').mockImplementation(luck);
  const line: Line = { luck, ...bad };
  const person = personByContact(world, DEMO_MOBILES.student)!;
  const exam = addExam(world, {
    parts: ['বাংলা', 'গণিত'].map((subject) => ({ subject, count: 5, durationMins: 3 })),
    isSectional: luck() < 0.4,
    // Who may sit it again must not begin to do so unasked.
    maxAttempts: luck() < 0.5 ? 1 : 3,
  });
  const student = new Devices(
    Array.from({ length: count }, () => new Phone(world, person, line, start.student)),
    exam,
    luck,
  );
  await student.open();
  const attempts = () => world.attempts.filter(({ examId }) => examId === exam.id);

  for (let step = 0; step < 25; step++) {
    const way = luck();
    if (way < 0.7) student.answer();
    else if (way < 0.85) await student.change();
    else if (way < 0.95) await student.goOn();
    else await student.open();
    await pass(luck() * 6 * SECOND);
  }
  // Where the line is never good again, nobody can know on one device what was answered on the other.
  Object.assign(line, GOOD);
  for (let device = 0; device < 2; device++) {
    await pass(35 * SECOND);
    await student.change();
  }
  await pass(2 * SECOND);

  Object.assign(line, bad);
  const isByHand = luck() < 0.3;
  let given = 0;
  for (let second = 0; !student.isDone; second += 2) {
    expect(second, `seed ${seed}: a patient student`).toBeLessThan(30 * 60);
    const attempt = attempts()[0]!;
    const left = attempt.endsAt - Date.now();
    // Nobody hears of minutes that are given in the last moment.
    if (given < 2 && left > 20 * SECOND && left < 100 * SECOND && luck() < 0.05) {
      given += 1;
      attempt.endsAt += 2 * MINUTE;
    }
    if (luck() < 0.01) await student.open();
    else if (luck() < 0.02) await student.change();
    else if (luck() < 0.05) student.answer();
    else if ((isByHand && luck() < 0.05) || left < -90 * SECOND) student.handIn();
    await student.goOn();
    await pass(2 * SECOND);
  }

  const about = `seed ${seed}${isByHand ? ', by hand' : ''}, ${given} times more time`;
  const [attempt, ...others] = attempts();
  expect(others, `${about}: other tries`).toEqual([]);
  const times = [...student.answered.values()];
  const inTime = times.filter((at) => at < attempt!.submittedAt!);
  expect(Object.keys(attempt!.answers).length, `${about}: answers`).toBe(inTime.length);
  // Where all answers about a paper were lost, it takes a moment until the student hears that it is there.
  const last = Math.max(...times) - attempt!.submittedAt!;
  expect(last, `${about}: answers for nothing`).toBeLessThan(15 * SECOND);
  if (attempt!.submittedBy === 'TIME') {
    expect(attempt!.submittedAt, `${about}: time`).toBeGreaterThan(attempt!.endsAt - 2 * SECOND);
  }
  isLucky.mockRestore();
}

// A busy machine may take minutes for so many rounds.
test.each<[string, number, Badness]>([
  ['on two devices with bad lines', 2, { lost: 0.08, cut: 0.15 }],
  // Thousands sit at once.
  ['where each answer takes up to 20 s', 1, { lost: 0, cut: 0.03, delay: 10 * SECOND }],
])('an exam %s loses no answer, minute or try', { timeout: 600_000 }, async (_, devices, bad) => {
  const clear = tidy(world);
  for (let seed = 1; seed <= 40; seed++) {
    await playRound(seed, devices, bad);
    clear();
  }
});

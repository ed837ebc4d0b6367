/*
 * Plays one round, fixed by its seed, in which two phones of one student photograph for the same
 * exam over a bad line. Forty random steps let either phone act, leave or restart. Then the line
 * is mended, each photographer sends what is left, and the photos taken are compared with those
 * that are there, phone by phone.
 */
import { expect, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf } from '../chance';
import type { World } from '../world';
import { addWrittenExam } from '../written/add_written';
import { newWindow, Phone, pass } from './phone';
import type { StudentsPhone } from './phones';
import { Photographer } from './photographer';

/** One student photographs a script with two phones at a time. Each photo is there once, in its phone's order. */
export async function playTwoPhones(
  world: World,
  start: (phone: object) => StudentsPhone['client'],
  seed: number,
): Promise<void> {
  vi.clearAllTimers();
  newWindow();
  const luck = luckOf(seed);
  const line = { luck, lost: 0.15, cut: 0.2, hung: 0.05 };
  const questions = [{ prompt: 'নদী', maxPages: 20 }];
  const exam = addWrittenExam(world, { durationMins: 24 * 60 }, { questions, maxPages: 90 });
  const student = personByContact(world, DEMO_MOBILES.student)!;
  const phones = [1, 2].map(() => new Phone(world, student, line, start));
  for (const phone of phones) await phone.start();
  const hands = phones.map(
    (phone, at) => new Photographer(phone, exam, luck, { first: 1 + 100 * at }),
  );

  for (let step = 0; step < 40; step++) {
    const at = luck() < 0.5 ? 0 : 1;
    const way = luck();
    if (way < 0.85) hands[at]!.act();
    else if (way < 0.95) hands[at]!.leave();
    else {
      await phones[at]!.start();
      hands[at]!.startAnew();
    }
    await pass(luck() * 2500);
  }
  // Changed in place, as both phones were handed this very object.
  Object.assign(line, { lost: 0, cut: 0, hung: 0 });
  for (const one of hands) {
    // Each turn of the loop tries sendRest again. After 50 waits of two seconds, 100 seconds in
    // all, one more failed try ends the round with an error.
    for (let presses = 0; !one.sendRest(); presses++) {
      expect(presses, `seed ${seed}: presses of a patient student`).toBeLessThan(50);
      await pass(2000);
    }
  }

  for (const [at, one] of hands.entries()) {
    const { taken, there } = one.compare();
    expect(there, `seed ${seed}, phone ${at + 1}`).toEqual(taken);
  }
}

/*
 * Plays 200 seeded rounds in which a buyer and a friend use two phones in one world. The buyer
 * pays for a group course several times over a line that drops requests or answers, while
 * purchases are approved or rejected in between. Then the faults stop, the open payment is pressed
 * through, and the purchases and seats in the world are compared with what the buyer was told. The
 * dice come from the seed, which the failure messages name so that a round can be replayed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf } from '../chance';
import { hasCourse } from '../courses/courses';
import { DEMO_COURSES } from '../courses/demo_courses';
import { decidePurchase } from '../courses/purchases';
import { holderOf } from '../courses/seats';
import { MINUTE } from '../labels';
import { makeWorld, type World } from '../world';
import { GroupBuyer } from './group_buyer';
import { Phone, pass, tidy } from './phone';
import { clients } from './phones';

let world: World;

beforeEach(() => {
  // `setImmediate` stays real, because `pass` uses it to wait until the backend is done.
  vi.useFakeTimers({
    now: new Date(2026, 0, 5, 10),
    toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'],
  });
  world = makeWorld();
  // Thousands more, who only cost time here.
  world.people.splice(30);
});
afterEach(() => void vi.useRealTimers());

async function playRound(seed: number, start: Awaited<ReturnType<typeof clients>>): Promise<void> {
  vi.clearAllTimers();
  const luck = luckOf(seed);
  // Both phones hold this very object and read it at each request. About 0.85 * 0.25 = 21% of
  // requests reach the backend and still look failed to the phone.
  const line = { luck, lost: 0.15, cut: 0.25 };
  const [buyer, friend] = (['student', 'second student'] as const).map(
    (who) => new Phone(world, personByContact(world, DEMO_MOBILES[who])!, line, start.student),
  );
  for (const phone of [buyer!, friend!]) await phone.start();
  const course = world.courses.find(({ id }) => id === DEMO_COURSES.bcs)!;
  // The steps' own waits add up to 100 seconds at most, so it is mostly the long pauses below that
  // carry a round past this end.
  course.groupOfferEndsAt = world.now() + luck() * 40 * MINUTE;
  const group = new GroupBuyer(buyer!, course.id, luck);
  const sent = () => world.coursePurchases.filter(({ courseId }) => courseId === course.id);
  const decide = (approve: boolean) => {
    const waiting = sent().find(({ status }) => status === 'PENDING');
    if (waiting) decidePurchase(world, waiting, approve);
  };

  for (let step = 0; step < 40; step++) {
    const way = luck();
    // Nothing here is awaited, so a new press can overlap requests still on their way. After five
    // payments with none open, a draw below 0.7 falls through to `handOut`.
    if (way < 0.7 && (group.isPaying || group.payments.length < 5)) void group.pay();
    else if (way < 0.85) void group.handOut(friend!);
    else if (way < 0.95) decide(luck() < 0.7);
    // Nobody is in the payment app for longer than the offer is kept for them.
    else if (luck() < 0.3) await pass(luck() * 10 * MINUTE);
    await pass(luck() * 2500);
  }
  // Changes the shared object, so that both phones have a perfect line from here on.
  Object.assign(line, { lost: 0, cut: 0 });
  for (let presses = 0; group.isPaying; presses++) {
    expect(presses, `seed ${seed}: presses of a patient buyer`).toBeLessThan(20);
    void group.pay();
    await pass(2500);
  }

  for (const { txnId, told, refused } of group.payments) {
    const about = `seed ${seed}: ${txnId}`;
    const all = sent().filter((purchase) => purchase.txnId === txnId);
    // A rejected purchase may share its `txnId` with a later one: one REJECTED and one PENDING
    // count as 1, two PENDING fail.
    const counted = all.filter(({ status }) => status !== 'REJECTED');
    expect(counted.length, about).toBeLessThan(2);
    // Only what was approved meanwhile can't be put right any more.
    if (refused !== null) expect(refused, about).toContain('এই পেমেন্ট অনুমোদন হয়ে গেছে');
    else expect(all.at(-1), about).toMatchObject({ seats: told!.seats });
  }
  // No purchase may be left open before the seats are counted.
  while (sent().some(({ status }) => status === 'PENDING')) decide(luck() < 0.7);
  const seats = world.seats.filter(
    ({ courseId, status }) => courseId === course.id && status === 'ACTIVE',
  );
  for (const { person } of [buyer!, friend!]) {
    const own = seats.filter((seat) => holderOf(world, seat) === person);
    expect(own.length, `seed ${seed}: seats of ${person.name}`).toBeLessThan(2);
  }
  // A seat the buyer kept must give the course; without such a seat this check passes.
  const isKept = seats.some(({ isForBuyer, mobile }) => isForBuyer && mobile === null);
  expect(isKept && !hasCourse(world, course, buyer!.person), `seed ${seed}`).toBe(false);
}

// A busy machine may take minutes for so many rounds.
test('many payments for one course all count once, on a bad line', {
  timeout: 600_000,
}, async () => {
  const start = await clients();
  // Notes the lengths of the world's lists, so it must come before the first round; `clear` cuts
  // off what was added since.
  const clear = tidy(world);
  for (let seed = 1; seed <= 200; seed++) {
    await playRound(seed, start);
    clear();
  }
});

/*
 * Plays 30 seeded rounds of a written exam over a bad line, on fake time, and checks that the
 * question paper is shown while the student may write and hidden afterwards. In each round the
 * student starts the exam with a client of their own, the page's clock ticks once a second, and
 * now and then the end is moved to a later time. After each second the client's view is compared
 * with the backend's, and it must not stay wrong for three minutes on end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf } from '../chance';
import type { Exam } from '../exams/exams';
import { setEnd, writtenSittings } from '../exams/sittings';
import { makeWorld, type World } from '../world';
import { addPaperFile, addWrittenExam } from '../written/add_written';
import { printedPage } from '../written/drawings';
import { clientScript } from './client_script';
import { Phone, pass, tidy } from './phone';

type Client = typeof import('./writers_client');

const SECOND = 1000;
const MINUTE = 60 * SECOND;

/** What a student sees of an exam while it runs: its question paper, for as long as its clock lets it. */
class Writer {
  readonly #exam;
  readonly #turns;
  #watch: InstanceType<Client['ClockWatch']> | null = null;
  #end = 0;

  constructor(
    private readonly client: Client,
    exam: Exam,
  ) {
    const stage = { shown: true, tell: () => {}, openPaper: async () => {} };
    this.#exam = new client.WrittenExam(exam.id, stage);
    this.#turns = new client.WritingEnd(this.#exam, stage, stage.tell);
  }

  get hasPaper(): boolean {
    return !this.#exam.paperHidden.now;
  }

  async begin(): Promise<void> {
    // Goes on while there is no record yet, too, since undefined is not false. A start that did
    // not get through is tried again after five seconds.
    while (this.#exam.record.now?.needsStart !== false) {
      void this.#exam.start();
      await pass(5 * SECOND);
    }
  }

  /** Once a second, as the page's clock does. */
  tick(): void {
    const { times, ahead } = this.#exam.record.now!;
    const now = this.client.steadyNow() + ahead;
    const end = times!.endsAt.getTime();
    // One watch is kept from tick to tick and replaced only when the end moves. The first tick
    // makes one, because the end it reads is not the initial 0.
    if (end !== this.#end) this.#watch = new this.client.ClockWatch(times!, now);
    this.#end = end;
    this.#watch?.look(now, {
      writingEnded: () => void this.#turns.reached(),
      deadlinePassed: () => void this.#turns.hear(),
    });
  }
}

let world: World;

beforeEach(() => {
  vi.useFakeTimers({
    now: new Date(2026, 0, 5, 10),
    toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'],
  });
  vi.stubGlobal('document', { visibilityState: 'visible' });
  world = makeWorld();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** How long a student on a bad line may be without the paper, or have it too long. */
const MOST = 3 * MINUTE;

async function playRound(seed: number, start: (phone: object) => Client): Promise<void> {
  const luck = luckOf(seed);
  const exam = addWrittenExam(world, { durationMins: 5 }, { graceMins: 10 });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  const person = personByContact(world, DEMO_MOBILES.student)!;
  const phone = new Phone(world, person, { luck, lost: 0.3, cut: 0.2 }, start);
  await phone.start();
  const writer = new Writer(phone.client, exam);
  await writer.begin();

  let wrong = 0;
  for (let end = Date.now() + 30 * MINUTE; Date.now() < end; ) {
    const { sitting } = writtenSittings(world, exam)[0]!;
    const isWriting = Date.now() < sitting.endsAt;
    if (isWriting && luck() < 0.005) {
      // A draw of 0.3 gives ceil(1.2) = 2 minutes; at most 4 are given at once. The new end counts
      // from the old one, not from now.
      setEnd(world, exam, sitting, sitting.endsAt + Math.ceil(luck() * 4) * MINUTE);
    }
    writer.tick();
    await pass(SECOND);
    // Only an unbroken stretch counts: one right second sets it back to 0, and the 180th wrong one
    // in a row fails the round.
    wrong = writer.hasPaper === isWriting ? 0 : wrong + SECOND;
    expect(wrong, `seed ${seed}`).toBeLessThan(MOST);
  }
}

test('minutes that are given reach who writes, on the worst of lines', {
  timeout: 300_000,
}, async () => {
  const start = await clientScript<Client>(new URL('./writers_client.ts', import.meta.url));
  const clear = tidy(world);
  for (let seed = 1; seed <= 30; seed++) {
    await playRound(seed, start);
    clear();
  }
});

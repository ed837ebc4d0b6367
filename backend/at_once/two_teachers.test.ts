/*
 * Plays 200 rounds, each fixed by its seed, in which two teachers mark the same three scripts over
 * a bad line, and checks that the backend ends up with their ink and marks. In each of 40 steps
 * one teacher acts through a Desk, which drives the client's models, while the shared Memory notes
 * what was drawn and which marks went out. Then the line is mended, the desks end, and both
 * teachers open each script once more. Only after that is the backend's state compared with
 * Memory, script by script and page by page.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Held } from '../../src/checking/grading/held';
import type { Marker as MarkerModel } from '../../src/ink/hand/marker';
import { InkStroke } from '../../src/ink/model/ink_stroke';
import { InkText } from '../../src/ink/model/ink_text';
import type { PageInk } from '../../src/ink/model/page_ink';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { luckOf } from '../chance';
import { addChecking, type Checking } from '../checking/checkings';
import type { Exam } from '../exams/exams';
import { makeWorld, type World } from '../world';
import { addScript, addWrittenExam } from '../written/add_written';
import { isDone, pagesOf, type Script, type ScriptPage } from '../written/scripts';
import { Phone, pass, tidy } from './phone';

const loadClient = async () => ({
  ...(await import('../../src/api/checker_calls')),
  ...(await import('../../src/checking/grading/grading')),
  ...(await import('../../src/checking/totals/question_marks')),
  ...(await import('../../src/checking/totals/script_total')),
  ...(await import('../../src/ink/hand/marker')),
  ...(await import('../../src/ink/saving/script_saves')),
  ...(await import('../../src/ink/saving/waiting_ink')),
});
type TeachersPhone = Phone<Awaited<ReturnType<typeof loadClient>>>;

/** All that two teachers have done in one round, as they remember it. */
class Memory {
  /** Every piece of ink has a place of its own, which names it. */
  readonly ink = new Map<string, { by: number; pageId: number; isThere: boolean }>();
  /** What a script got, as far as its teacher was told; what was said not to have arrived may be there. */
  readonly given = new Map<number, { told: number | null; perhaps: number[] }>();
  #places = 0;

  /**
   * The first piece lands at x 0.001, the twelfth at 0.012. The counter is never set back, as two
   * lines at the same x would share one name and could not be told apart.
   */
  place() {
    this.#places += 1;
    return { x: this.#places / 1000, y: 0.5 };
  }

  /** Somebody has changed a page by hand. */
  see(by: number, pageId: number, before: PageInk, after: PageInk): void {
    // Only the difference counts. With a and b before, b and c after, c is set as there, a as
    // gone, and b keeps its entry. Gone ink stays in the map, so a redo can turn it back.
    const [old, now] = [namesOf(before), namesOf(after)];
    for (const name of now) if (!old.has(name)) this.ink.set(name, { by, pageId, isThere: true });
    for (const name of old) if (!now.has(name)) this.ink.set(name, { by, pageId, isThere: false });
  }
}

const lineAt = (x: unknown) => `line ${x}`;
const markAt = (x: unknown) => `mark ${x}`;

const namesOf = ({ strokes, texts }: PageInk) =>
  new Set([
    ...strokes.map(({ points }) => lineAt(points[0]!.x)),
    ...texts.map(({ at }) => markAt(at.x)),
  ]);

/** A teacher at the scripts of one exam: does with the client's models what its screens do. */
class Desk {
  readonly grading;
  readonly #page = { shown: true, close: () => this.end() };
  #marker: MarkerModel | null = null;
  /**
   * Does nothing until a marker has started, so a desk that never held a script can still be
   * ended.
   */
  #unmount = () => {};
  #held: Held | null = null;
  #total: InstanceType<TeachersPhone['client']['ScriptTotal']> | null = null;
  #at = 0;

  constructor(
    private readonly phone: TeachersPhone,
    private readonly memory: Memory,
    about: { examId: number; submission: number | null },
  ) {
    const { Grading, CheckerApi, sendWaitingInk } = phone.client;
    const tools = { calls: CheckerApi, sendInk: sendWaitingInk, loadPhotos: async () => {} };
    this.grading = new Grading(about, this.#page, tools);
    this.grading.state.watch(() => this.#draw());
    this.grading.start();
  }

  get isOpen(): boolean {
    return this.#page.shown;
  }

  /** As the screens are drawn anew with each change. */
  #draw(): void {
    if (!this.isOpen) return;
    const { held, busy, meId } = this.grading.state.now;
    const { Marker, ScriptTotal } = this.phone.client;
    // Compared by identity: another object, even for the same script, brings back the first page
    // and a new total. The total has to be set before #host is called, which works out meId from
    // it. A marker is kept from one script to the next and just takes the new host; here it is
    // dropped only when nothing is held.
    if (held !== this.#held) {
      this.#held = held;
      this.#at = 0;
      this.#total =
        held?.record.total_mode === true ? new ScriptTotal(this.grading, held, meId) : null;
      if (!held) this.#leavePages();
    }
    if (!held) return;
    const host = this.#host(held, busy);
    if (this.#marker) {
      this.#marker.take(host);
      return;
    }
    this.#marker = new Marker(host, { label: async () => undefined, clear: async () => true });
    this.#unmount = this.#marker.start();
  }

  #host(held: Held, isResting: boolean) {
    return {
      ...this.phone.client.savesOf((held.record.submission as { id: number }).id),
      page: held.pages[this.#at]!,
      canDraw: true,
      // Where each question gets a mark, ink names nobody.
      meId: this.#total ? this.phone.person.id : null,
      startDrawing: true,
      isResting,
      onChanged: () => this.#total?.inkChanged(held.pages),
      onGo: () => false,
    };
  }

  #leavePages(): void {
    this.#unmount();
    this.#marker = null;
  }

  turn(luck: () => number): void {
    this.#at = Math.floor(luck() * (this.#held?.pages.length ?? 1));
    this.#draw();
  }

  /** Does something to the page's ink, where the screen lets one. */
  touch(how: (marker: MarkerModel) => void): void {
    const marker = this.#marker;
    if (!marker?.canChange || !this.isOpen) return;
    // Memory gets the ink from before and after, so it learns what the marker really did: an undo
    // that changes nothing adds nothing.
    const before = marker.ink;
    how(marker);
    const { id } = marker.page.now;
    this.memory.see(this.phone.person.id, id as number, before, marker.ink);
  }

  async handIn(luck: () => number): Promise<void> {
    const { held, busy } = this.grading.state.now;
    if (!held || busy || held.record.readonly === true) return;
    const script = (held.record.submission as { id: number }).id;
    const given = this.memory.given.get(script) ?? { told: null, perhaps: [] };
    this.memory.given.set(script, given);
    const total = this.#total;
    if (total) {
      if (total.state.now.text === '' || luck() < 0.2) total.type(String(Math.floor(luck() * 90)));
      const marks = Number(total.state.now.text);
      if (total.state.now.isSum) expect(marks).toBeGreaterThanOrEqual(this.#ownMarks(held));
      // Noted before the request goes out, since a submit that seems to fail may still have
      // reached the backend. With told 12 and a 15 whose answer is lost, both stay possible; once
      // the teacher is told of 15, only 15 does.
      given.perhaps.push(marks);
      await total.submit(async () => 'submit');
      if (total.state.now.message === null) Object.assign(given, { told: marks, perhaps: [] });
      return;
    }
    const { CheckerApi, itemsToSend, areGiven, marksSoFar } = this.phone.client;
    const answers = held.record.answers as { id: number; question: object }[];
    const mark = Math.floor(luck() * 10);
    // Each question gets the same mark, so 7 on two questions makes 14 for the script.
    const marks = [...marksSoFar(answers)].map(([id]) => [id, { mark, comment: '' }] as const);
    const items = itemsToSend(answers, new Map(marks));
    if (items.length === 0) return;
    given.perhaps.push(mark * items.length);
    const send = (seconds: number) =>
      CheckerApi.checkerMarkScript(script, { items, seconds, next: !this.grading.isSingle });
    const hasArrived = (now: object) => areGiven(items, { ...now });
    const isGiven = await this.grading.save({ send, hasArrived }).then(
      () => true,
      () => false,
    );
    if (isGiven) Object.assign(given, { told: mark * items.length, perhaps: [] });
  }

  /** What the labels that this teacher has written on a script are worth. */
  #ownMarks({ pages }: Held): number {
    // Three labels of this teacher still on the held pages make 6. Labels of others are left out,
    // so a sum may be higher than this but not lower.
    const ids = pages.map(({ id }) => id);
    const own = [...this.memory.ink].filter(
      ([name, { by, pageId, isThere }]) =>
        name.startsWith('mark') && by === this.phone.person.id && ids.includes(pageId) && isThere,
    );
    return own.length * LABEL.worth;
  }

  /** The way back, or another page in its place. */
  end(): void {
    if (!this.isOpen) return;
    // The flag goes down before grading ends, so a state change that ending causes finds the desk
    // closed and draws no new marker.
    this.#page.shown = false;
    this.#leavePages();
    void this.grading.end();
  }

  /** The client has ended, and nobody is told. */
  lose(): void {
    this.#page.shown = false;
  }
}

const LABEL = { text: '২', worth: 2 };

interface Round {
  memory: Memory;
  luck: () => number;
  exam: Exam;
  scripts: Script[];
}

const MINUTE = 60_000;

/** One teacher goes on, in one of all the ways there are. */
async function act(phone: TeachersPhone, desk: Desk | null, round: Round): Promise<Desk | null> {
  const { memory, luck, exam, scripts } = round;
  if (!desk?.isOpen) {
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
  const author = grading.state.now.held.record.total_mode === true ? phone.person.id : null;
  // Goes by Memory and not by the stroke's author, which is null where each question gets a mark.
  const isOwn = (x: number) => memory.ink.get(lineAt(x))?.by === phone.person.id;
  // These chances add up to 98; the rest leads to the restart below. Ways behind void are not
  // waited for, so their answers may come in during later steps, while the pause of up to 45
  // minutes holds up the step.
  const ways: [chance: number, way: () => unknown][] = [
    [
      40,
      () => desk.touch((marker) => marker.draw({ strokes: [...marker.ink.strokes, line(author)] })),
    ],
    [
      15,
      () => desk.touch((marker) => marker.draw({ texts: [...marker.ink.texts, label(author)] })),
    ],
    [
      8,
      () =>
        desk.touch((marker) => {
          // Without a line of one's own this is undefined, and the filter keeps every stroke.
          const first = marker.ink.strokes.find(({ points }) => isOwn(points[0]!.x));
          marker.draw({ strokes: marker.ink.strokes.filter((stroke) => stroke !== first) });
        }),
    ],
    [6, () => desk.touch((marker) => marker.undo())],
    [3, () => desk.touch((marker) => marker.redo())],
    [8, () => desk.turn(luck)],
    [10, () => void desk.handIn(luck)],
    [2, () => void grading.skip()],
    [2, () => grading.leave()],
    [2, () => desk.end()],
    [2, () => pass(luck() * 45 * MINUTE)],
  ];
  // The ways above name line and label before they exist. That works because none of them runs
  // until one is chosen, further down.
  const line = (by: number | null) =>
    new InkStroke({ color: '#1C1C1C', width: 0.01, points: [memory.place()], author: by });
  const label = (by: number | null) =>
    new InkText({
      ...{ kind: 'm', text: LABEL.text, at: memory.place() },
      ...{ height: 0.05, color: '#D81B27', author: by },
    });
  // A draw of 47 has 7 left after the first way and falls below 0 at the second, a label. A draw
  // of 99 still has 1 left after all of them, so none is chosen.
  let left = luck() * 100;

  const chosen = ways.find(([chance]) => {
    left -= chance;
    return left < 0;
  });
  if (chosen) await chosen[1]();
  else {
    desk.lose();
    await phone.start();
  }
  return desk;
}

let world: World;

beforeEach(() => {
  // The clock is faked first, because clearTimeout is handed on by value below: it must be the
  // faked one to cancel frames that the faked setTimeout has set.
  vi.useFakeTimers({
    now: new Date(2026, 0, 5, 10),
    toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'],
  });
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('requestAnimationFrame', (step: () => void) => setTimeout(step, 16));
  vi.stubGlobal('cancelAnimationFrame', clearTimeout);
  world = makeWorld();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** An exam with scripts of its own, marked in one of the ways in which whole scripts are. */
function newExam(luck: () => number): Pick<Round, 'exam' | 'scripts'> {
  const by: Checking['by'] = luck() < 0.5 ? 'TOTAL' : 'SCRIPT';
  const questions = by === 'TOTAL' ? undefined : [{ prompt: 'নদী' }, { prompt: 'সেতু' }];
  const exam = addWrittenExam(world, {}, { questions });
  addChecking(world, exam, { by });
  const scripts = [1, 2, 3].map((student) =>
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: student }),
  );
  return { exam, scripts };
}

/** Ink that a teacher may not draw any more: the device has it, and its teacher has read why. */
function isRefused(by: number, script: Script): boolean {
  const hasMarked = world.pieces.some(
    ({ scriptId, checkerId }) => scriptId === script.id && checkerId === by,
  );
  return isDone(script) && !hasMarked;
}

async function playRound(seed: number): Promise<void> {
  // Timers of the last round are dropped, and window becomes a new EventTarget, so listeners left
  // on the old one hear nothing of this round.
  vi.clearAllTimers();
  vi.stubGlobal('window', new EventTarget());
  const luck = luckOf(seed);
  const line = { luck, lost: 0.1, cut: 0.25 };
  const phones = (['teacher', 'second teacher'] as const).map(
    (who) => new Phone(world, personByContact(world, DEMO_MOBILES[who])!, line, loadClient),
  );
  for (const phone of phones) await phone.start();
  const round = { memory: new Memory(), luck, ...newExam(luck) };
  const { memory, exam, scripts } = round;

  const desks: (Desk | null)[] = [null, null];
  for (let step = 0; step < 40; step++) {
    const who = luck() < 0.5 ? 0 : 1;
    desks[who] = await act(phones[who]!, desks[who]!, round);
    await pass(luck() * 2500);
  }
  // Changed in place, as the phones were handed this very object.
  Object.assign(line, { lost: 0, cut: 0 });
  for (const desk of desks) desk?.end();
  // A script whose teacher never got it, as the answer was lost, is free again then.
  await pass(31 * MINUTE);
  // Who was refused, as another had the script just then, opens it once more.
  for (const phone of phones) {
    for (const { id } of scripts) {
      const desk = new Desk(phone, memory, { examId: exam.id, submission: id });
      await pass(10_000);
      desk.end();
      await pass(10_000);
    }
  }

  const about = `seed ${seed}, ${world.checkings.at(-1)!.by}`;
  for (const script of scripts) {
    // A script for which nothing went out falls back to told null, so it must have no marks.
    const { told = null, perhaps = [] } = memory.given.get(script.id) ?? {};
    expect([told, ...perhaps], `${about}: marks of ${script.id}`).toContain(script.awardedMarks);
    for (const page of pagesOf(world, script)) {
      const there = inkOn(page);
      // Ink of a refused teacher is expected just where the backend has it, so it may be there or
      // not. All other ink must be there exactly when Memory says so, and a piece that Memory does
      // not know fails the comparison. Both sides are sorted, as the order of drawing does not
      // count.
      const drawn = [...memory.ink]
        .filter(([, { pageId }]) => pageId === page.id)
        .filter(([name, { by, isThere }]) =>
          isRefused(by, script) ? there.includes(name) : isThere,
        )
        .map(([name]) => name);
      expect(there, `${about}: ink on page ${page.id}`).toEqual(drawn.sort());
    }
  }
}

/**
 * Builds the same names from the backend's form as namesOf does from the client's, so an x that
 * came back changed would show as one piece missing and another too many.
 */
function inkOn({ annotations }: ScriptPage): string[] {
  const { strokes = [], texts = [] } = annotations ?? {};
  return [
    ...strokes.map((stroke) => lineAt((stroke as { p: number[] }).p[0])),
    ...texts.map((text) => markAt((text as { x: number }).x)),
  ].sort();
}

test('two teachers on a bad line lose neither ink nor marks', async () => {
  const clear = tidy(world);
  for (let seed = 1; seed <= 200; seed++) {
    await playRound(seed);
    clear();
  }
});

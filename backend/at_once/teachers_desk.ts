import { expect } from 'vitest';
import type { HeldItem } from '../../src/checking/grading/held_item';
import type { Marker as MarkerModel } from '../../src/ink/hand/marker';
import { InkStroke } from '../../src/ink/model/ink_stroke';
import { InkText } from '../../src/ink/model/ink_text';
import type { PageInk } from '../../src/ink/model/page_ink';
import { oneOf } from '../chance';
import type { ScriptPage } from '../written/scripts';
import type { TeachersPhone } from './phones';

/** All that teachers have done in one round, as they remember it. */
export class Memory {
  /** Every piece of ink has a place of its own, which names it. */
  readonly ink = new Map<string, Drawn>();
  /** By script: the marks of which a teacher was told last, and what went out after them. */
  readonly #given = new Map<number, { marks: number | null }[]>();
  #places = 0;

  #place() {
    this.#places += 1;
    return { x: this.#places / 1000, y: 0.5 };
  }

  line(author: number): InkStroke {
    return new InkStroke({ color: '#1C1C1C', width: 0.01, points: [this.#place()], author });
  }

  label(author: number): InkText {
    const look = { height: 0.05, color: '#D81B27' };
    return new InkText({ ...look, kind: 'm', text: LABEL.text, at: this.#place(), author });
  }

  /** Marks go out for a script. Gives what to call once their teacher is told that they are there. */
  give(script: number, marks: number): () => void {
    const given = this.#given.get(script) ?? [{ marks: null }];
    this.#given.set(script, given);
    const one = { marks };
    given.push(one);
    // A word that comes late says nothing of newer marks.
    return () => void given.splice(0, Math.max(0, given.indexOf(one)));
  }

  /** What a script may have got: also marks that were said not to have arrived may be there. */
  marksOf(script: number): (number | null)[] {
    return this.#given.get(script)?.map(({ marks }) => marks) ?? [null];
  }

  /** What the labels add up to. */
  get worth(): number {
    const labels = [...this.ink].filter(
      ([name, { isThere }]) => name.startsWith('mark') && isThere,
    );
    return labels.length * LABEL.worth;
  }

  /** What is on a page, as far as this tells. */
  inkOn(page: ScriptPage, isThere = ({ isThere }: Drawn, _name: string) => isThere): string[] {
    const drawn = [...this.ink].filter(
      ([name, one]) => one.pageId === page.id && isThere(one, name),
    );
    return drawn.map(([name]) => name).sort();
  }

  /** Somebody has changed a page by hand. */
  see(by: number, pageId: number, before: PageInk, after: PageInk): void {
    const [old, now] = [namesOf(before), namesOf(after)];
    for (const name of now) if (!old.has(name)) this.ink.set(name, { by, pageId, isThere: true });
    for (const name of old) if (!now.has(name)) this.ink.set(name, { by, pageId, isThere: false });
  }
}

interface Drawn {
  by: number;
  pageId: number;
  isThere: boolean;
}

/** Every label is the same mark. */
const LABEL = { text: '২', worth: 2 };

const lineAt = (x: unknown) => `line ${x}`;
const markAt = (x: unknown) => `mark ${x}`;

/** What the backend has on a page. */
export function inkOn({ annotations }: ScriptPage): string[] {
  const { strokes = [], texts = [] } = annotations ?? {};
  return [
    ...strokes.map((stroke) => lineAt((stroke as { p: number[] }).p[0])),
    ...texts.map((text) => markAt((text as { x: number }).x)),
  ].sort();
}

const namesOf = ({ strokes, texts }: PageInk) =>
  new Set([
    ...strokes.map(({ points }) => lineAt(points[0]!.x)),
    ...texts.map(({ at }) => markAt(at.x)),
  ]);

/** A teacher at the scripts of one exam: does with the client's models what its screens do. */
export class Desk {
  readonly grading;
  readonly #page = { shown: true, close: () => this.end() };
  #marker: MarkerModel | null = null;
  #unmount = () => {};
  #held: HeldItem | null = null;
  #total: InstanceType<TeachersPhone['client']['ScriptTotal']> | null = null;
  #unfollow: (() => void) | undefined;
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
    if (held !== this.#held) {
      this.#held = held;
      this.#at = 0;
      this.#total =
        held?.record.total_mode === true ? new ScriptTotal(this.grading, held, meId) : null;
      this.#unfollow?.();
      this.#unfollow = this.#total?.followInk();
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

  #host(held: HeldItem, isResting: boolean) {
    return {
      ...this.grading.inkRequestsOf(held),
      page: held.pages[this.#at]!,
      canDraw: true,
      meId: this.phone.person.id,
      startDrawing: true,
      isResting,
      onGo: () => false,
    };
  }

  #leavePages(): void {
    this.#unmount();
    this.#marker = null;
  }

  #turn(luck: () => number): void {
    this.#at = Math.floor(luck() * (this.#held?.pages.length ?? 1));
    this.#draw();
  }

  /** Does something to the page's ink, where the screen lets one. */
  #touch(how: (marker: MarkerModel) => void): void {
    const marker = this.#marker;
    if (!marker?.canChange || !this.isOpen) return;
    const before = marker.ink;
    how(marker);
    const { id } = marker.page.now;
    this.memory.see(this.phone.person.id, id as number, before, marker.ink);
  }

  /** The teacher's hand does something on the pages. */
  scribble(luck: () => number): void {
    const { memory } = this;
    const { id } = this.phone.person;
    /** Without the first of them that this teacher has drawn. */
    const less = <Item extends InkStroke | InkText>(items: readonly Item[]) => {
      const first = items.find(({ author }) => author === id);
      return items.filter((item) => item !== first);
    };
    const way = oneOf<(marker: MarkerModel) => void>(luck, [
      [50, (marker) => marker.draw({ strokes: [...marker.ink.strokes, memory.line(id)] })],
      [18, (marker) => marker.draw({ texts: [...marker.ink.texts, memory.label(id)] })],
      [8, (marker) => marker.draw({ strokes: less(marker.ink.strokes) })],
      [3, (marker) => marker.draw({ texts: less(marker.ink.texts) })],
      [8, (marker) => marker.undo()],
      [3, (marker) => marker.redo()],
    ]);
    if (luck() < 0.1) this.#turn(luck);
    this.#touch(way);
  }

  /** Answers the total that went out, where the teacher has typed none and the labels make it. */
  async handIn(luck: () => number): Promise<number | undefined> {
    const { held, busy } = this.grading.state.now;
    if (!held || busy || held.record.readonly === true) return;
    const script = (held.record.submission as { id: number }).id;
    const total = this.#total;
    if (total) {
      if (total.state.now.text === '' || luck() < 0.2) total.type(String(Math.floor(luck() * 90)));
      const { text, isSum } = total.state.now;
      const marks = Number(text);
      const told = this.memory.give(script, marks);
      const own = this.#ownMarks(held);
      await total.submit(async () => 'submit');
      if (total.state.now.message !== null) return;
      told();
      if (isSum) expect(marks).toBeGreaterThanOrEqual(own);
      return isSum ? marks : undefined;
    }
    const { CheckerApi, itemsToSend, areGiven, marksSoFar } = this.phone.client;
    const answers = held.record.answers as { id: number; question: object }[];
    const mark = Math.floor(luck() * 10);
    const marks = [...marksSoFar(answers)].map(([id]) => [id, { mark, comment: '' }] as const);
    const items = itemsToSend(answers, new Map(marks));
    if (items.length === 0) return;
    const told = this.memory.give(script, mark * items.length);
    const send = (seconds: number) =>
      CheckerApi.checkerMarkScript(script, { items, seconds, next: !this.grading.isSingle });
    const hasArrived = (now: object) => areGiven(items, { ...now });
    await this.grading.save({ send, hasArrived }).then(told, () => {});
  }

  /** What the labels that this teacher has written on a script are worth. */
  #ownMarks({ pages }: HeldItem): number {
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
    this.#page.shown = false;
    this.#leavePages();
    void this.grading.end();
  }

  /** The client has ended, and nobody is told. */
  lose(): void {
    this.#page.shown = false;
  }
}

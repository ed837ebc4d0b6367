import type { Photo } from '../../src/device/camera';
import type { AnswerPhotos } from '../../src/written/photos/answer_photos';
import { photoOf } from '../../src/written/photos/photo_rig';
import type { WrittenExam } from '../../src/written/written_exam';
import { allPages } from '../../src/written/written_record';
import type { Exam } from '../exams/exams';
import { isOpen, pagesOf, type ScriptPage } from '../written/scripts';
import type { Asked } from './phone';
import type { StudentsPhone } from './phones';

/** The whole script's pages, or one question's. */
type Place = number | null;

/** How many photos there are at most, so that every one has room. */
const ENOUGH = { script: 10, question: 3 };

/** How long it takes to make a photo small, in milliseconds, as on a cheap phone. */
const SHRINKING = 1500;

/** A part of all photos that nobody can take: the backend doesn't know their kind, or the phone lost them. */
const BAD = 0.12;

/** A PNG's head, which is all that the backend reads of it, and a number. */
function drawing(number: number, isPicture: boolean): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(25);
  const data = new DataView(bytes.buffer);
  data.setUint32(0, isPicture ? 0x89504e47 : 0);
  data.setUint32(16, 1200);
  data.setUint32(20, 1600);
  bytes[24] = number;
  return bytes;
}

const later = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** A student who writes an exam on paper: does with the client's models what the exam's page does. */
export class Photographer {
  /** All photos that were taken, in their order. */
  readonly #taken: { number: number; place: Place; isLate: boolean; isBad: boolean }[] = [];
  /** Those that were to be taken away again. Where the line broke they may be there all the same. */
  readonly #unwanted = new Set<number>();
  /** What the phone's camera has handed over, until the client has taken it: by name, with its owner. */
  readonly #handed = new Map<string, { owner: string; bytes: Uint8Array<ArrayBuffer> | null }>();
  #exam!: WrittenExam;
  #photos!: AnswerPhotos;
  #close = () => {};
  #isAway = false;

  constructor(
    private readonly phone: StudentsPhone,
    private readonly exam: Exam,
    private readonly luck: () => number,
    /** The same student has another phone, whose photos have other numbers: neither hands the script in. */
    private readonly beside?: { first: number },
  ) {
    phone.camera = this.#picker();
    this.open();
  }

  /** The exam's page, opened or opened again. */
  open(): void {
    const { PageRoute, rootNavigator, WrittenExam, answerPhotos } = this.phone.client;
    this.#isAway = false;
    const page = new PageRoute(null, rootNavigator);
    this.#close = () => {
      this.#answer(undefined);
      page.end(undefined);
    };
    const stage = {
      get shown() {
        return page.shown;
      },
      tell: () => {},
      openPaper: async () => {},
    };
    this.#exam = new WrittenExam(this.exam.id, stage);
    this.#photos = answerPhotos(this.#exam, page);
    void this.#exam.load().then(this.#photos.recoverLostPhotos);
  }

  /** To the question whether the script goes in without a photo that can't be taken. */
  #answer(yes: boolean | undefined): void {
    for (const { layer } of this.phone.client.stagedLayers.now) layer.close(yes);
  }

  /** Away, where no camera covers the page, and back at once or with the next press. */
  leave(): void {
    if (this.#photos.picking.now) return;
    this.#close();
    this.#isAway = true;
    if (this.luck() < 0.5) this.open();
  }

  /** The client has started anew, perhaps at another page. */
  startAnew(): void {
    void this.phone.client.takeUpPhotos();
    this.#isAway = true;
    if (this.luck() < 0.5) this.open();
  }

  /** The phone's own: it tells each run of the client once of each photo. */
  #picker() {
    const hand = (names: string[], told: Set<string>): Photo[] =>
      names.flatMap((name) => {
        const photo = this.#handed.get(name);
        if (!photo || told.has(name)) return [];
        told.add(name);
        const { bytes } = photo;
        const { read, drop } = photoOf(bytes ?? '', name, () => this.#handed.delete(name));
        const readSlowly = async () => {
          await later(this.luck() * SHRINKING);
          if (!bytes) throw new Error(`No photo at ${name}`);
          return read();
        };
        return { read: readSlowly, drop };
      });
    const shoot = async (owner: string, count: number, told: Set<string>) => {
      const names = Array.from({ length: count }, () => this.#shoot(owner));
      await later(this.luck() * SHRINKING);
      return hand(names, told);
    };
    const namesOf = (owner: string) =>
      [...this.#handed.keys()].filter((name) => this.#handed.get(name)?.owner === owner);
    return {
      take: ({ owner }: Asked, told: Set<string>) => shoot(owner, 1, told),
      choose: ({ owner, several }: Asked, told: Set<string>) => shoot(owner, several ? 2 : 1, told),
      lost: async ({ owner }: Asked, told: Set<string>) => hand(namesOf(owner), told),
    };
  }

  get #script() {
    const { world, person } = this.phone;
    return world.scripts.find(
      ({ examId, personId }) => examId === this.exam.id && personId === person.id,
    );
  }

  #shoot(owner: string): string {
    const number = (this.beside?.first ?? 1) + this.#taken.length;
    // Who has not heard that the script is handed in may go on, and reads that it is too late.
    const isLate = this.#script !== undefined && !isOpen(this.#script);
    const isBad = this.luck() < BAD;
    this.#taken.push({ number, place: Number(owner.split('-')[2]) || null, isLate, isBad });
    const name = `${number}.png`;
    const isLost = isBad && this.luck() < 0.5;
    this.#handed.set(name, { owner, bytes: isLost ? null : drawing(number, !isBad) });
    return name;
  }

  /** Presses one of the buttons that the page shows. */
  act(): void {
    if (this.#isAway) this.open();
    this.#answer(this.luck() < 0.3);
    const record = this.#exam.record.now;
    if (!record) void this.#exam.load();
    else if (record.needsStart) void this.#exam.start();
    else if (record.canUpload) this.#press(record.questions.map(({ id }) => id));
  }

  #press(questions: readonly number[]): void {
    const photos = this.#photos;
    const { luck } = this;
    const left = (place: Place, most: number) =>
      most - this.#taken.filter((photo) => photo.place === place).length;
    const question = questions[Math.floor(luck() * questions.length)]!;
    const room = left(null, ENOUGH.script);
    const way = luck();
    if (way < 0.35 && room > 0) void photos.shootGeneral();
    else if (way < 0.5 && room > 1) void photos.pickMany();
    else if (way < 0.75 && left(question, ENOUGH.question) > 0) {
      void photos.pick(question, luck() < 0.5 ? 'camera' : 'gallery');
    } else if (way < 0.79) this.#takeAway();
    else if (way < 0.81) void photos.sendWaiting();
    else if (way < 0.85) void photos.sendRefused();
    else if (way > 0.92 && !this.#rests && !this.beside) void photos.handIn();
  }

  /** A photo that waits, or a page that is there. The next press answers the question that comes up. */
  #takeAway(): void {
    const photos = this.#photos;
    const [photo] = photos.waiting.now;
    if (this.#rests) return;
    if (photo) {
      this.#unwanted.add(Number.parseInt(photo.file.name, 10));
      void photos.giveUp(photo);
      return;
    }
    const pages = allPages(this.#exam.record.now!);
    const id = pages[Math.floor(this.luck() * pages.length)];
    const page = this.phone.world.scriptPages.find((page) => page.id === id);
    const number = page && this.#numberOf(page);
    // The other phone's pages are left to its own hand.
    if (!this.#taken.some((one) => one.number === number)) return;
    this.#unwanted.add(number!);
    void photos.removePage(id!);
  }

  #numberOf({ fileId }: ScriptPage): number {
    return this.phone.world.keptFiles.find(({ id }) => id === fileId)!.bytes[24]!;
  }

  /** The button to hand in does while photos are on their way. */
  get #rests(): boolean {
    const { general, questions, picking } = this.#photos;
    const isSending = general.now !== null || questions.now.size > 0;
    return this.#exam.busy.now || isSending || picking.now || !this.#hasPages;
  }

  get #hasPages(): boolean {
    return this.#taken.some(({ number, isBad }) => !isBad && !this.#unwanted.has(number));
  }

  /** One more press on the way to a script that has all photos of this phone. Whether it does. */
  sendRest(): boolean {
    const { taken, there } = this.compare();
    const isThere = taken.every(({ number }) => there.some((page) => page.number === number));
    if (isThere && !this.#photos.picking.now) return true;
    if (this.#isAway || !this.#exam.record.now) this.open();
    else if (!this.#rests) void this.#photos.sendWaiting();
    return false;
  }

  /** One more press on the way to a script that was handed in. Whether it is. */
  finish(): boolean {
    this.#answer(true);
    const record = this.#exam.record.now;
    if (record?.handedIn) return true;
    if (this.#isAway || !record || record.needsStart) this.act();
    else if (!this.#hasPages) void this.#photos.shootGeneral();
    else if (!this.#rests) void this.#photos.handIn();
    return false;
  }

  /** The photos as they were taken, place by place, and as the backend has them. */
  compare() {
    const { world } = this.phone;
    const pages = this.#script ? pagesOf(world, this.#script) : [];
    const there = pages.map((page) => ({ number: this.#numberOf(page), place: page.questionId }));
    const inTime = this.#taken.filter(
      ({ number, isLate, isBad }) =>
        !(isLate || isBad) &&
        (!this.#unwanted.has(number) || there.some((page) => page.number === number)),
    );
    const isOwn = ({ number }: { number: number }) =>
      !this.beside || this.#taken.some((one) => one.number === number);
    return {
      taken: byPlace(inTime.map(({ number, place }) => ({ number, place }))),
      there: byPlace(there.filter(isOwn)),
    };
  }
}

const byPlace = <Shot extends { place: Place }>(shots: readonly Shot[]): Shot[] =>
  shots.toSorted((a, b) => (a.place ?? 0) - (b.place ?? 0));

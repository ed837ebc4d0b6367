import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { inTurn } from '../../device/in_turn';
import { lastingTexts } from '../../device/lasting_texts';
import { Retries } from '../../device/retries';
import { type WaitingPhoto, waitingPhotos } from '../../device/waiting_photos';
import { withLimit } from '../../util/failure';
import { asId, asMap, asText, type JsonMap } from '../../util/parse';
import { waitingFor } from '../../util/waiting';
import type { WrittenExam } from '../written_exam';
import { allPages, lateReason, placesOf, type WrittenRecord } from '../written_record';
import { ArrivedPhotos } from './arrived_photos';
import { type Picker, UNREADABLE } from './coming_photos';
import { OwnPages } from './own_pages';
import { PhotoNews } from './photo_news';
import { isAnswer, isRefusal, isShut } from './photo_refusals';
import { PhotoShelf } from './photo_shelf';
import { WAITING } from './photos_wait';
import type { Sent } from './sent';

/** The exam's page, as far as photos need it. */
interface Stage {
  readonly exam: WrittenExam;
  readonly shown: boolean;
  tell(sent: Sent): void;
}

/**
 * How long, in milliseconds, the backend may still be at a photo whose sender has heard that the line broke.
 */
const A_MOMENT = 1000;

/**
 * How long, in milliseconds, photos wait for the record. Behind another page's request that hangs it takes
 * 20 seconds.
 */
const PATIENCE = 30_000;

/** Who uses the client; 0 where nobody knows. */
export const personNow = (): number => Api.person ?? 0;

/**
 * The photos of one script that the backend doesn't have yet. They wait on the device until they have
 * arrived or are given up, and go out one after the other, the oldest first: also when nobody sees the
 * exam's page any more, but only while the person who took them uses the client.
 */
export class PhotoOutbox {
  readonly #person = personNow();
  readonly shelf: PhotoShelf;
  readonly #own: OwnPages;
  readonly #news = new PhotoNews();
  readonly #retries = new Retries(() => void this.goOn());
  /** The last one counts: a link may open the exam over itself. */
  #stages: readonly Stage[] = [];
  #stage: Stage;

  #last: Promise<unknown> = Promise.resolve();
  #goingUp: { id: number; end: Promise<void> } | null = null;

  readonly #arrived = new ArrivedPhotos();
  /** Photos have arrived since the record was last heard. */
  #isBehind = false;

  constructor(
    exam: WrittenExam,
    private readonly calls: Pick<
      typeof WrittenApi,
      'writtenUploadPage' | 'writtenRemovePage'
    > = WrittenApi,
    private readonly device = { photos: waitingPhotos, texts: lastingTexts },
  ) {
    this.#stage = { exam, shown: false, tell: () => {} };
    this.shelf = new PhotoShelf(`${this.#person}-${exam.id}`, device.photos);
    this.#own = new OwnPages(`sent_pages:${this.shelf.owner}`, device.texts);
  }

  /** The exam's page is there, and tells what happens to its photos until it is left. */
  join(stage: Stage, picker: Picker): void {
    this.shelf.coming.picker = picker;
    this.#stages = [...this.#stages, stage];
    this.#goOnAt(stage);
  }

  #goOnAt(stage: Stage): void {
    void stage.exam.follow(this.#exam);
    this.#stage = stage;
  }

  /** The student has left this page, or opened another one above it, and goes on with the exam there. */
  isElsewhere(stage: Stage): boolean {
    return stage !== this.#stage && this.#stage.shown;
  }

  /** It has been left, and the photos go on. */
  leave(stage: Stage): void {
    this.#stages = this.#stages.filter((other) => other !== stage);
    if (stage !== this.#stage) return;
    const below = this.#stages.at(-1);
    if (below) {
      this.#goOnAt(below);
      void below.exam.load();
      return;
    }
    if (this.shelf.left > 0) this.expect();
    // The next person on this phone reads nothing of them.
    if (this.isOwn) this.#news.leave(this.shelf.left, this.#exam.busy.now);
  }

  get #exam(): WrittenExam {
    return this.#stage.exam;
  }

  get isOwn(): boolean {
    return personNow() === this.#person;
  }

  async drop(photo: Pick<WaitingPhoto, 'id'>): Promise<void> {
    await this.shelf.drop(photo);
    this.#tidy();
  }

  /** Nobody wants it any more. Answers the page that it has become since it was seen to wait. */
  async giveUp(photo: WaitingPhoto): Promise<number | undefined> {
    if (this.#goingUp?.id === photo.id) await this.#goingUp.end.catch(() => {});
    await this.drop(photo);
    return this.#arrived.pageOf(photo);
  }

  /** Photos may come now, also after the client was ended under the open camera. */
  expect(): void {
    this.device.texts.write(WAITING + this.shelf.owner, '');
  }

  /** Nothing waits here any more. */
  #tidy(): void {
    if (this.shelf.isEmpty) this.device.texts.remove(WAITING + this.shelf.owner);
  }

  /** Goes on with what the client left when it was ended. */
  async takeUp(): Promise<void> {
    const record = this.#exam.record.now;
    this.#isBehind ||= record === null;
    await this.shelf.coming.recover(placesOf(record));
    await this.shelf.refresh();
    await this.goOn();
  }

  /** What was refused is tried once more with the rest. */
  async sendAgain(): Promise<Sent> {
    this.shelf.forgive();
    return this.send();
  }

  /** Sends all that waits, once what is on its way already has gone. Never fails. */
  send(isAsked = true): Promise<Sent> {
    const end = isAsked ? this.shelf.progress.begin() : () => {};
    const sending = this.#last.then(async () => {
      const sent = await this.#sendAll();
      end();
      this.#end(sent, isAsked);
      return sent;
    });
    this.#last = sending;
    return sending;
  }

  /** The line may be back, or the person who took the photos. */
  readonly goOn = async (): Promise<void> => {
    const isSignedIn = this.#person === 0 || Api.I.token !== null;
    if (!this.isOwn || !isSignedIn) return;
    if (this.shelf.left > 0) await this.send(false);
    else if (this.#isBehind || this.#arrived.mayBeTwice) await this.#catchUp();
  };

  #end(sent: Sent, isAsked: boolean): void {
    // Whoever uses the client now has nothing to do with it.
    if (!this.isOwn) return;
    if (sent.count > 0) void this.#catchUp();
    if (this.shelf.left > 0 && !sent.isLate) this.#retries.lost();
    this.#tidy();
    if (!this.#stage.shown) this.#news.ended(this.shelf.left, this.shelf.refused.now, sent);
    // Who hands the script in hears what comes of that.
    else if (!this.#exam.busy.now && (isAsked || sent.count + sent.refusals.length > 0)) {
      this.#stage.tell(sent);
    }
  }

  /** The pages that have arrived are shown already. The backend's own word for it may take a while. */
  async #catchUp(): Promise<void> {
    this.#isBehind = true;
    try {
      await this.#heard(await this.#exam.look());
      this.#tidy();
      if (this.shelf.left > 0) this.#retries.lost();
    } catch (failure) {
      if (!isShut(failure)) this.#retries.lost();
    }
  }

  async #heard(record: WrittenRecord): Promise<WrittenRecord> {
    this.#isBehind = false;
    this.#retries.rest();
    await this.shelf.coming.recover(placesOf(record));
    await this.#dropDoubles(record);
    return record;
  }

  async #dropDoubles(record: WrittenRecord): Promise<void> {
    const doubles = await this.#arrived.doubles(record);
    if (doubles.length === 0) return;
    const { id } = this.#exam;
    // Where it fails, the next record has them again.
    const drop = (page: number) => this.calls.writtenRemovePage(id, page).catch(() => {});
    await Promise.all(doubles.map(drop));
    await this.#exam.load();
  }

  /** Only between two photos can a record tell what has become of the last one. */
  async #look(): Promise<WrittenRecord> {
    const waits = new AbortController();
    const asked = waitingFor(waits.signal, this.#exam.look);
    // One that hangs is given up, or the browser would hold the next one back for it.
    const record = await withLimit(asked, PATIENCE).finally(() => waits.abort());
    this.#arrived.see(allPages(record));
    await this.#own.find(record, this.shelf.waiting.now, (photo, page) => {
      this.#arrived.add(photo, page);
      return this.drop(photo);
    });
    return this.#heard(record);
  }

  async #sendAll(): Promise<Sent> {
    const nothing = { count: 0, known: 0, flag: '', failure: null, isLate: false };
    const sent: Sent = { ...nothing, refusals: [] };
    const before = this.shelf.coming.aside;
    try {
      await inTurn(`photos ${this.shelf.owner}`, () => this.#sendEach(sent));
    } catch (failure) {
      sent.failure = Api.errorMessage(failure);
    }
    while (this.shelf.coming.places.length > 0) await this.shelf.coming.next();
    const aside = this.shelf.coming.aside.filter((photo) => !before.includes(photo));
    sent.refusals.push(...aside.map(({ reason }) => reason));
    return sent;
  }

  async #sendEach(sent: Sent): Promise<void> {
    await Promise.all([this.shelf.refresh(), this.#own.read()]);
    if (this.#own.isUnsure) await new Promise((done) => setTimeout(done, A_MOMENT));
    if ((this.shelf.left === 0 && !this.#arrived.mayBeTwice) || !this.isOwn) return;
    const record = await this.#look().catch((failure) => {
      sent.isLate = isShut(failure);
      throw failure;
    });
    if (record.needsStart || !record.canUpload) {
      Object.assign(sent, { isLate: true, failure: lateReason(record) });
      return;
    }
    const end = this.shelf.progress.begin();
    try {
      for (let photo = await this.#next(); photo; photo = await this.#next()) {
        this.shelf.progress.start(photo.place);
        this.#goingUp = { id: photo.id, end: this.#upload(photo, sent) };
        await this.#goingUp.end;
        this.shelf.progress.end(photo.place);
      }
    } finally {
      end();
    }
  }

  async #next(): Promise<WaitingPhoto | undefined> {
    while (this.shelf.waiting.now.length === 0 && this.shelf.coming.places.length > 0)
      await this.shelf.coming.next();
    return this.isOwn ? this.shelf.waiting.now[0] : undefined;
  }

  async #upload(photo: WaitingPhoto, sent: Sent): Promise<void> {
    const { id, place, file } = photo;
    const bytes = await file.arrayBuffer().catch(() => null);
    if (!bytes) return this.#refuse(photo, UNREADABLE, sent);
    if (await this.#arrived.has(photo)) {
      sent.known += 1;
      return this.drop(photo);
    }
    // Somebody else may have signed in just now.
    if (!this.isOwn) return;
    if (this.#own.isUnsure) this.#arrived.repeat(photo);
    this.#own.sending(id, this.#arrived.there);
    try {
      const reply = await this.calls.writtenUploadPage(
        this.#exam.id,
        place,
        new Uint8Array(bytes),
        file.name || 'page.jpg',
        (gone, total) => {
          this.#own.progress(gone, total);
          if (total > 0) this.shelf.progress.sent(gone / total);
        },
      );
      await this.#keepPage(photo, asMap(reply.page));
      sent.flag ||= asText(asMap(reply.page).quality_flag);
    } catch (failure) {
      if (isAnswer(failure)) this.#own.ended();
      if (isRefusal(failure)) return this.#refuse(photo, Api.errorMessage(failure), sent);
      // It may have arrived: sent again, it would be there twice.
      if (!isAnswer(failure) && this.isOwn) await this.#look().catch(() => {});
      if (this.shelf.waiting.now.some((other) => other.id === id)) throw failure;
    }
    sent.count += 1;
  }

  #refuse(photo: WaitingPhoto, reason: string, sent: Sent): void {
    sent.refusals.push(reason);
    this.shelf.refuse(photo, reason);
  }

  /** The backend has the photo: it counts from now on, whatever becomes of the next look at the record. */
  async #keepPage(photo: WaitingPhoto, page: JsonMap): Promise<void> {
    const id = asId(page.id);
    this.#exam.addPage(photo.place, { ...page, id: id ?? -photo.id }, photo.file);
    await this.drop(photo);
    this.#own.arrived(id);
    if (id !== null) this.#arrived.add(photo, id);
  }

  /** This page is being taken away: its photo may come again. */
  forget(page: number): void {
    this.#arrived.forget(page);
  }
}

import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { inTurn } from '../../device/in_turn';
import { lastingTexts } from '../../device/lasting_texts';
import { type WaitingPhoto, waitingPhotos } from '../../device/waiting_photos';
import { ResumeSpot } from '../../trail/resume_spot';
import { HttpFailure } from '../../util/failure';
import { asId, asMap, asText, type JsonMap } from '../../util/parse';
import { Retry } from '../../util/retry';
import { Value } from '../../util/value';
import type { WrittenExam } from '../written_exam';
import { allPages, lateReason, type Place, placesOf, type WrittenRecord } from '../written_record';
import { ComingPhotos, isSame, type Picker, type RefusedPhoto, UNREADABLE } from './coming_photos';
import { OwnPages } from './own_pages';
import { PhotoNews } from './photo_news';
import { PhotoProgress } from './photo_progress';
import { WAITING } from './photos_wait';
import type { Sent } from './sent';

/** The exam's page, as far as photos need it. */
interface Stage {
  readonly shown: boolean;
  tell(sent: Sent): void;
}

/** These say no to who asks, or to the moment, and nothing of the photo. */
const NOT_THE_PHOTO = [401, 403, 408, 409, 429];

const isAnswer = (failure: unknown): failure is HttpFailure =>
  failure instanceof HttpFailure && failure.status !== null && failure.status < 500;

const isRefusal = (failure: unknown): failure is HttpFailure =>
  isAnswer(failure) && !NOT_THE_PHOTO.includes(failure.status!);

/** Who uses the client; 0 where nobody knows. */
export const personNow = (): number => ResumeSpot.person ?? 0;

const idsOf = (photos: readonly WaitingPhoto[]) => photos.map(({ id }) => id).join();

/**
 * The photos of one script that the backend doesn't have yet. They wait on the device until they have
 * arrived or are given up, and go out one after the other, the oldest first: also when nobody sees the
 * exam's page any more, but only while the person who took them uses the client.
 */
export class PhotoOutbox {
  readonly waiting = new Value<readonly WaitingPhoto[]>([]);
  readonly refused = new Value<readonly RefusedPhoto[]>([]);
  /** Another exam, or another person on this phone, never gets these photos. */
  readonly owner: string;
  readonly #person = personNow();
  readonly coming: ComingPhotos;
  readonly progress = new PhotoProgress(() => [
    ...this.waiting.now.map(({ place }) => place),
    ...this.coming.places,
  ]);
  readonly #own: OwnPages;
  readonly #news = new PhotoNews();
  readonly #retry = new Retry(() => this.goOn());
  #stage: Stage = { shown: false, tell: () => {} };

  #kept: readonly WaitingPhoto[] = [];
  #reasons = new Map<number, string>();
  #last: Promise<unknown> = Promise.resolve();

  /** The pages that there are, as far as is known. */
  #there = new Set<number>();
  /** What has arrived from here, to know it when it is picked again. */
  readonly #arrived: { page: number; place: Place; file: Blob }[] = [];
  /** Photos have arrived since the record was last heard. */
  #isBehind = false;

  constructor(
    private exam: WrittenExam,
    private readonly calls: Pick<typeof WrittenApi, 'writtenUploadPage'> = WrittenApi,
    private readonly device = { photos: waitingPhotos, texts: lastingTexts },
  ) {
    this.owner = `${this.#person}-${exam.id}`;
    this.coming = new ComingPhotos(this, device.photos);
    this.#own = new OwnPages(`sent_pages:${this.owner}`, device.texts);
    void this.refresh();
  }

  /** The exam's page is there, and tells what happens to its photos until it is left. */
  join(exam: WrittenExam, stage: Stage, picker: Picker): void {
    this.exam = exam;
    this.coming.picker = picker;
    this.#stage = stage;
  }

  /** It has been left, and the photos go on. */
  leave(exam: WrittenExam): void {
    if (exam !== this.exam) return;
    if (this.left > 0) this.expect();
    this.#news.leave(this.left, exam.busy.now);
  }

  get isOwn(): boolean {
    return personNow() === this.#person;
  }

  /** Those that are still to arrive, also while they are made small. */
  get left(): number {
    return this.waiting.now.length + this.coming.places.length;
  }

  /** Reads anew what waits: another tab may have sent it. `then` is done before anybody hears of it. */
  async refresh(then = () => {}): Promise<readonly WaitingPhoto[]> {
    this.#kept = await this.device.photos.of(this.owner);
    then();
    this.#share();
    return this.#kept;
  }

  #share(): void {
    const reasonOf = ({ id }: WaitingPhoto) => this.#reasons.get(id);
    const refused = this.#kept.map((photo) => ({ ...photo, reason: reasonOf(photo) ?? '' }));
    // The page is drawn anew only where there is something new.
    const tell = <Photo extends WaitingPhoto>(value: Value<readonly Photo[]>, now: Photo[]) => {
      if (idsOf(value.now) !== idsOf(now)) value.now = now;
    };
    tell(
      this.waiting,
      this.#kept.filter((photo) => reasonOf(photo) === undefined),
    );
    tell(this.refused, [...refused.filter(({ reason }) => reason), ...this.coming.aside]);
    this.progress.show();
  }

  async drop({ id }: Pick<WaitingPhoto, 'id'>): Promise<void> {
    this.coming.drop(id);
    await this.device.photos.drop({ id });
    await this.refresh();
    this.#tidy();
  }

  /** Photos may come now, also after the client was ended under the open camera. */
  expect(): void {
    this.device.texts.write(WAITING + this.owner, '');
  }

  /** Nothing waits here any more. */
  #tidy(): void {
    if (this.left + this.refused.now.length === 0) this.device.texts.remove(WAITING + this.owner);
  }

  /** Who picks a refused photo again wants it to be tried again. */
  pickedAgain({ id }: WaitingPhoto): void {
    this.#reasons.delete(id);
  }

  /** Goes on with what the client left when it was ended. */
  async takeUp(): Promise<void> {
    const record = this.exam.record.now;
    this.#isBehind ||= record === null;
    await this.coming.recover(placesOf(record));
    await this.refresh();
    await this.goOn();
  }

  /** What was refused is tried once more with the rest. */
  async sendAgain(): Promise<Sent> {
    this.#reasons.clear();
    this.coming.takeAgain();
    this.#share();
    return this.send();
  }

  /** Sends all that waits, once what is on its way already has gone. Never fails. */
  send(isAsked = true): Promise<Sent> {
    this.#retry.stop();
    const end = isAsked ? this.progress.begin() : () => {};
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
    if (this.left > 0) await this.send(false);
    else if (this.#isBehind) await this.#catchUp();
  };

  #end(sent: Sent, isAsked: boolean): void {
    if (sent.count > 0) void this.#catchUp();
    if (this.left > 0 && !sent.isLate) this.#retry.later();
    this.#tidy();
    if (!this.#stage.shown) this.#news.ended(this.left, this.refused.now, sent);
    // Who hands the script in hears what comes of that.
    else if (!this.exam.busy.now && (isAsked || sent.count + sent.refusals.length > 0)) {
      this.#stage.tell(sent);
    }
  }

  /** The pages that have arrived are shown already. The backend's own word for it may take a while. */
  async #catchUp(): Promise<void> {
    this.#isBehind = true;
    try {
      await this.#heard(await this.exam.look());
      this.#tidy();
      if (this.left > 0) this.#retry.later();
    } catch {
      this.#retry.later();
    }
  }

  async #heard(record: WrittenRecord): Promise<WrittenRecord> {
    this.#isBehind = false;
    this.#retry.over();
    await this.coming.recover(placesOf(record));
    return record;
  }

  /** Only between two photos can a record tell what has become of the last one. */
  async #look(): Promise<WrittenRecord> {
    const record = await this.exam.look();
    this.#there = new Set(allPages(record));
    const arrived = await this.#own.find(record, this.#kept);
    if (arrived) {
      this.#arrived.push({ ...arrived.photo, page: arrived.page });
      await this.drop(arrived.photo);
    }
    return this.#heard(record);
  }

  async #sendAll(): Promise<Sent> {
    const sent: Sent = { count: 0, flag: '', refusals: [], failure: null, isLate: false };
    const before = this.coming.aside;
    try {
      await inTurn(`photos ${this.owner}`, () => this.#sendEach(sent));
    } catch (failure) {
      sent.failure = Api.errorMessage(failure);
    }
    while (this.coming.places.length > 0) await this.coming.next();
    const aside = this.coming.aside.filter((photo) => !before.includes(photo));
    sent.refusals.push(...aside.map(({ reason }) => reason));
    return sent;
  }

  async #sendEach(sent: Sent): Promise<void> {
    await Promise.all([this.refresh(), this.#own.read()]);
    if (this.left === 0 || !this.isOwn) return;
    const record = await this.#look();
    if (record.needsStart || !record.canUpload) {
      Object.assign(sent, { isLate: true, failure: lateReason(record) });
      return;
    }
    const end = this.progress.begin();
    try {
      for (let photo = await this.#next(); photo; photo = await this.#next()) {
        this.progress.start(photo.place);
        await this.#upload(photo, sent);
        this.progress.end(photo.place);
      }
    } finally {
      end();
    }
  }

  async #next(): Promise<WaitingPhoto | undefined> {
    while (this.waiting.now.length === 0 && this.coming.places.length > 0) await this.coming.next();
    return this.isOwn ? this.waiting.now[0] : undefined;
  }

  async #upload(photo: WaitingPhoto, sent: Sent): Promise<void> {
    const { id, place, file } = photo;
    const bytes = await file.arrayBuffer().catch(() => null);
    if (!bytes) return this.#refuse(photo, UNREADABLE, sent);
    if (await this.#isThere(photo)) return this.drop(photo);
    this.#own.sending(id, this.#there);
    try {
      const reply = await this.calls.writtenUploadPage(
        this.exam.id,
        place,
        new Uint8Array(bytes),
        file.name || 'page.jpg',
        (gone, total) => {
          this.#own.progress(gone, total);
          if (total > 0) this.progress.sent(gone / total);
        },
      );
      await this.#keepPage(photo, asMap(reply.page));
      sent.flag ||= asText(asMap(reply.page).quality_flag);
    } catch (failure) {
      if (isAnswer(failure)) this.#own.ended();
      if (isRefusal(failure)) return this.#refuse(photo, Api.errorMessage(failure), sent);
      // It may have arrived: sent again, it would be there twice.
      if (!isAnswer(failure)) await this.#look().catch(() => {});
      if (this.waiting.now.some((other) => other.id === id)) throw failure;
    }
    sent.count += 1;
  }

  #refuse({ id }: WaitingPhoto, reason: string, sent: Sent): void {
    this.#reasons.set(id, reason);
    sent.refusals.push(reason);
    this.#share();
  }

  /** The backend has the photo: it counts from now on, whatever becomes of the next look at the record. */
  async #keepPage(photo: WaitingPhoto, page: JsonMap): Promise<void> {
    const { place, file } = photo;
    const id = asId(page.id);
    this.exam.addPage(place, { ...page, id: id ?? -photo.id }, file);
    await this.drop(photo);
    this.#own.arrived(id);
    if (id === null) return;
    this.#there.add(id);
    this.#arrived.push({ ...photo, page: id });
  }

  /** It had arrived, and was picked again. */
  async #isThere({ place, file }: WaitingPhoto): Promise<boolean> {
    for (const other of this.#arrived) {
      if (other.place !== place || !this.#there.has(other.page)) continue;
      if (await isSame(other.file, file)) return true;
    }
    return false;
  }

  /** This page was taken away: its photo may come again. */
  forget(page: number): void {
    this.#there.delete(page);
  }
}

import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { camera, type Photo } from '../../device/camera';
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
import { OwnPages } from './own_pages';
import { PhotoNews } from './photo_news';
import { WAITING } from './photos_wait';
import type { Sent } from './sent';

/** One that can't be taken stands aside, and the others go on without it. */
export interface RefusedPhoto extends WaitingPhoto {
  reason: string;
}

/** Which photo is going up, and how many there are. */
export interface UploadPosition {
  current: number;
  total: number;
}

/** The exam's page, as far as photos need it. */
interface Stage {
  readonly shown: boolean;
  tell(sent: Sent): void;
}

/** What hands over photos that came, or were not done with, when the client was ended. */
type Picker = Pick<typeof camera, 'lost'>;

/** A photo that is being made small. */
interface Coming {
  place: Place;
  end: Promise<void>;
}

const UNREADABLE = 'ছবিটি ফোন থেকে পড়া যাচ্ছে না — আবার তুলে দিন।';

/** These say no to who asks, or to the moment, and nothing of the photo. */
const NOT_THE_PHOTO = [401, 403, 408, 409, 429];

const isAnswer = (failure: unknown): failure is HttpFailure =>
  failure instanceof HttpFailure && failure.status !== null && failure.status < 500;

const isRefusal = (failure: unknown): failure is HttpFailure =>
  isAnswer(failure) && !NOT_THE_PHOTO.includes(failure.status!);

async function isSame(one: Blob, other: Blob): Promise<boolean> {
  if (one.size !== other.size) return false;
  const [a, b] = await Promise.all(
    [one, other].map(async (photo) => new Uint8Array(await photo.arrayBuffer().catch(() => []))),
  );
  return a!.length === one.size && a!.every((byte, at) => byte === b![at]);
}

const idsOf = (photos: readonly WaitingPhoto[]) => photos.map(({ id }) => id).join();

/**
 * The photos of one script that the backend doesn't have yet. They wait on the device until they have
 * arrived or are given up, and go out one after the other, the oldest first: also when nobody sees the
 * exam's page any more, but only while the person who took them uses the client.
 */
export class PhotoOutbox {
  readonly waiting = new Value<readonly WaitingPhoto[]>([]);
  readonly refused = new Value<readonly RefusedPhoto[]>([]);
  /** The whole script's photos on their way. */
  readonly general = new Value<UploadPosition | null>(null);
  /** How much of each question's photo has been sent, from 0 to 1, while it is on its way. */
  readonly questions = new Value<ReadonlyMap<number, number>>(new Map());

  /** Another exam, or another person on this phone, never gets these photos. */
  readonly owner: string;
  readonly #person = ResumeSpot.person ?? 0;
  readonly #own: OwnPages;
  readonly #news = new PhotoNews();
  readonly #retry = new Retry(() => this.goOn());
  #stage: Stage = { shown: false, tell: () => {} };

  #kept: readonly WaitingPhoto[] = [];
  #reasons = new Map<number, string>();
  /** The phone has them, but can't hand them over. */
  #unread: (RefusedPhoto & { photo: Photo })[] = [];
  #coming: readonly Coming[] = [];
  #last: Promise<unknown> = Promise.resolve();

  /** Sendings whose progress is shown. */
  #inSight = 0;
  /** How many of each place this sending is done with. */
  #done = new Map<Place, number>();
  #part: { place: Place; sent: number } | null = null;

  /** The pages that there are, as far as is known. */
  #there = new Set<number>();
  /** What has arrived from here, to know it when it is picked again. */
  #arrived: { page: number; place: Place; file: Blob }[] = [];
  /** Photos have arrived since the record was last heard. */
  #isBehind = false;
  #picker: Picker = camera;
  readonly #recovered = new Map<Place, Promise<void>>();

  constructor(
    private exam: WrittenExam,
    private readonly calls: Pick<typeof WrittenApi, 'writtenUploadPage'> = WrittenApi,
    private readonly device = { photos: waitingPhotos, texts: lastingTexts },
  ) {
    this.owner = `${this.#person}-${exam.id}`;
    this.#own = new OwnPages(`sent_pages:${this.owner}`, device.texts);
    void this.refresh();
  }

  /** The exam's page is there, and tells what happens to its photos until it is left. */
  join(exam: WrittenExam, stage: Stage, picker: Picker): void {
    this.exam = exam;
    this.#picker = picker;
    this.#stage = stage;
  }

  /** It has been left, and the photos go on. */
  leave(exam: WrittenExam): void {
    if (exam === this.exam) this.#news.leave(this.left, exam.busy.now);
  }

  get isOwn(): boolean {
    return (ResumeSpot.person ?? 0) === this.#person;
  }

  /** Those that are still to arrive, also while they are made small. */
  get left(): number {
    return this.waiting.now.length + this.#coming.length;
  }

  /** Reads anew what waits: another tab may have sent it. What has `come` is there then, or set aside. */
  async refresh(come?: Coming): Promise<void> {
    this.#kept = await this.device.photos.of(this.owner);
    this.#coming = this.#coming.filter((one) => one !== come);
    this.#share();
  }

  #share(): void {
    const refused = this.#kept.flatMap((photo) => {
      const reason = this.#reasons.get(photo.id);
      return reason === undefined ? [] : { ...photo, reason };
    });
    const waiting = this.#kept.filter(({ id }) => !this.#reasons.has(id));
    // The page is drawn anew only where there is something new.
    for (const [value, now] of [
      [this.waiting, waiting],
      [this.refused, [...refused, ...this.#unread]],
    ] as const) {
      if (idsOf(value.now) !== idsOf(now)) value.now = now as readonly RefusedPhoto[];
    }
    this.#show();
  }

  async drop({ id }: Pick<WaitingPhoto, 'id'>): Promise<void> {
    this.#unread.find((photo) => photo.id === id)?.photo.drop();
    this.#unread = this.#unread.filter((photo) => photo.id !== id);
    await this.device.photos.drop({ id });
    await this.refresh();
  }

  /** Photos may come now, also after the client was ended under the open camera. */
  expect(): void {
    this.device.texts.write(WAITING + this.owner, '');
  }

  /** Lets photos wait here. They are made small one at a time: several whole ones fill a cheap phone's memory. */
  take(photos: readonly Photo[], place: Place): void {
    if (photos.length > 0) this.expect();
    for (const photo of photos) {
      const before = this.#coming.at(-1)?.end ?? Promise.resolve();
      const one: Coming = {
        place,
        end: before.then(() => this.#take(photo, place)).then(() => this.refresh(one)),
      };
      this.#coming = [...this.#coming, one];
    }
  }

  async #take(photo: Photo, place: Place): Promise<void> {
    const { owner } = this;
    const file = await photo.read().catch(() => null);
    if (!file) {
      const id = Math.min(0, ...this.#unread.map((other) => other.id)) - 1;
      const nothing = new File([], '');
      const aside = { id, owner, place, file: nothing, isKept: false, reason: UNREADABLE, photo };
      this.#unread = [...this.#unread, aside];
      return;
    }
    await this.refresh();
    for (const other of this.#kept.filter((kept) => kept.place === place)) {
      // It was picked again, or the client was ended while it was taken in.
      if (await isSame(other.file, file)) return photo.drop();
    }
    await this.device.photos.add({ owner, place, file }, photo.drop);
  }

  /** The phone keeps what it hands over for this owner, until it is taken. */
  ownerAt(place: Place): string {
    return place === null ? this.owner : `${this.owner}-${place}`;
  }

  /** Goes on with what the client left when it was ended. */
  async takeUp(): Promise<void> {
    const record = this.exam.record.now;
    this.#isBehind ||= record === null;
    await this.recover(placesOf(record));
    await this.refresh();
    await this.goOn();
  }

  /** Takes what the phone has kept for these places since then. It goes before newer photos. */
  async recover(places: readonly Place[]): Promise<void> {
    for (const place of places) {
      const recovered = this.#recovered.get(place) ?? this.#takeLost(place);
      this.#recovered.set(place, recovered);
      await recovered;
    }
  }

  async #takeLost(place: Place): Promise<void> {
    this.take(await this.#picker.lost({ owner: this.ownerAt(place) }).catch(() => []), place);
  }

  /** What was refused is tried once more with the rest. */
  async sendAgain(): Promise<Sent> {
    const unread = this.#unread;
    this.#unread = [];
    this.#reasons.clear();
    for (const { photo, place } of unread) this.take([photo], place);
    this.#share();
    return this.send();
  }

  /** Sends all that waits, once what is on its way already has gone. Never fails. */
  send(isAsked = true): Promise<Sent> {
    this.#retry.stop();
    const seen = isAsked ? 1 : 0;
    this.#inSight += seen;
    this.#show();
    const sending = this.#last.then(async () => {
      const sent = await this.#sendAll();
      this.#inSight -= seen;
      this.#done.clear();
      this.#show();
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
    if (this.left + this.refused.now.length === 0) this.device.texts.remove(WAITING + this.owner);
    if (!this.#stage.shown) this.#news.ended(this.left, sent);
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
      if (this.left > 0) this.#retry.later();
    } catch {
      this.#retry.later();
    }
  }

  async #heard(record: WrittenRecord): Promise<WrittenRecord> {
    this.#isBehind = false;
    this.#retry.over();
    await this.recover(placesOf(record));
    return record;
  }

  /** Only between two photos can a record tell what has become of the last one. */
  async #look(): Promise<WrittenRecord> {
    const record = await this.exam.look();
    this.#there = new Set(allPages(record));
    const arrived = this.#own.find(record);
    if (arrived) await this.drop(arrived);
    return this.#heard(record);
  }

  async #sendAll(): Promise<Sent> {
    const sent: Sent = { count: 0, flag: '', refusals: [], failure: null, isLate: false };
    try {
      await inTurn(`photos ${this.owner}`, () => this.#sendEach(sent));
    } catch (failure) {
      sent.failure = Api.errorMessage(failure);
    }
    while (this.#coming.length > 0) await this.#coming[0]!.end;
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
    this.#inSight += 1;
    try {
      for (let photo = await this.#next(); photo; photo = await this.#next()) {
        this.#part = { place: photo.place, sent: 0 };
        this.#show();
        await this.#upload(photo, sent);
        this.#done.set(photo.place, (this.#done.get(photo.place) ?? 0) + 1);
      }
    } finally {
      this.#part = null;
      this.#inSight -= 1;
    }
  }

  async #next(): Promise<WaitingPhoto | undefined> {
    while (this.waiting.now.length === 0 && this.#coming.length > 0) await this.#coming[0]!.end;
    return this.isOwn ? this.waiting.now[0] : undefined;
  }

  async #upload(photo: WaitingPhoto, sent: Sent): Promise<void> {
    const { id, place, file } = photo;
    const bytes = await file.arrayBuffer().catch(() => null);
    if (!bytes) return this.#refuse(photo, UNREADABLE, sent);
    if (await this.#isThere(photo)) return this.drop(photo);
    this.#own.sending(photo);
    try {
      const reply = await this.calls.writtenUploadPage(
        this.exam.id,
        place,
        new Uint8Array(bytes),
        file.name || 'page.jpg',
        (gone, total) => this.#progress(gone, total),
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
    this.#arrived.push({ page: id, place, file });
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

  #progress(sent: number, total: number): void {
    this.#own.progress(sent, total);
    if (!this.#part || this.#part.place === null || total <= 0) return;
    this.#part.sent = sent / total;
    this.#show();
  }

  #show(): void {
    const left = new Map<Place, number>();
    if (this.#inSight > 0) {
      for (const { place } of [...this.waiting.now, ...this.#coming]) {
        left.set(place, (left.get(place) ?? 0) + 1);
      }
    }
    const done = this.#done.get(null) ?? 0;
    const general = left.get(null);
    const { now } = this.general;
    if (!general) this.general.now = null;
    else if (now?.current !== done + 1 || now.total !== done + general) {
      this.general.now = { current: done + 1, total: done + general };
    }
    const part = this.#part;
    const questions = [...left.keys()].filter((place) => place !== null);
    if (questions.length + this.questions.now.size > 0) {
      this.questions.now = new Map(
        questions.map((place) => [place, part?.place === place ? part.sent : 0]),
      );
    }
  }
}

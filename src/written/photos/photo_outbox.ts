import { Api } from '../../api/api';
import type { WrittenApi } from '../../api/written_calls';
import type { Photo } from '../../device/camera';
import { inTurn } from '../../device/in_turn';
import { lastingTexts } from '../../device/lasting_texts';
import { type WaitingPhoto, waitingPhotos } from '../../device/waiting_photos';
import { ResumeSpot } from '../../trail/resume_spot';
import { decodeJson, HttpFailure } from '../../util/failure';
import { asInt, asList, asMap, asText, isMap, type JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import type { UploadPosition, WrittenExam } from '../written_exam';
import type { WrittenRecord } from '../written_record';

/** Whose pages a photo joins: a question's, or those of the whole script. */
export type Place = number | null;

/** What came of one sending. */
export interface Sent {
  /** How many photos have arrived. */
  count: number;
  /** What the backend found wrong with the first poor one. */
  flag: string;
  /** Why it ended before the last one. */
  failure: string | null;
  /** The backend doesn't want that one: another try would end in the same way. */
  isRefused: boolean;
}

/** Whoever shows how far a sending is. */
export interface Onlooker {
  /** Asked before each photo. */
  goesOn(): boolean;
  onPhoto?(position: UploadPosition): void;
  onProgress?(sent: number, total: number): void;
}

/** The pages of one place, as the backend last told of them, and how many have arrived since. */
interface Arrived {
  pages: readonly number[];
  more: number;
}

/** An upload of which nobody has heard the end. */
interface Attempt extends Arrived {
  photo: number;
  place: Place;
}

function readAttempt(text: string | null): Attempt | null {
  const kept = decodeJson(text);
  if (!isMap(kept)) return null;
  return {
    photo: Number(kept.photo),
    place: asInt(kept.place),
    pages: asList(kept.pages).map(Number),
    more: Number(kept.more),
  };
}

function pagesAt(record: WrittenRecord, place: Place): number[] {
  const question = record.questions.find(({ id }) => id === place);
  const pages = place === null ? record.generalPages : (question?.pages ?? []);
  return pages.map(({ id }) => id);
}

/** The backend has read the request, and wants nothing of it. */
const isRefusal = (failure: unknown): boolean =>
  failure instanceof HttpFailure && failure.status !== null && failure.status < 500;

async function isSame(one: Blob, other: Blob): Promise<boolean> {
  if (one.size !== other.size) return false;
  const [a, b] = await Promise.all(
    [one, other].map(async (photo) => new Uint8Array(await photo.arrayBuffer())),
  );
  return a!.every((byte, at) => byte === b![at]);
}

/**
 * The photos of one script that the backend doesn't have yet. They wait on the device until they have
 * arrived or are given up, and go out one after the other, the oldest first.
 */
export class PhotoOutbox {
  readonly waiting = new Value<readonly WaitingPhoto[]>([]);
  #arrived: Arrived = { pages: [], more: 0 };
  #lost: Attempt | null = null;

  constructor(
    private readonly exam: WrittenExam,
    private readonly calls: Pick<typeof WrittenApi, 'writtenUploadPage'>,
    private readonly device = { photos: waitingPhotos, texts: lastingTexts },
  ) {
    void this.refresh();
  }

  /** Another exam, or another person on this phone, never gets these photos. */
  get owner(): string {
    return `${ResumeSpot.person ?? 0}-${this.exam.id}`;
  }

  at(place: Place): readonly WaitingPhoto[] {
    return this.waiting.now.filter((photo) => photo.place === place);
  }

  /** Reads anew what waits: another tab may have sent it. */
  async refresh(): Promise<void> {
    const read = await this.device.photos.of(this.owner);
    const { now } = this.waiting;
    // The page is drawn anew only where there is something new.
    const isOther = read.length !== now.length || read.some(({ id }, at) => id !== now[at]?.id);
    if (isOther) this.waiting.now = read;
  }

  async drop(photo: Pick<WaitingPhoto, 'id'>): Promise<void> {
    await this.device.photos.drop(photo);
    await this.refresh();
  }

  /**
   * Lets photos wait here; each promise ends when its photo does. They are made small one at a time:
   * several whole ones fill a cheap phone's memory.
   */
  take(photos: readonly Photo[], place: Place): Promise<void>[] {
    let last = Promise.resolve();
    return photos.map((photo) => {
      last = last.then(() => this.#take(photo, place));
      // The caller handles a failure. Here it only must not count as an uncaught one.
      last.catch(() => {});
      return last;
    });
  }

  async #take(photo: Photo, place: Place): Promise<void> {
    const file = await photo.read();
    await this.refresh();
    for (const other of this.at(place)) {
      // It was picked again, or the client was ended while it was taken in.
      if (await isSame(other.file, file)) return photo.drop();
    }
    await this.device.photos.add({ owner: this.owner, place, file }, photo.drop);
    await this.refresh();
  }

  /** Takes new photos for one place, and sends all that wait for it. Never fails. */
  send(photos: readonly Photo[], place: Place, onlooker: Onlooker): Promise<Sent> {
    const older = this.at(place).length;
    let total = older + photos.length;
    const coming = this.take(photos, place);
    const sent: Sent = { count: 0, flag: '', failure: null, isRefused: false };
    const tell = () => onlooker.onPhoto?.({ current: Math.min(sent.count + 1, total), total });
    const next = async () => {
      while (this.at(place).length === 0 && coming.length > 0) await coming.shift();
      return onlooker.goesOn() ? this.at(place)[0] : undefined;
    };
    tell();
    return inTurn(`photos ${this.owner}`, async () => {
      try {
        // One of them may be picked again, and must not come behind its twin that has just gone.
        if (older > 0) await Promise.allSettled(coming);
        await this.refresh();
        if (older > 0) total = this.at(place).length;
        await this.#look(place);
        for (let photo = await next(); photo; photo = await next()) {
          tell();
          const reply = await this.#upload(photo, onlooker);
          sent.count += 1;
          sent.flag ||= asText(asMap(reply.page).quality_flag);
        }
      } catch (failure) {
        sent.failure = Api.errorMessage(failure);
        sent.isRefused = isRefusal(failure);
      }
      await Promise.allSettled(coming);
      return sent;
    });
  }

  /** A photo whose answer was lost may have arrived: sent again, it would be there twice. */
  async #upload(photo: WaitingPhoto, { onProgress }: Onlooker): Promise<JsonMap> {
    const { id, place, file } = photo;
    const bytes = new Uint8Array(await file.arrayBuffer());
    this.#remember({ photo: id, place, ...this.#arrived });
    try {
      const name = file.name || 'page.jpg';
      const reply = await this.calls.writtenUploadPage(
        this.exam.id,
        place,
        bytes,
        name,
        onProgress,
      );
      this.#arrived.more += 1;
      await this.drop(photo);
      this.#remember(null);
      return reply;
    } catch (failure) {
      if (isRefusal(failure)) this.#remember(null);
      else await this.#look(place).catch(() => {});
      if (this.waiting.now.some((other) => other.id === id)) throw failure;
      return {};
    }
  }

  /** Learns which pages have arrived, also of an earlier visit's last upload. */
  async #look(place: Place): Promise<void> {
    const record = await this.exam.look();
    const lost = this.#lost ?? readAttempt(await this.device.texts.read(this.#key));
    if (lost) {
      const others = pagesAt(record, lost.place).filter((id) => !lost.pages.includes(id));
      if (others.length > lost.more) await this.drop({ id: lost.photo });
      this.#remember(null);
    }
    this.#arrived = { pages: pagesAt(record, place), more: 0 };
  }

  get #key(): string {
    return `photo_on_its_way:${this.owner}`;
  }

  /** Also for the next visit: the client may be ended before it hears more. */
  #remember(attempt: Attempt | null): void {
    this.#lost = attempt;
    if (attempt) this.device.texts.write(this.#key, JSON.stringify(attempt));
    else this.device.texts.remove(this.#key);
  }
}

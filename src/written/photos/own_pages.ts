import { lastingTexts } from '../../device/lasting_texts';
import { isSamePicture } from '../../device/same_picture';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { decodeJson } from '../../util/failure';
import { asFlag, asInt, asList, asMap, asText, isMap } from '../../util/parse';
import { allPages, pagesAt, type WrittenRecord } from '../written_record';

/** An upload of which nobody has heard the end. */
interface Attempt {
  photo: number;
  /** The pages that there were before it. */
  before: readonly number[];
  /** All of it went out. Until then the backend can't have it. */
  isWhole: boolean;
}

const numbersIn = (list: unknown): readonly number[] => asList(list).map(Number);

/**
 * Which pages of a script this device has sent. After a lost answer a new page may be the photo that went
 * out last, or another phone's: a photo is rather sent twice than lost.
 */
export class OwnPages {
  #pages: readonly number[] = [];
  /** How many more pages have arrived whose numbers the backend did not tell. */
  #unnamed = 0;
  #attempt: Attempt | null = null;
  /** The client was ended in the middle of the last upload. */
  #isFromBefore = false;

  constructor(
    private readonly key: string,
    private readonly texts: Pick<typeof lastingTexts, 'read' | 'write'> = lastingTexts,
  ) {}

  /** Another tab may have sent some, or the client before it was ended. */
  async read(): Promise<void> {
    const kept = asMap(decodeJson(await this.texts.read(this.key)));
    const { attempt } = kept;
    this.#isFromBefore = isMap(attempt) && this.#attempt === null;
    this.#pages = numbersIn(kept.pages);
    this.#unnamed = asInt(kept.unnamed) ?? 0;
    this.#attempt = isMap(attempt)
      ? {
          photo: Number(attempt.photo),
          before: numbersIn(attempt.before),
          isWhole: asFlag(attempt.isWhole),
        }
      : null;
  }

  /** All of the last photo may have gone out, and nobody has heard of it: the backend may be at it. */
  get isUnsure(): boolean {
    return this.#isFromBefore || this.#attempt?.isWhole === true;
  }

  sending(photo: number, before: Iterable<number>): void {
    this.#attempt = { photo, before: [...before], isWhole: false };
    this.#isFromBefore = false;
    this.#keep();
  }

  /** How far the upload is. Where nobody counts the bytes, all of them may have gone. */
  progress(sent: number, total: number): void {
    if (!this.#attempt || this.#attempt.isWhole || sent < total) return;
    this.#attempt.isWhole = true;
    this.#keep();
  }

  /** The backend has the photo, under this number. */
  arrived(page: number | null): void {
    if (page === null) this.#unnamed += 1;
    else this.#pages = [...this.#pages, page];
    this.ended();
  }

  /** The backend has said no. */
  ended(): void {
    this.#attempt = null;
    this.#keep();
  }

  /**
   * Hands over the last upload with its page, where this record shows that it has arrived without an answer.
   * Only then this is noted: the client may be ended in between.
   */
  async find(
    record: WrittenRecord,
    photos: readonly WaitingPhoto[],
    found: (photo: WaitingPhoto, page: number) => Promise<void>,
  ): Promise<void> {
    const attempt = this.#attempt;
    const there = allPages(record);
    this.#pages = this.#pages.filter((page) => there.includes(page));
    const others = there.filter((page) => !this.#pages.includes(page));
    const photo = photos.find(({ id }) => id === attempt?.photo);
    const page = attempt && photo ? await this.#pageOf(photo, attempt, record, others) : null;
    // It was dropped once its answer had come, and only this was not noted any more.
    const isHeard = attempt !== null && !photo;
    const areOwn = others.length === this.#unnamed + (isHeard || page !== null ? 1 : 0);
    if (areOwn) {
      this.#pages = [...this.#pages, ...others];
      this.#unnamed = 0;
    } else if (page !== null) this.#pages = [...this.#pages, page];
    // Where it is not there, the next look may find it.
    if (!photo || page !== null) this.#attempt = null;
    if (photo && page !== null) await found(photo, page);
    if (attempt || areOwn) this.#keep();
  }

  async #pageOf(
    { place, file }: WaitingPhoto,
    { before, isWhole }: Attempt,
    record: WrittenRecord,
    others: readonly number[],
  ): Promise<number | null> {
    const fresh = pagesAt(record, place).filter(
      ({ id }) => others.includes(id) && !before.includes(id),
    );
    const pictures = await Promise.all(
      fresh.map(async ({ id, url }) => ({ id, isSame: await isSamePicture(asText(url), file) })),
    );
    const same = pictures.find(({ isSame }) => isSame);
    if (same) return same.id;
    // Nobody could look. Then it is the photo's only where nothing else has sent any.
    const unseen = pictures.find(({ isSame }) => isSame === null);
    return unseen && isWhole && others.length === this.#unnamed + 1 ? unseen.id : null;
  }

  #keep(): void {
    const known = { pages: this.#pages, unnamed: this.#unnamed, attempt: this.#attempt };
    this.texts.write(this.key, JSON.stringify(known));
  }
}

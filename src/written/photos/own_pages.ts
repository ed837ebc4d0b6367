import { lastingTexts } from '../../device/lasting_texts';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { decodeJson } from '../../util/failure';
import { asFlag, asId, asInt, asList, asMap, isMap } from '../../util/parse';
import { allPages, pagesAt, type WrittenRecord } from '../written_record';

/** An upload of which nobody has heard the end. */
interface Attempt extends Pick<WaitingPhoto, 'id' | 'place'> {
  /** All of it went out. Before that the backend can't have it. */
  isWhole: boolean;
}

/**
 * Which pages of a script this device has sent. After a lost answer a page more than these is the photo
 * that went out last, unless something else can have sent it: then that photo is rather sent twice than
 * lost.
 */
export class OwnPages {
  #pages: readonly number[] = [];
  /** So many more have arrived, whose numbers the backend did not tell. */
  #unnamed = 0;
  #attempt: Attempt | null = null;

  constructor(
    private readonly key: string,
    private readonly texts: Pick<typeof lastingTexts, 'read' | 'write'> = lastingTexts,
  ) {}

  /** Another tab may have sent some, or the client before it was ended. */
  async read(): Promise<void> {
    const kept = asMap(decodeJson(await this.texts.read(this.key)));
    const { attempt } = kept;
    this.#pages = asList(kept.pages).map(Number);
    this.#unnamed = asInt(kept.unnamed) ?? 0;
    this.#attempt = isMap(attempt)
      ? { id: Number(attempt.id), place: asId(attempt.place), isWhole: asFlag(attempt.isWhole) }
      : null;
  }

  sending({ id, place }: Attempt | WaitingPhoto): void {
    this.#attempt = { id, place, isWhole: false };
    this.#keep();
  }

  /** How far it is. Where nobody counts the bytes, all of them may have gone. */
  progress(sent: number, total: number): void {
    if (!this.#attempt || this.#attempt.isWhole || sent < total) return;
    this.#attempt.isWhole = true;
    this.#keep();
  }

  /** The backend has it, under this number. */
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

  /** The photo of the last upload and its page, where this record shows that it has arrived without an answer. */
  find(record: WrittenRecord): { id: number; page: number } | null {
    const attempt = this.#attempt;
    const known = new Set(this.#pages);
    const isNew = (page: number) => !known.has(page);
    const others = allPages(record).filter(isNew);
    const page = attempt?.isWhole ? pagesAt(record, attempt.place).findLast(isNew) : undefined;
    const isThere = page !== undefined && others.length === this.#unnamed + 1;
    if (isThere || others.length === this.#unnamed) {
      this.#pages = [...this.#pages, ...others];
      this.#unnamed = 0;
    }
    if (attempt || others.length > 0) this.ended();
    return attempt && isThere ? { id: attempt.id, page } : null;
  }

  #keep(): void {
    const known = { pages: this.#pages, unnamed: this.#unnamed, attempt: this.#attempt };
    this.texts.write(this.key, JSON.stringify(known));
  }
}

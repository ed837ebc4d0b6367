import { isSamePicture } from '../../device/same_picture';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { asText } from '../../util/parse';
import { allPages, pagesAt, type WrittenRecord } from '../written_record';
import { isSame } from './coming_photos';

/** What has arrived from here since the client was started, and what else the script has. */
export class ArrivedPhotos {
  /** The pages that there are, as far as is known. */
  there: ReadonlySet<number> = new Set();
  #photos: readonly (WaitingPhoto & { page: number })[] = [];
  /** Photos that were sent once more, with the pages that there were by then. */
  readonly #repeated = new Map<number, ReadonlySet<number>>();

  see(pages: readonly number[]): void {
    this.there = new Set(pages);
    this.#photos = this.#photos.filter(({ page }) => this.there.has(page));
  }

  /** This page is being taken away: its photo may come again. */
  forget(page: number): void {
    this.there = new Set([...this.there].filter((other) => other !== page));
  }

  add(photo: WaitingPhoto, page: number): void {
    this.there = new Set([...this.there, page]);
    this.#photos = [...this.#photos, { ...photo, page }];
  }

  pageOf({ id }: WaitingPhoto): number | undefined {
    return this.#photos.find((photo) => photo.id === id)?.page;
  }

  /** It had arrived, and was picked again. */
  async has({ place, file }: WaitingPhoto): Promise<boolean> {
    for (const other of this.#photos) {
      if (other.place !== place || !this.there.has(other.page)) continue;
      if (await isSame(other.file, file)) return true;
    }
    return false;
  }

  /** It goes out again, and nobody knows whether its first try is only slow. */
  repeat({ id }: WaitingPhoto): void {
    this.#repeated.set(id, this.there);
  }

  get mayBeTwice(): boolean {
    return this.#repeated.size > 0;
  }

  /** Pages of this record that show a photo which is there already, as both its tries have arrived. */
  async doubles(record: WrittenRecord): Promise<number[]> {
    const doubles: number[] = [];
    for (const { id, page, place, file } of this.#photos) {
      const before = this.#repeated.get(id);
      if (!before || !allPages(record).includes(page)) continue;
      for (const other of pagesAt(record, place)) {
        const isOwn = this.#photos.some((photo) => photo.page === other.id);
        if (isOwn || before.has(other.id)) continue;
        if (await isSamePicture(asText(other.url), file)) doubles.push(other.id);
      }
    }
    return doubles;
  }
}

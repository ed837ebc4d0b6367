import type { WaitingPhoto, waitingPhotos } from '../../device/waiting_photos';
import { Value } from '../../util/value';
import { ComingPhotos, type RefusedPhoto } from './coming_photos';
import { PhotoProgress } from './photo_progress';

const idsOf = (photos: readonly WaitingPhoto[]) => photos.map(({ id }) => id).join();

/** One script's photos on the device, until they have arrived at the backend or are given up. */
export class PhotoShelf {
  readonly waiting = new Value<readonly WaitingPhoto[]>([]);
  readonly refused = new Value<readonly RefusedPhoto[]>([]);
  readonly coming: ComingPhotos;
  readonly progress = new PhotoProgress(() => [
    ...this.waiting.now.map(({ place }) => place),
    ...this.coming.places,
  ]);
  #kept: readonly WaitingPhoto[] = [];
  readonly #reasons = new Map<number, string>();

  constructor(
    /** Another exam, or another person on this phone, never gets these photos. */
    readonly owner: string,
    private readonly photos: typeof waitingPhotos,
  ) {
    this.coming = new ComingPhotos(this, photos);
    void this.refresh();
  }

  /** Those that are still to arrive, also while they are made small. */
  get left(): number {
    return this.waiting.now.length + this.coming.places.length;
  }

  get isEmpty(): boolean {
    return this.left + this.refused.now.length === 0;
  }

  /** Reads anew what waits: another tab may have sent it. `then` is done before anybody hears of it. */
  async refresh(then = () => {}): Promise<readonly WaitingPhoto[]> {
    this.#kept = await this.photos.of(this.owner);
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
    await this.photos.drop({ id });
    await this.refresh();
  }

  refuse({ id }: WaitingPhoto, reason: string): void {
    this.#reasons.set(id, reason);
    this.#share();
  }

  /** Who picks a refused photo again wants it to be tried again. */
  pickedAgain({ id }: WaitingPhoto): void {
    this.#reasons.delete(id);
  }

  /** All that was refused waits again. */
  forgive(): void {
    this.#reasons.clear();
    this.coming.takeAgain();
    this.#share();
  }
}

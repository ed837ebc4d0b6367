import { camera, type Photo } from '../../device/camera';
import { type WaitingPhoto, waitingPhotos } from '../../device/waiting_photos';
import type { Place } from '../written_record';

/** One that can't be taken stands aside, and the others go on without it. */
export interface RefusedPhoto extends WaitingPhoto {
  reason: string;
}

export const UNREADABLE = 'ছবিটি ফোন থেকে পড়া যাচ্ছে না — আবার তুলে দিন।';

/** What hands over photos that came, or were not done with, when the client was ended. */
export type Picker = Pick<typeof camera, 'lost'>;

/** One that is being made small. */
interface Coming {
  place: Place;
  end: Promise<void>;
}

export async function isSame(one: Blob, other: Blob): Promise<boolean> {
  if (one.size !== other.size) return false;
  const [a, b] = await Promise.all(
    [one, other].map(async (photo) => new Uint8Array(await photo.arrayBuffer().catch(() => []))),
  );
  return a!.length === one.size && a!.every((byte, at) => byte === b![at]);
}

/** What an outbox does with photos that come. */
interface Outbox {
  readonly owner: string;
  /** Reads what waits; `then` is done before anybody hears of it. */
  refresh(then?: () => void): Promise<readonly WaitingPhoto[]>;
  /** It is there already, and was picked once more. */
  pickedAgain(photo: WaitingPhoto): void;
}

/** Photos on their way from the phone's camera or gallery to where they wait. */
export class ComingPhotos {
  /** The phone has them, but can't hand them over. */
  aside: readonly (RefusedPhoto & { photo: Photo })[] = [];
  picker: Picker = camera;
  #coming: readonly Coming[] = [];
  readonly #recovered = new Map<Place, Promise<void>>();

  constructor(
    private readonly outbox: Outbox,
    private readonly photos: Pick<typeof waitingPhotos, 'add'> = waitingPhotos,
  ) {}

  get places(): readonly Place[] {
    return this.#coming.map(({ place }) => place);
  }

  /** Ends once the next one is there, or stands aside. */
  async next(): Promise<void> {
    await this.#coming[0]?.end;
  }

  /** They are made small one at a time: several whole ones fill a cheap phone's memory. */
  take(photos: readonly Photo[], place: Place): void {
    for (const photo of photos) {
      const before = this.#coming.at(-1)?.end ?? Promise.resolve();
      const leave = () => {
        this.#coming = this.#coming.filter((other) => other !== one);
      };
      const one: Coming = {
        place,
        end: before
          .then(() => this.#take(photo, place))
          .catch(() => this.#setAside(photo, place))
          .then(async () => void (await this.outbox.refresh(leave))),
      };
      this.#coming = [...this.#coming, one];
    }
  }

  async #take(photo: Photo, place: Place): Promise<void> {
    const { owner } = this.outbox;
    const file = await photo.read();
    for (const other of await this.outbox.refresh()) {
      // The person did it, or the client was ended while the photo was taken in.
      if (other.place !== place || !(await isSame(other.file, file))) continue;
      photo.drop();
      return this.outbox.pickedAgain(other);
    }
    await this.photos.add({ owner, place, file }, photo.drop);
  }

  #setAside(photo: Photo, place: Place): void {
    const id = Math.min(0, ...this.aside.map((other) => other.id)) - 1;
    const { owner } = this.outbox;
    const nothing = { id, owner, place, file: new File([], ''), isKept: false };
    this.aside = [...this.aside, { ...nothing, reason: UNREADABLE, photo }];
  }

  /** What stood aside is asked for once more. */
  takeAgain(): void {
    const { aside } = this;
    this.aside = [];
    for (const { photo, place } of aside) this.take([photo], place);
  }

  drop(id: number): void {
    this.aside.find((photo) => photo.id === id)?.photo.drop();
    this.aside = this.aside.filter((photo) => photo.id !== id);
  }

  /** Takes what the phone has kept for these places since the client was ended. It goes before newer photos. */
  async recover(places: readonly Place[]): Promise<void> {
    for (const place of places) {
      const recovered = this.#recovered.get(place) ?? this.#takeLost(place);
      this.#recovered.set(place, recovered);
      await recovered;
    }
  }

  /** The phone keeps what it hands over for this owner, until it is taken. */
  ownerAt(place: Place): string {
    return place === null ? this.outbox.owner : `${this.outbox.owner}-${place}`;
  }

  async #takeLost(place: Place): Promise<void> {
    this.take(await this.picker.lost({ owner: this.ownerAt(place) }).catch(() => []), place);
  }
}

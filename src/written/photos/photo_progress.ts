import { Value } from '../../util/value';
import type { Place } from '../written_record';

/** Which photo is going up, and how many there are. */
export interface UploadPosition {
  current: number;
  total: number;
}

/** How far the photos are that a student has sent, place by place. */
export class PhotoProgress {
  /** The whole script's photos on their way. */
  readonly general = new Value<UploadPosition | null>(null);
  /** How much of each question's photo has been sent, from 0 to 1, while it is on its way. */
  readonly questions = new Value<ReadonlyMap<number, number>>(new Map());

  /** Sendings that are to be seen. */
  #running = 0;
  /** How many of the whole script's photos are done with. */
  #done = 0;
  #part: { place: Place; sent: number } | null = null;

  /** `left` are the places of all photos that are still to arrive. */
  constructor(private readonly left: () => readonly Place[]) {}

  /** A sending is seen until the answered function is called. */
  begin(): () => void {
    this.#running += 1;
    this.show();
    return () => {
      this.#running -= 1;
      this.#part = null;
      if (this.#running === 0) this.#done = 0;
      this.show();
    };
  }

  /** The next photo goes up. */
  start(place: Place): void {
    this.#part = { place, sent: 0 };
    this.show();
  }

  sent(part: number): void {
    if (!this.#part || this.#part.place === null) return;
    this.#part.sent = part;
    this.show();
  }

  /** It is there, or won't be. */
  end(place: Place): void {
    if (place === null) this.#done += 1;
  }

  /** Draws nothing anew where nothing has changed. */
  show(): void {
    const left = this.#running > 0 ? this.left() : [];
    const current = this.#done + 1;
    const total = this.#done + left.filter((place) => place === null).length;
    const { now } = this.general;
    if (total < current) this.general.now = null;
    else if (now?.current !== current || now.total !== total) this.general.now = { current, total };

    const part = this.#part;
    const places = left.filter((place) => place !== null);
    if (places.length + this.questions.now.size === 0) return;
    this.questions.now = new Map(
      places.map((place) => [place, part?.place === place ? part.sent : 0]),
    );
  }
}

import type { Point } from './placement';

/** What a finger did longer ago says nothing of how fast it leaves, in milliseconds. */
const RECENT = 100;
/** A finger that has rested for this long has no speed, in milliseconds. */
const RESTED = 40;

/** How fast a pointer moves, from where it was lately. */
export class Speed {
  #samples: { at: Point; time: number }[] = [];

  add(at: Point, time: number): void {
    this.#samples = [...this.#samples.filter((one) => time - one.time <= RECENT), { at, time }];
  }

  /** In pixels a second, when it leaves at this time. */
  at(time: number): Point {
    const first = this.#samples.find((one) => time - one.time <= RECENT);
    const last = this.#samples.at(-1);
    if (!first || !last || time - last.time > RESTED || last.time <= first.time) {
      return { x: 0, y: 0 };
    }
    const passed = (last.time - first.time) / 1000;
    return { x: (last.at.x - first.at.x) / passed, y: (last.at.y - first.at.y) / passed };
  }
}

/** How long the page takes to where it was sent, in milliseconds. */
const TIME = 240;

/** Something that moves by itself, frame by frame, until it is there or something else takes over. */
export class Glide {
  #frame = 0;

  /** `step` hears how many milliseconds have passed, and answers whether it goes on. */
  run(step: (passed: number) => boolean): void {
    this.stop();
    // What held up the first frame is no part of the way.
    let start: number | undefined;
    const next = (now: number) => {
      start ??= now;
      if (step(now - start)) this.#frame = requestAnimationFrame(next);
    };
    this.#frame = requestAnimationFrame(next);
  }

  /** Fast at first, then slower; `step` hears how much of the way is done, 1 at the end. */
  ease(step: (part: number) => void): void {
    this.run((passed) => {
      const part = Math.min(1, passed / TIME);
      step(1 - (1 - part) ** 3);
      return part < 1;
    });
  }

  /** Leaves everything where it stands. */
  stop(): void {
    cancelAnimationFrame(this.#frame);
  }
}

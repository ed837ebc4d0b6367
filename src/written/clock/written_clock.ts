import { twoDigits } from '../../util/dates';
import { bn } from '../../util/digits';
import type { WrittenTimes } from '../written_record';

export type WrittenPhase = 'writing' | 'upload' | 'over';

/** What is going on at this time of the backend, and how many milliseconds it still takes. */
export function phaseAt(now: number, { endsAt, deadline, isReturned }: WrittenTimes) {
  // The deadline comes first, also where it lies before the end of the writing.
  const isWriting = !isReturned && now < endsAt.getTime();
  const phase: WrittenPhase = now >= deadline.getTime() ? 'over' : isWriting ? 'writing' : 'upload';
  const end = phase === 'writing' ? endsAt : deadline;
  return { phase, left: end.getTime() - now };
}

/** ‘১:০৫:০৯’, or ‘০৯:০৫’ below an hour. */
export function clockText(left: number): string {
  const all = Math.max(0, Math.trunc(left / 1000));
  const [hours, minutes, seconds] = [Math.trunc(all / 3600), Math.trunc(all / 60) % 60, all % 60];
  return bn(`${hours > 0 ? `${hours}:` : ''}${twoDigits(minutes)}:${twoDigits(seconds)}`);
}

/** The backend closes the script at the deadline; a moment later its record says so. */
const AFTER_DEADLINE = 2000;

interface Turns {
  writingEnded(): void;
  deadlinePassed(): void;
}

/**
 * Tells when the two times have passed. What passed before it began, it doesn't tell; a newer record may
 * set the clock back a little, and then the end of the writing comes again.
 */
export class ClockWatch {
  #writing: boolean;
  #done = false;

  constructor(
    private readonly times: WrittenTimes,
    now: number,
  ) {
    this.#writing = now < times.endsAt.getTime();
  }

  look(now: number, turns: Turns): void {
    const wasWriting = this.#writing;
    this.#writing = now < this.times.endsAt.getTime();
    if (wasWriting && !this.#writing) turns.writingEnded();
    if (this.#done || now <= this.times.deadline.getTime() + AFTER_DEADLINE) return;
    this.#done = true;
    turns.deadlinePassed();
  }
}

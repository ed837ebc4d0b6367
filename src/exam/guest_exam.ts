import type { JsonMap } from '../util/parse';

/** A visitor's attempt at a shared exam. It lives in memory only. */
export interface GuestExam {
  token: string;
  mobile: string;
  /** The whole reply that started the attempt; it stands in for the questions' reply. */
  payload: JsonMap;
  /** When that reply came, by `steadyNow()`: the clock has been running since. */
  arrived: number;
}

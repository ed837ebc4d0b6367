import type { Point } from './placement';

/** One press with a tool on the page, from the landing of the pointer to its lifting. */
export interface ToolPress {
  /** The places since the last call, in the pixels of the page's room. */
  move(way: readonly Point[]): void;
  /** `lifted` is false when the system took the pointer away. */
  end(at: Point, lifted: boolean): void;
  /**
   * It ends before its time: a second finger has landed, and now both zoom and move the page; or the
   * page or the tool has changed under it.
   */
  interrupt(by: 'finger' | 'change'): void;
}

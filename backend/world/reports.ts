/** A failure that a client reported about itself. */
export interface FailureReport {
  id: number;
  at: number;
  personId: number | null;
  /** As it was sent. */
  report: Record<string, unknown>;
}

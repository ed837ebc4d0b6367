/** A failure that a client reported about itself. */
export interface FailureReport {
  id: number;
  at: number;
  personId: number | null;
  /** As it was sent. */
  report: Record<string, unknown>;
}

/** A problem that somebody described, signed in or not. */
export interface ProblemReport {
  id: number;
  at: number;
  personId: number | null;
  /** 'NEW', 'SEEN' or 'RESOLVED'. */
  status: string;
  /** As it was sent. */
  report: Record<string, unknown>;
}

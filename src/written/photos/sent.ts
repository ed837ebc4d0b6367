/** What came of one sending of photos. */
export interface Sent {
  /** How many photos have arrived. */
  count: number;
  /** How many were there already, and had been picked once more. */
  known: number;
  /** What the backend finds wrong with the first poor one. */
  flag: string;
  /** Why some were refused, a reason for each. */
  refusals: string[];
  /** Why it ended before the last one. */
  failure: string | null;
  /** The script takes no photos any more. */
  isLate: boolean;
}

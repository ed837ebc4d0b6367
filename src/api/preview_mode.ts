import { Value } from '../util/value';

/** Reads that the backend can answer as for somebody who has bought nothing. */
const GUEST_PATHS = /^\/courses(\/\d+)?$/;

/**
 * The administrator's student view: the client shows what a student who has bought nothing sees,
 * and sends nothing that would change anything.
 */
export const PreviewMode = {
  asGuest: new Value(false),
  /** A course page switched the view on for itself: the home stays as it is. */
  fromCourse: false,
  /** The page on the screen tells of the view by itself, and how to end it. */
  isTold: new Value(false),

  get on(): boolean {
    return this.asGuest.now;
  },

  supports: (path: string): boolean => GUEST_PATHS.test(path),

  /** `fromCourse` goes last: whoever hears that the view has ended still asks where it had begun. */
  end(): void {
    this.asGuest.now = false;
    this.fromCourse = false;
  },
};

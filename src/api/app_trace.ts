import type { JsonMap } from '../util/parse';
import { openExam } from './open_exam';

const KEPT = 20;
let crumbs: { at: Date; text: string }[] = [];

/**
 * A step as a report tells it. Steps are kept as they are until there is one: a start-up has no time to
 * write them out.
 */
const written = ({ at, text }: { at: Date; text: string }) =>
  `${at.toTimeString().slice(0, 8)} ${text}`;

/** The user's last steps, sent along with every failure report. */
export const AppTrace = {
  /** The page last entered or shown. */
  route: null as string | null,

  crumb(text: string): void {
    crumbs = [...crumbs, { at: new Date(), text }].slice(-KEPT);
  },

  enter(name: string): void {
    this.route = name;
    this.crumb(`→ ${name}`);
  },

  snapshot(): JsonMap {
    return {
      build: 'dev',
      route: this.route,
      platform: 'android',
      ...(openExam.id === null ? {} : { in_exam: true, exam_event_id: openExam.id }),
      crumbs: crumbs.map(written),
    };
  },
};

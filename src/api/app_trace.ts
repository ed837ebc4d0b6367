import type { JsonMap } from '../util/parse';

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
  /** Both are set while an exam's page is open. */
  inExam: false,
  examEventId: null as number | null,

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
      ...(this.inExam ? { in_exam: true } : {}),
      ...(this.examEventId === null ? {} : { exam_event_id: this.examEventId }),
      crumbs: crumbs.map(written),
    };
  },
};

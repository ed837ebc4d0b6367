import { asFlag, asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { gateOf } from '../../widgets/exams/exam_door';

interface Soon {
  /** What matters most: an exam that runs, or else the next one. */
  first?: RecordMap;
  /** It runs, and this student need not buy anything for it: nothing stands above it. */
  isOpen: boolean;
  /** What else there is today. */
  today: RecordMap[];
}

/** The exams on the dashboard. Of those that run, those that the student may take go first. */
export function soonOf(exams: JsonMap, user: JsonMap): Soon {
  const running = asRecords(exams.running);
  const open = running.filter((exam) => gateOf(exam, user) === null);
  const gated = running.filter((exam) => !open.includes(exam));
  const [first, ...others] = [...open, ...gated, ...asRecords(exams.upcoming)];
  return {
    first,
    isOpen: open.length > 0,
    today: others.filter(({ is_today }) => asFlag(is_today)).slice(0, 5),
  };
}

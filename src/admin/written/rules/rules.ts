import { asFlag, asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';

/** The rules by which a written exam is sat, uploaded and published, as the set-up record tells them. */
export interface Rules {
  mode: string;
  durationMins: number;
  /** Whether each student's time begins when they open the exam. */
  hasOwnClock: boolean;
  /** The setting for `hasOwnClock`; null where the exam doesn't offer it. */
  ownClock: boolean | null;
  /**
   * How many minutes after the exam photos can be uploaded; null for a fixed end, or for the usual half hour.
   */
  graceMins: number | null;
  maxPages: number;
  /** The fixed end of the uploading, in words. */
  deadline: string | null;
  publishesAtOnce: boolean;
  /** When results are published; null where the backend doesn't offer a choice. */
  publishWhen: string | null;
  /** When everybody's time is over, in words. */
  overLabel: string;
}

export function readRules(record: JsonMap): Rules {
  const event = asMap(record.event);
  const mode = asText(event.mode) || 'WRITTEN';
  const durationMins = asInt(event.duration_mins) ?? 0;
  const hasClockChoice =
    'written_personal_clock' in event && mode === 'WRITTEN' && durationMins >= 1;
  return {
    mode,
    durationMins,
    hasOwnClock: asFlag(event.personal_clock),
    ownClock: hasClockChoice ? event.written_personal_clock !== false : null,
    graceMins: asInt(event.upload_grace_mins),
    maxPages: asInt(event.written_max_pages) ?? 40,
    deadline:
      event.upload_deadline == null
        ? null
        : asText(event.upload_deadline_label) || asText(event.upload_deadline),
    publishesAtOnce: event.written_auto_publish !== false,
    publishWhen:
      'written_publish_when' in event ? asText(event.written_publish_when) || 'CHECKED' : null,
    overLabel: asText(event.written_over_label),
  };
}

/** The offered numbers in their order, with the stored one among them, even if it isn't offered. */
export const withStored = (offered: readonly number[], stored: number | null): number[] =>
  [...new Set([...offered, ...(stored === null ? [] : [stored])])].sort((a, b) => a - b);

/** Which teachers get the exam's scripts. */
export interface Receivers {
  /** "exam", "course", "question" or "none". */
  source: string;
  course: string;
  ofExam: readonly number[];
  ofCourse: readonly number[];
}

const ids = (list: unknown): number[] => asList(list).flatMap((id) => asInt(id) ?? []);

export function readReceivers(record: JsonMap): Receivers {
  const { source, course, exam_checker_ids, course_checker_ids } = asMap(record.script_assign);
  return {
    source: asText(source) || 'none',
    course: asText(asMap(course).title),
    ofExam: ids(exam_checker_ids),
    ofCourse: ids(course_checker_ids),
  };
}

/** A teacher's name; the id where the console doesn't know them. */
export function nameIn(record: JsonMap, id: number): string {
  const known = asList(record.checkers)
    .map(asMap)
    .find((teacher) => asInt(teacher.id) === id);
  return asText(known?.name) || `#${id}`;
}

/** Whether the exam or its course has teachers, who also check a part without its own. */
export function hasReceivers(record: JsonMap): boolean {
  const { ofExam, ofCourse } = readReceivers(record);
  return ofExam.length + ofCourse.length > 0;
}

/** Who checks one part of each script, in words. */
export function partWho(record: JsonMap, checkerIds: readonly number[]): string {
  if (checkerIds.length > 0) return checkerIds.map((id) => nameIn(record, id)).join(', ');
  return hasReceivers(record) ? 'উপরে বাছা শিক্ষকেরা ভাগ করে' : 'কোনো শিক্ষক নেই';
}

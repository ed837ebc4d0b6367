import {
  asId,
  asInt,
  asMap,
  asText,
  isMap,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';

/** The exams of one course; those of none are a group too. */
export interface CourseGroup {
  /** The course's id as a text; empty for exams without a course. */
  key: string;
  title: string;
  exams: readonly RecordMap[];
}

const keyOf = ({ course }: JsonMap): string => asText(asMap(course).id);

/** Courses in the order in which they first come, and last the exams that belong to none. */
export function byCourse(exams: readonly RecordMap[]): CourseGroup[] {
  const keys = [...new Set(exams.map(keyOf))];
  const groups = keys.map((key) => {
    const own = exams.filter((exam) => keyOf(exam) === key);
    const { course } = own[0]!;
    const title = isMap(course) ? asText(course.title) || 'কোর্স' : 'কোর্স ছাড়া পরীক্ষা';
    return { key, title, exams: own };
  });
  return groups.toSorted((a, b) => Number(a.key === '') - Number(b.key === ''));
}

/** How far the scripts of some exams are. */
export interface ScriptCounts {
  submitted: number;
  done: number;
  pending: number;
  published: number;
}

const count = (value: unknown): number =>
  (typeof value === 'number' ? asInt(value) : asId(value)) ?? 0;

export function countScripts(exams: readonly JsonMap[]): ScriptCounts {
  const sum = (name: string) => exams.reduce((total, exam) => total + count(exam[name]), 0);
  const submitted = sum('written_submitted_count');
  const pending = sum('written_pending_count');
  const done = Math.max(0, submitted - pending);
  return { submitted, done, pending, published: sum('written_published_count') };
}

import { Api } from '../../api/api';
import { CourseApi } from '../../api/course_calls';
import { ExamApi } from '../../api/exam_calls';
import { PromoApi } from '../../api/promo_calls';
import type { JsonMap } from '../../util/parse';

/** How long, in milliseconds, an answer is kept: another tab or page may be the first to open. */
const FRESH = 60_000;

/** The exams that run or come next, and the courses. */
interface First {
  exams: Promise<JsonMap>;
  courses: Promise<unknown[]>;
}

let ahead: (First & { token: string }) | null = null;

const forget = () => {
  ahead = null;
};

function ask(): First {
  const first = { exams: ExamApi.examHubBoxes(), courses: CourseApi.courses() };
  // Whoever shows the courses handles the failure. Here it only must not count as an uncaught one.
  first.courses.catch(() => {});
  return first;
}

/** Asks for what the dashboard shows first while its code is still on the way. */
export function askAhead(): void {
  const { token } = Api.I;
  if (token === null) return;
  ahead = { ...ask(), token };
  ahead.exams.then(() => setTimeout(forget, FRESH), forget);
  PromoApi.promoSets().catch(() => {});
}

/** The answers that were asked for ahead, once and only for the person who asked; else new ones. */
export function firstAnswers(): First {
  const first = ahead?.token === Api.I.token ? ahead : ask();
  forget();
  return first;
}

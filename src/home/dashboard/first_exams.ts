import { Api } from '../../api/api';
import { ExamApi } from '../../api/exam_calls';
import { PromoApi } from '../../api/promo_calls';
import type { JsonMap } from '../../util/parse';

/** So long, in milliseconds, an answer is kept: another tab or page may be the first to open. */
const FRESH = 60_000;

let ahead: { exams: Promise<JsonMap>; token: string } | null = null;

const forget = () => {
  ahead = null;
};

/** Asks for what the dashboard shows first while its code is still on the way. */
export function askAhead(): void {
  const { token } = Api.I;
  if (token === null) return;
  const exams = ExamApi.examHubBoxes();
  ahead = { exams, token };
  exams.then(() => setTimeout(forget, FRESH), forget);
  PromoApi.promoSets().catch(() => {});
}

/** The exams that run or come next. Those asked for ahead serve once, and only who asked. */
export function soonExams(): Promise<JsonMap> {
  const exams = ahead?.token === Api.I.token ? ahead.exams : ExamApi.examHubBoxes();
  forget();
  return exams;
}

import { Api } from '../../api/api';
import type { JsonMap } from '../../util/parse';

let ahead: Promise<JsonMap> | null = null;

/** Asks for what the dashboard shows first while its code is still on the way. */
export function askAhead(): void {
  if (Api.I.token === null) return;
  ahead = Api.I.examHubBoxes();
  ahead.catch(() => {
    ahead = null;
  });
  Api.I.promoSets().catch(() => {});
}

/** The exams that run or come next. Those asked for ahead serve once. */
export function soonExams(): Promise<JsonMap> {
  const exams = ahead ?? Api.I.examHubBoxes();
  ahead = null;
  return exams;
}

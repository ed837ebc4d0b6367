import { Api } from '../../api/api';
import type { JsonMap } from '../../util/parse';

let asked: Promise<JsonMap> | null = null;

/** Asks for what the dashboard shows first while its code is still on the way. */
export function askAhead(): void {
  if (Api.I.token === null) return;
  asked = Api.I.examHubBoxes();
  // Who wants them hears of a failure.
  asked.catch(() => {});
  Api.I.promoSets().catch(() => {});
}

/** The exams that run or come next: those asked for ahead, once, and then new ones. */
export function soonExams(): Promise<JsonMap> {
  const exams = asked ?? Api.I.examHubBoxes();
  asked = null;
  return exams;
}

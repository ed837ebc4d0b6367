import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { asInt, asMap, asRecords, asText, type JsonMap } from '../../../util/parse';
import { type Look, SureRequest, unheardOr } from '../../../util/sure_request';

/** Finds another label of the same clock than there was. */
const movedClock = (read: () => Promise<string>): Look<number, string, string> => ({
  read,
  find: (_, now, before) => (before === null ? 'maybe' : now !== before ? now : null),
});

/** Gives one sitting so many minutes more, never twice, and tells what came of it. */
export async function giveTime(examId: number, sittingId: number, minutes: number) {
  const request = unheardOr(
    `sitting-time-${sittingId}`,
    () =>
      new SureRequest(
        (minutes: number) => ExamResultsDeskApi.adminExtendSession(examId, sittingId, minutes),
        movedClock(async () => {
          const { items } = await ExamResultsDeskApi.adminExamSessions(examId);
          return asText(asRecords(items).find(({ id }) => id === sittingId)?.expires_label);
        }),
      ),
  );
  const { reply, found } = await request.send(minutes);
  const end = `ঘড়ি এখন ${reply ? asText(reply.expires_label) : found}`;
  return reply?.window_moved === true ? `${end} • পরীক্ষার উইন্ডোও বাড়ানো হলো` : end;
}

/** The same for the whole exam, and for all who are writing. */
export async function giveAllTime(examId: number, minutes: number) {
  const request = unheardOr(
    `exam-time-${examId}`,
    () =>
      new SureRequest(
        (minutes: number) => ExamResultsDeskApi.adminExtendExam(examId, minutes),
        movedClock(async () => {
          const { event } = await ExamsDeskApi.adminExamPreview(examId);
          return asText(asMap(event).window_end_label);
        }),
      ),
  );
  const { reply, found } = await request.send(minutes);
  const end = `শেষ সময় এখন ${reply ? asText(reply.window_end_label) : found}`;
  const clocks = clocksIn(reply);
  return clocks > 0 ? `${end} • ${clocks} জনের ঘড়ি বাড়ানো হলো` : end;
}

const clocksIn = (reply: JsonMap | undefined): number => asInt(reply?.sessions_extended) ?? 0;

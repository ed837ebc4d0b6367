import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { asInt, asMap, asRecords, asText, type JsonMap } from '../../../util/parse';
import { type Finding, SureRequest } from '../../../util/sure_request';

/** Finds out after a lost answer whether the time was added: then the label of the clock has changed. */
const moved = (now: string, before: string | undefined): Finding<string> => {
  if (before === undefined) return 'maybe';
  return now === before ? null : now;
};

/** Is told the result, also where it is found out later. */
type Tell = (text: string) => void;

interface OwnTime {
  sittingId: number;
  minutes: number;
}

const clockIn = (register: JsonMap, sittingId: number): string =>
  asText(asRecords(register.items).find(({ id }) => id === sittingId)?.expires_label);

const ownTime = (examId: number) =>
  new SureRequest(
    ({ sittingId, minutes }: OwnTime) =>
      ExamResultsDeskApi.adminExtendSession(examId, sittingId, minutes),
    {
      read: () => ExamResultsDeskApi.adminExamSessions(examId),
      find: ({ sittingId }, now, before: JsonMap | null) =>
        moved(clockIn(now, sittingId), before ? clockIn(before, sittingId) : undefined),
    },
  );

/**
 * Gives one sitting of an exam more minutes, never twice. `register` is the list of sittings that the page
 * shows.
 */
export function useOwnTime(examId: number, register: JsonMap | undefined, tell: Tell) {
  const ends = (clock: unknown) => `ঘড়ি এখন ${asText(clock)}`;
  const request = useSureRequest(
    `own-time-${examId}`,
    () => ownTime(examId),
    (clock) => tell(ends(clock)),
    register,
  );
  return async (sittingId: number, minutes: number) => {
    const { reply, found } = await request.send({ sittingId, minutes });
    const end = ends(reply ? reply.expires_label : found);
    tell(reply?.window_moved === true ? `${end} • পরীক্ষার উইন্ডোও বাড়ানো হলো` : end);
  };
}

const allTime = (examId: number) =>
  new SureRequest((minutes: number) => ExamResultsDeskApi.adminExtendExam(examId, minutes), {
    read: async () => {
      const { event } = await ExamsDeskApi.adminExamPreview(examId);
      return asText(asMap(event).window_end_label);
    },
    find: (_, now, before: string | null) => moved(now, before ?? undefined),
  });

/** Extends a whole exam and the time of all who are writing it, never twice. */
export function useAllTime(examId: number, tell: Tell) {
  const ends = (end: unknown) => `শেষ সময় এখন ${asText(end)}`;
  const request = useSureRequest(
    `all-time-${examId}`,
    () => allTime(examId),
    (end) => tell(ends(end)),
  );
  return async (minutes: number) => {
    const { reply, found } = await request.send(minutes);
    const end = ends(reply ? reply.window_end_label : found);
    const clocks = asInt(reply?.sessions_extended) ?? 0;
    tell(clocks > 0 ? `${end} • ${clocks} জনের ঘড়ি বাড়ানো হলো` : end);
  };
}

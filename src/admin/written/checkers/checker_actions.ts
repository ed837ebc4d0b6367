import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';

/** Whether a teacher marks one question of the exam; with null, whether all questions. */
export const hasQuestion = (record: JsonMap, teacherId: number, questionId: number | null) =>
  asList(record.assignments)
    .map(asMap)
    .some(
      ({ checker_id, question_id }) =>
        asInt(checker_id) === teacherId && asInt(question_id) === questionId,
    );

/** Gives a teacher a question, or takes it away again. */
export function toggleQuestion(
  page: PageRoute,
  setup: WrittenSetup,
  teacherId: number,
  questionId: number | null,
): Promise<boolean> {
  const had = hasQuestion(setup.record ?? {}, teacherId, questionId);
  const change = `teacher ${teacherId}, question ${questionId}, ${had ? 'out' : 'in'}`;
  const send = () => setup.calls.adminWrittenAssign(setup.examId, teacherId, had, questionId);
  const isDone = (now: JsonMap) => hasQuestion(now, teacherId, questionId) !== had;
  return page.attempt(() => setup.surely(change, send, isDone));
}

/** Shares the scripts that nobody has begun out anew, so that all teachers have about the same number. */
export async function evenOut(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const sure = await confirm(page, {
    title: 'বাকি খাতা আবার সমান ভাগ করবেন?',
    text: 'যে খাতাগুলো এখনো কেউ দেখা শুরু করেননি, সেগুলো শিক্ষকদের মধ্যে নতুন করে ভাগ হবে — শেষে সবার হাতে মোটামুটি সমান খাতা। দেখা খাতা যেমন আছে তেমনই থাকবে।',
    no: 'না',
    yes: 'ভাগ করুন',
  });
  if (!sure) return;
  // After a lost answer nobody can tell whether it has worked, but the page shows by then who has which
  // script.
  await page.attempt(async () => {
    const { moved } = await setup.calls.adminWrittenRedistribute(setup.examId);
    setup.say(`${asText(moved) || '0'} টি খাতা নতুন করে ভাগ হয়েছে।`);
  });
}

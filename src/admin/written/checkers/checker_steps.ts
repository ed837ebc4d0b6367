import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import type { PageSetup } from '../page_setup';

/** Whether a teacher has one question of the exam, or all of them where none is named. */
export const hasQuestion = (record: JsonMap, teacherId: number, questionId: number | null) =>
  asList(record.assignments)
    .map(asMap)
    .some(
      ({ checker_id, question_id }) =>
        asInt(checker_id) === teacherId && asInt(question_id) === questionId,
    );

/** Gives a teacher a question, or takes it away again. */
export function toggleQuestion(
  setup: PageSetup,
  teacherId: number,
  questionId: number | null,
): Promise<void> {
  const had = hasQuestion(setup.record.now ?? {}, teacherId, questionId);
  const send = async () =>
    setup.take(await setup.calls.adminWrittenAssign(setup.examId, teacherId, had, questionId));
  return setup.once(() =>
    setup.surely(send, (now) => hasQuestion(now, teacherId, questionId) !== had),
  );
}

/** Shares the scripts that nobody has begun out anew, so that all teachers have about as many. */
export async function evenOut(page: PageRoute, setup: PageSetup): Promise<void> {
  const sure = await confirm(page, {
    title: 'বাকি খাতা আবার সমান ভাগ করবেন?',
    text: 'যে খাতাগুলো এখনো কেউ দেখা শুরু করেননি, সেগুলো শিক্ষকদের মধ্যে নতুন করে ভাগ হবে — শেষে সবার হাতে মোটামুটি সমান খাতা। দেখা খাতা যেমন আছে তেমনই থাকবে।',
    no: 'না',
    yes: 'ভাগ করুন',
  });
  if (!sure || !setup.isHere) return;
  const send = async () => {
    const record = await setup.calls.adminWrittenRedistribute(setup.examId);
    setup.take(record);
    setup.say(`${asText(record.moved) || '0'} টি খাতা নতুন করে ভাগ হয়েছে।`);
  };
  // Without an answer nobody can tell, but the page shows who has which now.
  await setup.once(() => setup.surely(send, () => false));
}

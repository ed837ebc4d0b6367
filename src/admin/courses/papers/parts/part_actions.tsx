import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { bn } from '../../../../util/digits';
import { asInt, asRecords, asText, type RecordMap } from '../../../../util/parse';
import { askToDelete } from '../../../shared/ask_to_delete';
import { withChanged } from '../../../shared/changed_record';
import { PartSheet, partTitle } from './part_sheet';

/** How many exams name a part. */
export const examsWith = (part: RecordMap): number => asInt(part.exam_count) ?? 0;

/** What is done with the parts of a course's syllabus. */
export function usePartActions(courseId: number, parts: Load<RecordMap[]>) {
  const page = usePage();
  return {
    edit: async (part?: RecordMap) => {
      await page.sheet(
        (close) => (
          <PartSheet
            courseId={courseId}
            part={part}
            place={parts.value?.length ?? 0}
            close={close}
          />
        ),
        { maxHeight: 0.96, label: partTitle(part) },
      );
    },
    /**
     * Shows or hides a part. The request needs its other texts too, and these are read anew: somebody else
     * may have changed them since the page was loaded. A pasted document is not sent, and stays as it is
     * stored.
     */
    show: async (part: RecordMap, is_visible: boolean) => {
      const { id } = part;
      const turn = (is_visible: boolean) =>
        parts.change((all) => withChanged(all, id, { is_visible }));
      turn(is_visible);
      const isSent = await page.attempt(async () => {
        const all = asRecords(await CoursesDeskApi.adminSyllabusParts(courseId));
        const { title, details, sort_order } = all.find((one) => one.id === id) ?? part;
        const said = { title: asText(title), details, sort_order, is_visible };
        await CoursesDeskApi.adminSyllabusPartUpdate(id, said);
      });
      // Where reading the texts has failed, nothing was sent: the list doesn't load anew by itself, so the
      // switch is turned back here.
      if (!isSent) turn(!is_visible);
    },
    remove: async (part: RecordMap) => {
      const exams = examsWith(part);
      const rest =
        exams > 0 ? ` ${bn(exams)}টি পরীক্ষা থেকে এই অংশের নামও সরে যাবে (পরীক্ষা মুছবে না)।` : '';
      const isGone = await askToDelete(page, {
        title: 'অংশটি মুছে ফেলবেন?',
        text: `"${asText(part.title)}" সিলেবাস থেকে মুছে যাবে।${rest}`,
        yes: 'মুছে দিন',
        remove: () => CoursesDeskApi.adminSyllabusPartDelete(part.id),
      });
      if (isGone) showSnack('অংশ মুছে ফেলা হয়েছে');
    },
  };
}

export type PartActions = ReturnType<typeof usePartActions>;

/*
 * Offers the actions on a course's folders as functions that each see their task through to the
 * message at the end. Editing waits for the dialog's result, visibility goes through `turn`, and
 * deletion asks first and then runs in `step`. All of them work on the same `load`, which holds
 * files and folders together.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { confirm } from '../../../../kit/layers/dialog';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { bn } from '../../../../util/digits';
import { asText, type RecordMap } from '../../../../util/parse';
import { step, turn } from '../steps';
import { FolderForm } from './folder_form';
import { type CourseFiles, filesIn } from './use_course_files';

/** What is done with the folders of a course's files. */
export function useFolderSteps(courseId: number, hasParts: boolean, load: Load<CourseFiles>) {
  const page = usePage();
  return {
    edit: async (folder?: RecordMap) => {
      const isSaved = await page.dialog<boolean>(
        () => (
          <FolderForm
            courseId={courseId}
            folder={folder}
            hasParts={hasParts}
            onSaved={() => void load.renew()}
          />
        ),
        { dismissible: 'back' },
      );
      // A dialog closed without saving gives nothing to announce, and by the time it closes the
      // page itself may no longer be shown.
      if (!isSaved || !page.shown) return;
      // The wording follows what the form offered: without parts, a change is announced as a new
      // name.
      if (!folder) showSnack('ফোল্ডার বানানো হলো');
      else showSnack(hasParts ? 'ফোল্ডার সংরক্ষণ হলো' : 'নাম বদলানো হলো');
    },
    // The local change replaces only the folder with this id and leaves the files as they are. It
    // takes the value as an argument, while the request always sends `visible`.
    show: (folder: RecordMap, visible: boolean) =>
      turn(
        page,
        visible,
        (is_visible) =>
          load.change((now) => ({
            ...now,
            folders: now.folders.map((one) =>
              one.id === folder.id ? { ...one, is_visible } : one,
            ),
          })),
        () =>
          CoursesDeskApi.adminCourseMaterialFolderUpdate(courseId, folder.id, {
            is_visible: visible,
          }),
      ),
    remove: async ({ id, name }: RecordMap) => {
      // Zero also where nothing is loaded, as there are then no files to count.
      const count = load.value ? filesIn(load.value, id).length : 0;
      const rest =
        count > 0
          ? `মুছে যাবে, কিন্তু ভেতরের ${bn(count)}টি ফাইল মুছবে না — "অন্যান্য"-তে চলে আসবে।`
          : 'মুছে যাবে।';
      const sure = await confirm(page, {
        title: 'ফোল্ডারটি মুছে ফেলবেন?',
        text: `"${asText(name)}" ${rest}`,
        no: 'না',
        yes: 'মুছে দিন',
        danger: true,
      });
      // Up to here nothing has been sent, so declining leaves everything as it was.
      if (!sure) return;
      await step(page, load, async () => {
        await CoursesDeskApi.adminCourseMaterialFolderDelete(courseId, id);
        return 'ফোল্ডার মুছে ফেলা হয়েছে';
      });
    },
  };
}

export type FolderSteps = ReturnType<typeof useFolderSteps>;

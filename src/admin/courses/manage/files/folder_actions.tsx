/*
 * Binds the actions on folders to a page, a course and its loaded files. Editing leaves the work
 * to `FolderForm`, showing or hiding changes the loaded value and then tells the backend, and
 * deleting asks first.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { bn } from '../../../../util/digits';
import { asText, type RecordMap } from '../../../../util/parse';
import { askToDelete } from '../../../shared/ask_to_delete';
import { withChanged } from '../../../shared/changed_record';
import { FolderForm } from './folder_form';
import { type CourseFiles, filesIn } from './use_course_files';

/** What is done with the folders of a course's files. */
export function useFolderActions(courseId: number, hasParts: boolean, load: Load<CourseFiles>) {
  const page = usePage();
  return {
    // Without a folder the form makes a new one; with one it changes that.
    edit: (folder?: RecordMap) =>
      page.dialog(() => <FolderForm courseId={courseId} folder={folder} hasParts={hasParts} />, {
        dismissible: 'back',
      }),
    show: ({ id }: RecordMap, is_visible: boolean) => {
      // Changed locally before the request goes out, so the switch needn't wait for the answer.
      load.change((now) => ({ ...now, folders: withChanged(now.folders, id, { is_visible }) }));
      return page.attempt(() =>
        CoursesDeskApi.adminCourseMaterialFolderUpdate(courseId, id, { is_visible }),
      );
    },
    remove: async ({ id, name }: RecordMap) => {
      // Counted from the loaded files, for the warning only: with 3 files inside, the text says
      // that those 3 stay and move to "অন্যান্য"; with none, it says just that the folder goes.
      const count = load.value ? filesIn(load.value, id).length : 0;
      const rest =
        count > 0
          ? `মুছে যাবে, কিন্তু ভেতরের ${bn(count)}টি ফাইল মুছবে না — "অন্যান্য"-তে চলে আসবে।`
          : 'মুছে যাবে।';
      const isGone = await askToDelete(page, {
        title: 'ফোল্ডারটি মুছে ফেলবেন?',
        text: `"${asText(name)}" ${rest}`,
        yes: 'মুছে দিন',
        remove: () => CoursesDeskApi.adminCourseMaterialFolderDelete(courseId, id),
      });
      // Nothing is announced unless `askToDelete` reports the folder gone.
      if (isGone) showSnack('ফোল্ডার মুছে ফেলা হয়েছে');
    },
  };
}

export type FolderActions = ReturnType<typeof useFolderActions>;

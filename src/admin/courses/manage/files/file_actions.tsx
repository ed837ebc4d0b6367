/*
 * Gathers what can be done with the files of a course, for the list that shows them. Adding,
 * editing, moving and copying each open a sheet that is handed what it needs and does its own
 * saving. Showing or hiding a file, and deleting one, are done from here with a request.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { openOutside } from '../../../../device/links';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { asText, type RecordMap } from '../../../../util/parse';
import { materialAddress } from '../../../../widgets/material_address';
import { askToDelete } from '../../../shared/ask_to_delete';
import { withChanged } from '../../../shared/changed_record';
import { AddFileSheet } from './add_file_sheet';
import { EditFileSheet } from './edit_file_sheet';
import { MoveFileSheet } from './move_file_sheet';
import type { CourseFiles } from './use_course_files';

/** What is done with the files of a course, which `load` holds. */
export function useFileActions(
  courseId: number,
  courses: readonly RecordMap[],
  load: Load<CourseFiles>,
) {
  const page = usePage();
  // Empty until the files have loaded, and the add sheet leaves out its folder field when there
  // are no folders.
  const folders = load.value?.folders ?? [];
  // Moving and copying share one sheet; the copy flag is all that differs.
  const transfer = (file: RecordMap, copy: boolean) =>
    page.sheet((close) => (
      <MoveFileSheet {...{ courseId, file, courses, copy }} close={() => close()} />
    ));

  return {
    open: (file: RecordMap) => {
      // openOutside reports whether the file could be opened, and a message is shown when it could
      // not.
      if (!openOutside(materialAddress(file, courseId))) showSnack('ফাইলটি খোলা গেল না');
    },
    add: (folderId: number | null = null) =>
      page.sheet((close) => (
        <AddFileSheet {...{ courseId, folders, folderId }} close={() => close()} />
      )),
    edit: (file: RecordMap) =>
      page.sheet((close) => (
        <EditFileSheet {...{ courseId, file, folders }} close={() => close()} />
      )),
    move: (file: RecordMap) => transfer(file, false),
    copy: (file: RecordMap) => transfer(file, true),
    show: ({ id }: RecordMap, is_visible: boolean) => {
      // Changes the list first, so the switch answers at once, then sends just the one field that
      // changed.
      load.change((now) => ({ ...now, files: withChanged(now.files, id, { is_visible }) }));
      return page.attempt(() =>
        CoursesDeskApi.adminCourseMaterialUpdate(courseId, id, { is_visible }),
      );
    },
    remove: async ({ id, title }: RecordMap) => {
      const isGone = await askToDelete(page, {
        title: 'ফাইলটি মুছে ফেলবেন?',
        text: `"${asText(title)}" কোর্স থেকে মুছে যাবে।`,
        yes: 'মুছে দিন',
        // Passed as a function, so the request does not start before askToDelete calls it.
        remove: () => CoursesDeskApi.adminCourseMaterialDelete(courseId, id),
      });
      if (isGone) showSnack('মুছে ফেলা হয়েছে');
    },
  };
}

export type FileActions = ReturnType<typeof useFileActions>;

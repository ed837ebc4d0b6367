/*
 * Gathers what can be done with a course's files into one object of functions, bound to the page,
 * the course and its load. Adding, editing and moving open a sheet, which gets `onSaved` to have
 * the list loaded again. Visibility goes through `turn` and deletion through `step`, which receive
 * the page and the backend call.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { openOutside } from '../../../../device/links';
import { confirm } from '../../../../kit/layers/dialog';
import { showSnack } from '../../../../kit/layers/messenger';
import type { Load } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { materialAddress } from '../../../../widgets/material_address';
import { step, turn } from '../steps';
import { AddFileSheet } from './add_file_sheet';
import { EditFileSheet } from './edit_file_sheet';
import { MoveFileSheet } from './move_file_sheet';
import type { CourseFiles } from './use_course_files';

/** What is done with the files of a course. `load` holds them, and is asked for anew after each change. */
export function useFileSteps(
  courseId: number,
  courses: readonly RecordMap[],
  load: Load<CourseFiles>,
) {
  const page = usePage();
  // Empty until the files are loaded; the sheets for adding and editing get the folders as they
  // stood at this render.
  const folders = load.value?.folders ?? [];
  const onSaved = () => void load.renew();

  // Merges `part` into the file with this id in the loaded value, without asking the backend. New
  // objects are made for the list and the changed file; the other files stay the same objects.
  const change = (id: number, part: JsonMap) =>
    load.change((now) => ({
      ...now,
      files: now.files.map((file) => (file.id === id ? { ...file, ...part } : file)),
    }));
  // Moving and copying share a sheet and differ only in the `copy` flag.
  const transfer = (file: RecordMap, copy: boolean) =>
    page.sheet((close) => (
      <MoveFileSheet {...{ courseId, file, courses, copy, onSaved }} close={() => close()} />
    ));

  return {
    open: (file: RecordMap) => {
      if (!openOutside(materialAddress(file, courseId))) showSnack('ফাইলটি খোলা গেল না');
    },
    // Called without a folder, the new file starts out in none.
    add: (folderId: number | null = null) =>
      page.sheet((close) => (
        <AddFileSheet {...{ courseId, folders, folderId, onSaved }} close={() => close()} />
      )),
    edit: (file: RecordMap) =>
      page.sheet((close) => (
        <EditFileSheet {...{ courseId, file, folders, onSaved }} close={() => close()} />
      )),
    move: (file: RecordMap) => transfer(file, false),
    copy: (file: RecordMap) => transfer(file, true),
    // `turn` gets the local change as a function of the value, so it can be applied with either
    // one, while the request is fixed to `visible`.
    show: (file: RecordMap, visible: boolean) =>
      turn(
        page,
        visible,
        (is_visible) => change(file.id, { is_visible }),
        () => CoursesDeskApi.adminCourseMaterialUpdate(courseId, file.id, { is_visible: visible }),
      ),
    remove: async ({ id, title }: RecordMap) => {
      const sure = await confirm(page, {
        title: 'ফাইলটি মুছে ফেলবেন?',
        text: `"${asText(title)}" কোর্স থেকে মুছে যাবে।`,
        no: 'না',
        yes: 'মুছে দিন',
        danger: true,
      });
      if (!sure) return;
      await step(page, load, async () => {
        // The message is returned only after the deletion has been awaited, so a failed call
        // throws before there is any success to tell.
        await CoursesDeskApi.adminCourseMaterialDelete(courseId, id);
        return 'মুছে ফেলা হয়েছে';
      });
    },
  };
}

export type FileSteps = ReturnType<typeof useFileSteps>;

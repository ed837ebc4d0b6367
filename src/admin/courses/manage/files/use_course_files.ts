import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { type Load, useLoad } from '../../../../kit/page/load';
import { asRecords, type RecordMap } from '../../../../util/parse';

/** What a course's students read, and the folders in which it lies. */
export interface CourseFiles {
  files: RecordMap[];
  folders: RecordMap[];
}

export const foldersOf = async (courseId: number): Promise<RecordMap[]> =>
  asRecords((await CoursesDeskApi.adminCourseMaterialFolders(courseId)).folders);

/** Files and folders are loaded together: a file whose folder is missing would seem to lie in none. */
export const useCourseFiles = (courseId: number): Load<CourseFiles> =>
  useLoad(async () => {
    const [files, folders] = await Promise.all([
      CoursesDeskApi.adminCourseMaterials(courseId),
      foldersOf(courseId),
    ]);
    return { files: asRecords(files), folders };
  }, [courseId]);

export const filesIn = ({ files }: CourseFiles, folderId: number): RecordMap[] =>
  files.filter(({ folder_id }) => folder_id === folderId);

/** The files that lie in no folder, or in one that has been deleted. */
export const looseFiles = ({ files, folders }: CourseFiles): RecordMap[] =>
  files.filter(({ folder_id }) => !folders.some(({ id }) => id === folder_id));

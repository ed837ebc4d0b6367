/*
 * Lays out all files of a course: the folders as cards first, then the files that lie in none of
 * them, then the buttons for adding. Both sets of actions are made here from the same `load`, and
 * handed down, so that cards and rows need no access to it themselves. What depends on the files
 * is drawn inside `LoadedPart`, while the heading stands outside and has to do without them at
 * first.
 */
import { FilePlus2, FileText, FolderPlus, FolderX } from 'lucide-react';
import { Button } from '../../../../kit/look/button';
import { Empty } from '../../../../kit/look/empty';
import { Icon } from '../../../../kit/look/icon';
import { Box, Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { Cards } from '../../../../kit/page/crash_card';
import type { Load } from '../../../../kit/page/load';
import { LongList } from '../../../../kit/page/long_list';
import { bn } from '../../../../util/digits';
import type { RecordMap } from '../../../../util/parse';
import { LoadedPart } from '../../../shared/loaded_part';
import { SectionHead } from '../../../shared/section_head';
import { planMembers } from '../plan_family';
import { useFileActions } from './file_actions';
import { FileRow } from './file_row';
import { useFolderActions } from './folder_actions';
import { FolderCard } from './folder_card';
import { type CourseFiles, filesIn, looseFiles } from './use_course_files';

interface Props {
  course: RecordMap;
  /** Every course there is. */
  courses: readonly RecordMap[];
  /**
   * Files and folders in one load, so `value` may still be missing when the section is first
   * drawn.
   */
  files: Load<CourseFiles>;
}

/** The PDFs, pictures and links of a course, folder by folder. */
export function FileSection({ course, courses, files: load }: Props) {
  // Both hooks run on every render, loaded or not, as React wants hooks in a steady order; that is
  // why they take the whole `load` and not its value.
  const fileActions = useFileActions(course.id, courses, load);
  // A course with plan members counts as having parts, which makes the folder form ask who may see
  // a folder.
  const folderActions = useFolderActions(course.id, planMembers(course, courses).length > 0, load);
  const { value } = load;
  // With folders 1 and 2 and files in 1, null and 9, the files in null and 9 are loose. They get
  // the "অন্যান্য" heading only if there are folders too; otherwise they are the whole list and
  // need no name.
  const loose = value ? looseFiles(value) : [];
  // The buttons call their actions through arrow functions, so that the press event isn't passed
  // on as an argument: `edit` would take it for a folder to change, where no argument means a new
  // one.
  return (
    <Column gap={10}>
      <SectionHead
        icon={FileText}
        title={value ? `পিডিএফ ও নোট (${bn(value.files.length)})` : 'পিডিএফ ও নোট'}
      />
      <Text note>
        প্রশ্নব্যাংক PDF, সমাধান, লেকচার-শিট বা যেকোনো ফাইল/লিংক — শিক্ষার্থীরা কোর্সের ভেতরেই পাবে।
      </Text>
      <LoadedPart of={load}>
        {(value) => (
          <>
            {value.files.length + value.folders.length === 0 && (
              <Empty small>এখনো কোনো ফাইল যোগ করা হয়নি।</Empty>
            )}
            <Cards gap={10}>
              {value.folders.map((folder) => (
                <FolderCard
                  key={folder.id}
                  folder={folder}
                  files={filesIn(value, folder.id)}
                  actions={folderActions}
                  fileActions={fileActions}
                />
              ))}
            </Cards>
            {loose.length > 0 && value.folders.length > 0 && (
              <Row gap={8}>
                <Icon of={FolderX} size={18} color="muted" />
                <Text weight={600} color="muted">{`অন্যান্য (${bn(loose.length)})`}</Text>
              </Row>
            )}
            {loose.length > 0 && (
              <LongList>
                {loose.map((file) => (
                  <FileRow key={file.id} file={file} actions={fileActions} />
                ))}
              </LongList>
            )}
            <Row gap={10}>
              <Box grow>
                <Button
                  kind="outlined"
                  icon={<FolderPlus size={18} />}
                  onPress={() => folderActions.edit()}
                >
                  ফোল্ডার
                </Button>
              </Box>
              <Box grow={2}>
                <Button
                  kind="outlined"
                  icon={<FilePlus2 size={18} />}
                  onPress={() => fileActions.add()}
                >
                  পিডিএফ / ফাইল / লিংক
                </Button>
              </Box>
            </Row>
          </>
        )}
      </LoadedPart>
    </Column>
  );
}

/*
 * Lets a file be sent to a folder of the same or another course, as a move or as a copy. The
 * chosen course decides which folders are loaded and offered; the form then hands both choices to
 * `transferFile` and closes. The button stays disabled until those folders are there, so nothing
 * can be sent with a folder choice that was never shown.
 */
import { Copy, FolderInput } from 'lucide-react';
import { useState } from 'react';
import { Form } from '../../../../kit/fields/form';
import { Select } from '../../../../kit/fields/select';
import { Button } from '../../../../kit/look/button';
import { Box, Column } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useLoad } from '../../../../kit/page/load';
import { asText, type RecordMap } from '../../../../util/parse';
import { LoadedPart } from '../../../shared/loaded_part';
import { FolderSelect } from './folder_select';
import { transferFile } from './new_file';
import { foldersOf } from './use_course_files';

interface Props {
  courseId: number;
  file: RecordMap;
  /** Every course there is. */
  courses: readonly RecordMap[];
  /**
   * False moves the file; true leaves it in place and adds another. The texts and the icon follow
   * this flag too.
   */
  copy: boolean;
  close: () => void;
}

/** Moves or copies a file to a folder of this or of another course. */
export function MoveFileSheet({ courseId, file, courses, copy, close }: Props) {
  // `null` means the course that the file is in. That course is left out of the other choices, so
  // it can't be picked by id, and `transferFile` relies on `null` to recognise a move within the
  // course.
  const [target, setTarget] = useState<number | null>(null);
  const [folderId, setFolderId] = useState<number | null>(null);
  // In course 5, a target of `null` loads the folders of 5 and a target of 8 those of 8; each
  // change of target loads anew.
  const folders = useLoad(() => foldersOf(target ?? courseId), [target, courseId]);

  const go = async () => {
    // Closing waits for the transfer. If that fails, the error leaves `go` and the sheet stays
    // open with its choices.
    await transferFile(courseId, file, { courseId: target, folderId, copy });
    close();
  };

  return (
    <Box padding={[4, 16, 16, 16]}>
      <Form onSubmit={go}>
        <Column gap={4}>
          <Text heading={2}>{copy ? 'অন্য ফোল্ডারে কপি' : 'অন্য ফোল্ডারে সরান'}</Text>
          <Text color="muted" lines={2}>{`"${asText(file.title)}"`}</Text>
          <Text note>
            {copy
              ? 'ফাইলটি যেখানে আছে সেখানেই থাকবে, নতুন জায়গায় আরেকটি কপি বসবে।'
              : 'ফাইলটি এখান থেকে সরে গিয়ে নতুন ফোল্ডারে বসবে।'}
          </Text>
        </Column>
        <Select<number | null>
          label="কোন কোর্সে"
          choices={[
            { value: null, label: 'এই কোর্সেই' },
            ...courses
              .filter(({ id }) => id !== courseId)
              .map(({ id, title }) => ({ value: id, label: asText(title) })),
          ]}
          value={target}
          onChange={(id) => {
            // Choosing the same course again keeps the folder that was chosen in it.
            if (id !== target) setFolderId(null);
            // A folder belongs to one course, so the lines above drop it when the target changes:
            // folder 3 of course 5 would mean nothing in course 8.
            setTarget(id);
          }}
        />
        <LoadedPart of={folders}>
          {(all) => (
            <Column gap={6}>
              <FolderSelect
                label="কোন ফোল্ডারে"
                folders={all}
                value={folderId}
                onChange={setFolderId}
              />
              {all.length === 0 && (
                <Text note>{'এই কোর্সে এখনো ফোল্ডার নেই — ফাইলটি "অন্যান্য"-তে যাবে।'}</Text>
              )}
            </Column>
          )}
        </LoadedPart>
        <Button
          submit
          disabled={!folders.value}
          icon={copy ? <Copy size={18} /> : <FolderInput size={18} />}
        >
          {copy ? 'কপি করুন' : 'সরান'}
        </Button>
      </Form>
    </Box>
  );
}

/*
 * Edits the name, description and folder of a course file. The record form starts from the file
 * already known, can read it again from the server, and tracks the draft and whether it has
 * changed. Saving checks the title, sends the cleaned fields, and closes the sheet when that has
 * gone through.
 */
import { Save } from 'lucide-react';
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { Form } from '../../../../kit/fields/form';
import { TextField } from '../../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../../kit/fields/use_record_form';
import { Button } from '../../../../kit/look/button';
import { Box, Column } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useUnsaved } from '../../../../kit/page/unsaved';
import { Refusal } from '../../../../util/failure';
import { asInt, asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { CLOSE_UNSAVED } from '../../../shared/dialogs/close_unsaved';
import { RecordFailure } from '../../../shared/record_failure';
import { FolderSelect } from './folder_select';

interface Props {
  courseId: number;
  file: RecordMap;
  folders: readonly RecordMap[];
  close: () => void;
}

/** Renames a file and puts it into another folder. */
export function EditFileSheet({ courseId, file, folders, close }: Props) {
  // The read call fetches all files of the course, and recordIn is given the id to find this one
  // among them.
  const form = useRecordForm({
    known: file,
    read: recordIn(file.id, () => CoursesDeskApi.adminCourseMaterials(courseId)),
    // Turns the server's record into form fields. The empty default lets it give a usable draft
    // even when there is no record.
    draftOf: (now: JsonMap = {}) => ({
      title: asText(now.title),
      description: asText(now.description),
      folderId: asInt(now.folder_id),
    }),
    check: ({ title }) => {
      // Spaces alone don't count as a name. The second argument matches the data-key of the name
      // field, which ties the refusal to it.
      if (!title.trim()) throw new Refusal('একটি নাম দিন', 'title');
    },
  });
  const { draft, set } = form;
  useUnsaved(form.isChanged, CLOSE_UNSAVED);

  const save = async () => {
    // Cleans the text on its way out: "  Set 4 " is sent as "Set 4", and a blank description is
    // sent as null, not as an empty string.
    await form.save(({ title, description, folderId }) =>
      CoursesDeskApi.adminCourseMaterialUpdate(courseId, file.id, {
        title: title.trim(),
        description: description.trim() || null,
        folder_id: folderId,
      }),
    );
    // Not reached if the save throws, so the admin's edits stay on screen.
    close();
  };

  return (
    <Box padding={[4, 16, 16, 16]}>
      <Form onSubmit={save}>
        <Column gap={4}>
          <Text heading={2}>ফাইলের নাম বদলান</Text>
          <Text note>শিক্ষার্থী এই নামটাই দেখবে, আর ডাউনলোড করলে ফাইলটাও এই নামেই সেভ হবে।</Text>
        </Column>
        <RecordFailure of={form} />
        <TextField
          autoFocus
          label="নাম"
          value={draft.title}
          onChange={set('title')}
          data-key="title"
        />
        <TextField
          label="সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)"
          value={draft.description}
          onChange={set('description')}
        />
        <FolderSelect
          label="ফোল্ডার"
          folders={folders}
          value={draft.folderId}
          onChange={set('folderId')}
        />
        <Button submit icon={<Save size={18} />}>
          সংরক্ষণ
        </Button>
      </Form>
    </Box>
  );
}

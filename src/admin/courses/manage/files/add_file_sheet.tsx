/*
 * Shows a form that adds a PDF, a picture or a link to a course. The draft holds the text fields,
 * the kind and the folder, while the picked file is kept beside it as a File and is read just when
 * the form is saved. Saving builds the body, adds the file's content if there is one, sends it,
 * and closes the sheet after the request has succeeded.
 */
import { FileText, Image, Link, Paperclip, Save } from 'lucide-react';
import { useState } from 'react';
import { readable } from '../../../../api/desks/document_upload';
import { inBase64 } from '../../../../device/file_picker';
import { chooseFile } from '../../../../kit/fields/choose_file';
import { Form } from '../../../../kit/fields/form';
import { Segmented } from '../../../../kit/fields/segmented';
import { TextField } from '../../../../kit/fields/text_field';
import { useDraft } from '../../../../kit/fields/use_draft';
import { useSureRequest } from '../../../../kit/fields/use_sure_request';
import { Button } from '../../../../kit/look/button';
import { Box, Column } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useUnsaved } from '../../../../kit/page/unsaved';
import type { RecordMap } from '../../../../util/parse';
import { sizeLabel } from '../../../../widgets/pdf/file_size';
import { CLOSE_UNSAVED } from '../../../shared/dialogs/close_unsaved';
import { FolderSelect } from './folder_select';
import {
  type FileDraft,
  fileBody,
  fileCreation,
  LIMIT,
  mimeOf,
  sizeInKb,
  titleOf,
} from './new_file';

/**
 * Marked as const so the values stay the literal kinds that the draft accepts, not plain strings.
 */
const KINDS = [
  { value: 'pdf', label: 'PDF', icon: <FileText size={18} /> },
  { value: 'image', label: 'ছবি', icon: <Image size={18} /> },
  { value: 'link', label: 'লিংক', icon: <Link size={18} /> },
] as const;

interface Props {
  courseId: number;
  folders: readonly RecordMap[];
  /** The folder that is chosen at first. */
  folderId: number | null;
  close: () => void;
}

/** Adds a PDF, a picture or a link to a course. */
export function AddFileSheet({ courseId, folders, folderId, close }: Props) {
  // folderId seeds the draft and is not followed afterwards: the admin's own choice lives in
  // draft.folderId.
  const [draft, set] = useDraft<FileDraft>(() => ({
    kind: 'pdf',
    title: '',
    description: '',
    link: '',
    folderId,
  }));
  const { kind, title, description, link } = draft;
  const [file, setFile] = useState<File | null>(null);
  // For course 7 the request is named "file for course 7", which keeps it apart from those of
  // other courses. The last callback is empty because save closes the sheet itself once send is
  // done.
  const creation = useSureRequest(
    `file for course ${courseId}`,
    () => fileCreation(courseId),
    () => {},
  );
  // Counts a picked file or any text beyond spaces as unsaved work. Changing just the kind or the
  // folder does not, as little would be lost.
  useUnsaved(Boolean(file || title.trim() || description.trim() || link.trim()), CLOSE_UNSAVED);

  const pick = async () => {
    // A link has no file to pick, so this gives false and ends the same way as a choice that was
    // called off.
    const picked = kind !== 'link' && (await chooseFile(kind, LIMIT));
    if (!picked) return;
    setFile(picked);
    // Fills in a name from the file but never replaces one already typed; a title of spaces counts
    // as empty.
    if (!title.trim()) set('title')(titleOf(picked));
  };

  const save = async () => {
    // Comes before the file is read, so if the draft is refused here no time goes into encoding.
    const body = fileBody(draft, file);
    // Checks the kind as well as the file, so a link is never sent with file content.
    const isPicked = file && kind !== 'link';
    // Base64 text travels in the same request as the other fields. Without a file this is null or
    // false, and spreading either adds no keys, so the body goes out as it is.
    const content = isPicked && {
      data: await readable(inBase64(file)),
      mime: mimeOf(file, kind),
    };
    await creation.send({ ...body, ...content });
    // Reached when send did not throw; after a failure the sheet stays open with everything still
    // filled in.
    close();
  };

  return (
    <Box padding={[4, 16, 16, 16]}>
      <Form onSubmit={save}>
        <Text heading={2}>পিডিএফ / ফাইল / লিংক যোগ</Text>
        <Segmented
          label="ধরন"
          segments={KINDS}
          value={kind}
          onChange={(next) => {
            // A file picked as a PDF doesn't suit a picture and the other way round, so it is
            // dropped. Tapping the kind that is chosen already keeps it.
            if (next !== kind) setFile(null);
            set('kind')(next);
          }}
        />
        <TextField
          label="নাম (যেমন: সেট-৪ প্রশ্নপত্র)"
          helper="ফাইল বাছলে নামটা নিজে থেকেই বসে — ইচ্ছেমতো বদলে দিন। শিক্ষার্থী এই নামটাই দেখবে।"
          value={title}
          onChange={set('title')}
          data-key="title"
        />
        <TextField
          label="সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)"
          value={description}
          onChange={set('description')}
        />
        {folders.length > 0 && (
          <FolderSelect
            label="ফোল্ডার"
            folders={folders}
            value={draft.folderId}
            onChange={set('folderId')}
          />
        )}
        {kind === 'link' ? (
          <TextField
            label="লিংক (https://…)"
            inputMode="url"
            value={link}
            onChange={set('link')}
            data-key="link"
          />
        ) : (
          <Column gap={6}>
            {/* Not awaited: some browsers never tell that no file was chosen. */}
            <Button kind="outlined" icon={<Paperclip size={18} />} onPress={() => void pick()}>
              {file?.name ?? 'ফাইল বাছাই করুন'}
            </Button>
            {file && <Text note>{`আকার: ${sizeLabel(sizeInKb(file))}`}</Text>}
          </Column>
        )}
        <Button submit icon={<Save size={18} />}>
          যোগ করুন
        </Button>
      </Form>
    </Box>
  );
}

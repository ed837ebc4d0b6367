/*
 * Lets a document be filled in, checks it and sends it, with a file if its kind has one.
 * useRecordForm keeps the draft, and documentBody both checks it and makes what is sent. A save
 * runs through form.save into send, which changes a stored document or creates a new one. The byte
 * count in sent locks the file button, feeds the progress and silences the warning about unsaved
 * input.
 */
import { useContext, useState } from 'react';
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { chooseFile } from '../../kit/fields/choose_file';
import { Select } from '../../kit/fields/select';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../kit/fields/use_record_form';
import { showSnack } from '../../kit/layers/messenger';
import { LayerContext } from '../../kit/page/page_context';
import { useUnsaved } from '../../kit/page/unsaved';
import { errorMessage, Refusal } from '../../util/failure';
import type { RecordMap } from '../../util/parse';
import { DOCUMENT_CATEGORIES } from '../../widgets/document_categories';
import { CLOSE_UNSAVED } from '../shared/dialogs/close_unsaved';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { documentBody, draftOf, isPicked, KINDS, needsFile, type Place } from './document_draft';
import { FilePart } from './file_part';
import { FolderSelect } from './folder_select';
import { changeDocument, newDocument } from './upload/new_document';
import { usePdfLimit } from './upload/pdf_limit';
import { limitOf, PICTURE_LIMIT } from './upload/picked_files';
import { undisturbed } from './upload/undisturbed';

interface Props extends Place {
  /** The document to be changed; none for a new one. */
  document?: RecordMap;
  /** The folders of the whole library. */
  folders: readonly RecordMap[];
  /** The whole library, as the page has loaded it. */
  documents?: readonly RecordMap[];
}

/**
 * Adds a document to the library, or changes one. A tap beside it closes it also while a large file is on
 * its way: that goes on, and how it ended is told then.
 */
export function DocumentForm({ document, folders, documents, ...place }: Props) {
  // save reads the layer's shown flag after the upload, to decide whether the outcome must be told
  // outside the form.
  const layer = useContext(LayerContext)!;
  const limit = usePdfLimit();
  const form = useRecordForm({
    known: document,
    read: document && recordIn(document.id, () => DocumentsDeskApi.adminDocuments()),
    // The place only fills gaps: a stored category wins over the page's, and the page's folder
    // counts only where the record has none.
    draftOf: (now?: RecordMap) => draftOf(now, place),
    check: documentBody,
    together: [
      ['kind', 'body', 'url'],
      ['category', 'folderId'],
    ],
  });
  const { draft, set, record } = form;
  const { kind, title } = draft;
  /** The picked file, with the kind of document that it was picked for: for another kind it doesn't count. */
  const [picked, setPicked] = useState<{ kind: string; file: File } | null>(null);
  // Changing the kind hides the file without dropping it. A picked PDF gives null under 'image'
  // and counts again once the kind is back at 'pdf'.
  const file = picked?.kind === kind ? picked.file : null;
  /** How many bytes have arrived; null while nothing is being saved. */
  const [sent, setSent] = useState<number | null>(null);
  // The initialiser runs once for each opened form, so a second try at saving goes through the
  // same object as the first.
  const [creation] = useState(() =>
    newDocument(setSent, () => DocumentsDeskApi.adminDocuments(), documents),
  );
  // A picked file counts as unsaved even if no field was touched. During a save nothing does,
  // since closing the form then doesn't stop the sending.
  useUnsaved(sent === null && (file !== null || form.isChanged), CLOSE_UNSAVED);

  const most = kind === 'pdf' ? limit : PICTURE_LIMIT;
  const pick = async () => {
    const found = await chooseFile(kind === 'pdf' ? 'pdf' : 'image', limitOf(most));
    // The kind is the one from when the picker was opened, so the file stays tied to it even if
    // the kind changes meanwhile. Choosing nothing leaves an earlier pick in place.
    if (found) setPicked({ kind, file: found });
  };

  const send = async (draft: typeof form.draft, stored: RecordMap | undefined) => {
    // Uses the draft that form.save hands in, not the one on the screen. It comes before the file
    // check, so a missing title is refused before a missing file.
    const filled = { document: documentBody(draft), file };
    if (!file && needsFile(draft, stored)) throw new Refusal('ফাইল বেছে নিন');
    await undisturbed<unknown>(() =>
      stored ? changeDocument(filled, stored, setSent) : creation.send(filled),
    );
  };
  const save = async () => {
    // Zero, not null, marks the start: the file button must be locked before the first bytes have
    // arrived.
    setSent(0);
    try {
      // The count is cleared before the catch below runs, so after a refusal the file can be
      // picked again and the unsaved warning is back.
      await form.save(send).finally(() => setSent(null));
    } catch (failure) {
      if (!layer.shown) {
        showSnack(`"${title}" সংরক্ষণ হয়নি — ${errorMessage(failure)}`, { seconds: 10 });
      }
      // Thrown on whether or not a message was shown. Without this the code would run on to the
      // line below and report a failed save as done once the form is closed.
      throw failure;
    }
    if (!layer.shown) showSnack(`"${title}" সংরক্ষণ হয়েছে`);
  };

  return (
    <FormDialog
      title={document ? 'ডকুমেন্ট সম্পাদনা' : 'নতুন ডকুমেন্ট'}
      save="সংরক্ষণ"
      meanwhile="সংরক্ষণ…"
      of={form}
      onSave={save}
      leavable
    >
      <Select
        small
        label="ক্যাটাগরি"
        choices={DOCUMENT_CATEGORIES.map(({ key, label }) => ({ value: key, label }))}
        value={draft.category}
        unlisted={draft.category}
        onChange={(category) => {
          // The folder is cleared along with the category, because it belongs to the old one:
          // moving a document from folder 77 of 'misc' to 'recent' starts there with no folder.
          set('category')(category);
          set('folderId')(null);
        }}
      />
      <FolderSelect
        category={draft.category}
        folders={folders}
        value={draft.folderId}
        onChange={set('folderId')}
      />
      <Select
        small
        label="ধরন"
        choices={KINDS}
        value={kind}
        unlisted={kind}
        onChange={set('kind')}
      />
      <TextField small label="শিরোনাম" value={title} onChange={set('title')} data-key="title" />
      <TextField
        small
        label="সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)"
        lines={2}
        value={draft.description}
        onChange={set('description')}
      />
      {kind === 'text' && (
        <TextField
          small
          label="পোস্টের লেখা"
          lines={[4, 8]}
          value={draft.body}
          onChange={set('body')}
          data-key="body"
        />
      )}
      {kind === 'link' && (
        <TextField
          small
          label="লিংক (https://…)"
          inputMode="url"
          value={draft.url}
          onChange={set('url')}
          data-key="url"
        />
      )}
      {isPicked(kind) && (
        <FilePart
          isPdf={kind === 'pdf'}
          file={file}
          limit={most}
          hasOld={record?.has_file === true && record.kind === kind}
          sent={sent}
          // Not awaited: some browsers never tell that no file was chosen.
          onPick={() => void pick()}
        />
      )}
      <Switch label="শিক্ষার্থী দেখতে পাবে" on={draft.isVisible} onChange={set('isVisible')} />
      {isPicked(kind) && (
        <Switch
          label="ডাউনলোড করতে পারবে"
          note={draft.isDownloadable ? 'অ্যাপে ডাউনলোড বোতাম থাকবে' : 'শুধু পড়া যাবে — ডাউনলোড বোতাম থাকবে না'}
          on={draft.isDownloadable}
          onChange={set('isDownloadable')}
        />
      )}
    </FormDialog>
  );
}

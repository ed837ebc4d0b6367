/*
 * Edits one document of a course, which may be pasted HTML, plain text, a picture or a PDF. The
 * type comes from the course record at once, while the words are read separately, so fields and
 * saving for them wait until they are there. The draft holds only what differs from the stored
 * document, with null for unchanged; saveDocument fills the gaps from the stored one and refuses
 * what is incomplete.
 */
import { Check, Paperclip } from 'lucide-react';
import { useState } from 'react';
import { chooseFile } from '../../../../kit/fields/choose_file';
import { Form } from '../../../../kit/fields/form';
import { Select } from '../../../../kit/fields/select';
import { TextField } from '../../../../kit/fields/text_field';
import { useRecordForm } from '../../../../kit/fields/use_record_form';
import { showSnack } from '../../../../kit/layers/messenger';
import { Button, Spinner } from '../../../../kit/look/button';
import { Icon } from '../../../../kit/look/icon';
import { Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useUnsaved } from '../../../../kit/page/unsaved';
import type { RecordMap } from '../../../../util/parse';
import { CLOSE_UNSAVED } from '../../../shared/dialogs/close_unsaved';
import { RecordFailure } from '../../../shared/record_failure';
import { SaveButton } from '../../../shared/save_button';
import { Tag } from '../../../shared/tag';
import { PastedDocument } from '../pasted_document';
import {
  draftOf,
  isFile,
  LIMIT,
  readDocument,
  type Slot,
  saveDocument,
  shortName,
  storedIn,
  TYPES,
  type Type,
} from './course_document';

interface Props {
  course: RecordMap;
  slot: Slot;
  label: string;
}

/** One of a course's two documents. It saves itself, whatever becomes of the other. */
export function DocumentEditor({ course, slot, label }: Props) {
  const form = useRecordForm({
    known: storedIn(course, slot),
    // Needed besides `known`, which tells the type but leaves `text` and `html` undefined.
    read: () => readDocument(course.id, slot),
    draftOf,
    secret: 'file',
    // Type and content are saved together: a typed text replaces what a colleague has uploaded meanwhile, and
    // never mixes with it.
    together: [['type', 'text', 'html', 'file']],
  });
  const { draft, set, record, isChanged } = form;
  const { type, file } = draft;
  const [isSaved, setSaved] = useState(false);
  useUnsaved(isChanged, CLOSE_UNSAVED);

  // Words equal to the stored ones go back to null, so undoing an edit by hand leaves nothing
  // unsaved: with "ABC" stored, "ABCD" is kept as typed, and "ABC" again becomes null.
  const write = (name: 'text' | 'html') => (words: string) =>
    set(name)(words === record?.[name] ? null : words);
  // Going from PDF to text leaves the file in the draft, where saveDocument ignores it. Changing
  // to a picture or a PDF from another type drops it, even on the way back to PDF; choosing the
  // same type again keeps it.
  const choose = (next: Type) => {
    // A PDF that was picked does not fit another type.
    form.form.type({ type: next, ...(isFile(next) && next !== type && { file: null }) });
  };
  const pick = async () => {
    // Also narrows `type` to the file kinds that chooseFile takes.
    if (!isFile(type)) return;
    const picked = await chooseFile(type, LIMIT);
    // When no file was chosen, one picked earlier stays.
    if (picked) set('file')(picked);
  };
  const save = async () => {
    // saveDocument answers in the same shape as readDocument, so its answer is handed on as it is.
    await form.save(
      (draft, stored) => saveDocument(course.id, slot, draft, stored!),
      (stored) => stored,
    );
    // Reached only when the save didn't throw. It is never set back: the check mark also depends
    // on isChanged, so it goes with the next edit and returns if that is undone.
    setSaved(true);
    showSnack(`${label} সংরক্ষিত হয়েছে`);
  };

  const stored = record?.type ?? 'none';
  // Saving words waits for the stored ones, because saveDocument would take missing ones for
  // empty. A picture or a PDF needs no such wait.
  const hasWords = type === 'text' || type === 'html';
  /** The text can be edited only once the stored one has come. */
  const isRead = record?.text !== undefined;
  return (
    <Form onSubmit={save} gap={12}>
      <Row gap={8}>
        <Text heading={3}>{label}</Text>
        {stored !== 'none' && <Tag color="teal">{`বর্তমান: ${shortName(stored)}`}</Tag>}
        {isSaved && !isChanged && <Icon of={Check} size={18} color="green" />}
      </Row>
      <RecordFailure of={form} />
      <Select label="ধরন" choices={TYPES} value={type} onChange={choose} />
      {type === 'text' && (
        <TextField
          hint="রুটিন/সিলেবাস লিখুন…"
          lines={[3, 10]}
          disabled={!isRead}
          value={draft.text ?? record?.text ?? ''}
          onChange={write('text')}
          data-key="text"
        />
      )}
      {type === 'html' && !isRead && !form.failure && (
        <Row justify="center" minHeight={160}>
          <Spinner color="primary" />
        </Row>
      )}
      {type === 'html' && isRead && (
        <Column gap={8}>
          <PastedDocument
            html={draft.html ?? record.html ?? ''}
            onChange={write('html')}
            clear="বাক্স খালি করুন"
            preview="শিক্ষার্থী যেভাবে দেখবে"
          />
          <Text note>টেবিলসহ হুবহু বসাতে কম্পিউটারের ব্রাউজার থেকে করুন।</Text>
        </Column>
      )}
      {isFile(type) && (
        <Row gap={10}>
          {/* Not awaited: some browsers never tell that no file was chosen. */}
          <Button kind="outlined" fit icon={<Paperclip size={18} />} onPress={() => void pick()}>
            {type === 'pdf' ? 'PDF বাছুন' : 'ছবি বাছুন'}
          </Button>
          <Text note grow lines={1}>
            {file?.name ?? (stored === type ? 'বর্তমান ফাইল আছে (বদলাতে বাছুন)' : 'কোনো ফাইল বাছা হয়নি')}
          </Text>
        </Row>
      )}
      <SaveButton
        meanwhile="সংরক্ষণ…"
        disabled={hasWords && !isRead}
      >{`${label} সংরক্ষণ`}</SaveButton>
    </Form>
  );
}

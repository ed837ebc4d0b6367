import { Check, Paperclip } from 'lucide-react';
import { useState } from 'react';
import { chooseFile } from '../../../../kit/fields/choose_file';
import { Form } from '../../../../kit/fields/form';
import { Select } from '../../../../kit/fields/select';
import { TextField } from '../../../../kit/fields/text_field';
import { showSnack } from '../../../../kit/layers/messenger';
import { Button, Spinner } from '../../../../kit/look/button';
import { Icon } from '../../../../kit/look/icon';
import { Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useLoad } from '../../../../kit/page/load';
import { useUnsaved } from '../../../../kit/page/unsaved';
import { LOST } from '../../../shared/dialogs/lost';
import { PartFailure } from '../../../shared/part_failure';
import { SaveButton } from '../../../shared/save_button';
import { Tag } from '../../../shared/tag';
import { PastedDocument } from '../pasted_document';
import {
  type Content,
  isFile,
  knownType,
  LIMIT,
  type Slot,
  saveDocument,
  shortName,
  TYPES,
  type Type,
  type Words,
  wordsOf,
} from './course_document';

interface Props {
  courseId: number;
  slot: Slot;
  label: string;
  /** The type that stands there now. */
  storedType: string;
}

/** One of a course's two documents. It saves itself, whatever becomes of the other. */
export function DocumentEditor({ courseId, slot, label, storedType }: Props) {
  const loaded = useLoad(() => wordsOf(courseId, slot), [courseId, slot], { again: 'never' });
  const [stored, setStored] = useState(storedType);
  const [type, setType] = useState(() => knownType(storedType));
  /** What was written here; the rest is as it was loaded. */
  const [written, setWritten] = useState<Partial<Words>>({});
  const [file, setFile] = useState<File | null>(null);
  const [saved, setSaved] = useState<Words | null>(null);

  const old = saved ?? loaded.value;
  const words: Words = { text: '', html: '', ...old, ...written };
  const isChanged =
    type !== knownType(stored) ||
    file !== null ||
    words.text !== (old?.text ?? '') ||
    words.html !== (old?.html ?? '');
  useUnsaved(isChanged, LOST);
  const write = (some: Partial<Words>) => setWritten((now) => ({ ...now, ...some }));

  const choose = (next: Type) => {
    // A picked PDF is no picture.
    if (isFile(next) && next !== type) setFile(null);
    setType(next);
  };
  const pick = async () => {
    if (!isFile(type)) return;
    const picked = await chooseFile(type, LIMIT);
    if (picked) setFile(picked);
  };
  const save = async () => {
    const content: Content = { type, ...words, file, stored };
    await saveDocument(courseId, slot, content);
    setStored(type);
    setFile((now) => (now === file ? null : now));
    setSaved(words);
    showSnack(`${label} সংরক্ষিত হয়েছে`);
  };

  const hasWords = type === 'text' || type === 'html';
  return (
    <Form onSubmit={save} gap={12}>
      <Row gap={8}>
        <Text heading={3}>{label}</Text>
        {stored !== 'none' && <Tag color="teal">{`বর্তমান: ${shortName(stored)}`}</Tag>}
        {saved && !isChanged && <Icon of={Check} size={18} color="green" />}
      </Row>
      <Select label="ধরন" choices={TYPES} value={type} onChange={choose} />
      {hasWords && <PartFailure of={loaded} />}
      {type === 'text' && loaded.state.is !== 'failed' && (
        <TextField
          hint="রুটিন/সিলেবাস লিখুন…"
          lines={[3, 10]}
          disabled={!old}
          value={words.text}
          onChange={(text) => write({ text })}
          data-key="text"
        />
      )}
      {type === 'html' && loaded.state.is === 'pending' && (
        <Row justify="center" minHeight={160}>
          <Spinner color="primary" />
        </Row>
      )}
      {type === 'html' && old && (
        <Column gap={8}>
          <PastedDocument
            html={words.html}
            onChange={(html) => write({ html })}
            clear="বাক্স খালি করুন"
            preview="শিক্ষার্থী যেভাবে দেখবে"
          />
          <Text note>টেবিলসহ হুবহু বসাতে কম্পিউটারের ব্রাউজার থেকে করুন।</Text>
        </Column>
      )}
      {isFile(type) && (
        <Row gap={10}>
          {/* Nobody may hear that no file was chosen. */}
          <Button kind="outlined" fit icon={<Paperclip size={18} />} onPress={() => void pick()}>
            {type === 'pdf' ? 'PDF বাছুন' : 'ছবি বাছুন'}
          </Button>
          <Text note grow lines={1}>
            {file?.name ?? (stored === type ? 'বর্তমান ফাইল আছে (বদলাতে বাছুন)' : 'কোনো ফাইল বাছা হয়নি')}
          </Text>
        </Row>
      )}
      <SaveButton meanwhile="সংরক্ষণ…" disabled={hasWords && !old}>{`${label} সংরক্ষণ`}</SaveButton>
    </Form>
  );
}

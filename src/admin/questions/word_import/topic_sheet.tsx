import './topic_sheet.css';
import { Plus, Search } from 'lucide-react';
import { useState } from 'react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button, Pressable } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useDismissal, usePage } from '../../../kit/page/page_context';
import { asRecords, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import type { TopicHint } from './parsed_question';
import type { PickedTopic, WordImport } from './word_import';

interface Props {
  flow: WordImport;
  hint: TopicHint;
  subjects: readonly RecordMap[];
  /** The subject to begin with. */
  subjectId: number | null;
  onPick: (topic: PickedTopic) => void;
}

/** Finds the topic that a heading's questions go to, or makes it. */
export function TopicSheet({ flow, hint, subjects, onPick, ...props }: Props) {
  const page = usePage();
  const [subjectId, setSubjectId] = useState(props.subjectId);
  const [typed, setTyped] = useState('');
  const [busy, setBusy] = useState(false);
  useDismissal({ allowed: !busy });

  const subject = subjects.find(({ id }) => id === subjectId);
  const name = typed.trim() || hint.name;
  const pick = (id: number, name: string) =>
    onPick({ id, name, subjectId, subject: asText(subject?.name) });
  const create = async () => {
    setBusy(true);
    await page.attempt(async () => {
      const { id, name: given } = await flow.create(name, { id: subjectId, name: '' });
      pick(id, given);
    });
    setBusy(false);
  };

  return (
    <Column gap={12} padding={[4, 16, 16, 16]}>
      <Column>
        <Text heading={2} lines={2}>
          {hint.hint}
        </Text>
        <Text note>এই অধ্যায়ের প্রশ্নগুলো কোথায় যাবে</Text>
      </Column>
      <Select
        label="বিষয়"
        hint="বাছুন"
        choices={subjects.map(({ id, name }) => ({ value: id, label: asText(name) }))}
        value={subjectId}
        onChange={setSubjectId}
      />
      <TextField
        label="অধ্যায় খুঁজুন / নতুনের নাম"
        hint={hint.name}
        leading={<Search size={18} />}
        value={typed}
        onChange={setTyped}
      />
      <Topics
        subject={subjectId === null ? null : (subject ?? {})}
        query={typed}
        busy={busy}
        onPick={(topic) => pick(topic.id, asText(topic.name))}
      />
      <Button
        kind="outlined"
        icon={<Plus size={18} />}
        disabled={subjectId === null}
        busy={busy}
        onPress={create}
      >
        <Text inline lines={1}>
          নতুন অধ্যায়: "{name}"
        </Text>
      </Button>
    </Column>
  );
}

function Topics(props: {
  subject: JsonMap | null;
  query: string;
  busy: boolean;
  onPick: (topic: RecordMap) => void;
}) {
  const query = props.query.trim().toLowerCase();
  const topics = asRecords(props.subject?.topics).filter(({ name }) =>
    asText(name).toLowerCase().includes(query),
  );
  if (topics.length === 0) {
    return (
      <Text note align="center">
        {props.subject ? 'মিল পাওয়া যায়নি — নিচে নতুন বানান' : 'আগে বিষয় বাছুন'}
      </Text>
    );
  }
  return (
    <div className="topic-sheet-list">
      {topics.map((topic) => (
        <Pressable
          key={topic.id}
          disabled={props.busy}
          padding={[11, 4]}
          onPress={() => props.onPick(topic)}
        >
          <Row gap={10}>
            <Text size={15} lines={1} grow>
              {asText(topic.name)}
            </Text>
            <Text note>{asText(topic.question_count) || '0'}</Text>
          </Row>
        </Pressable>
      ))}
    </div>
  );
}

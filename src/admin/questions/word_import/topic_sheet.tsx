/*
 * Finds the topic for one heading: the subject decides which topics are listed, the typed text
 * filters them, and both a pressed row and a newly added topic end in `pick`. The typed text
 * serves as the search and as the name of a new topic. `flow.create` only adds the topic to the
 * bank; putting the heading under it is left to `onPick`.
 */
import './topic_sheet.css';
import { Plus, Search } from 'lucide-react';
import { useState } from 'react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button, Pressable } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useDismissal, usePage } from '../../../kit/page/page_context';
import type { Subject, Topic } from '../topics/taxonomy';
import type { TopicHint } from './parsed_question';
import type { PickedTopic, WordImport } from './word_import';

interface Props {
  flow: WordImport;
  hint: TopicHint;
  subjects: readonly Subject[];
  /** The subject to begin with. */
  subjectId: number | null;
  onPick: (topic: PickedTopic) => void;
}

/** Chooses or adds the topic for a heading's questions. */
export function TopicSheet({ flow, hint, subjects, onPick, ...props }: Props) {
  const page = usePage();
  const [subjectId, setSubjectId] = useState(props.subjectId);
  const [typed, setTyped] = useState('');
  // `flow.create` does not touch the flow's own busy state, so the sheet keeps one itself: while
  // the topic is being made, the rows are disabled and the sheet may not be dismissed.
  const [busy, setBusy] = useState(false);
  useDismissal({ allowed: !busy });

  const subject = subjects.find(({ id }) => id === subjectId);
  // With nothing typed the button offers the heading's name, while the empty query lists all
  // topics of the subject. Typing "Algebra" both filters the list and renames the topic to be
  // added.
  const name = typed.trim() || hint.name;
  // Closes over the subject as chosen at this render, so a topic that is added gets the subject it
  // was requested for.
  const pick = (id: number, name: string) =>
    onPick({ id, name, subjectId, subject: subject?.name ?? '' });
  const create = async () => {
    setBusy(true);
    await page.attempt(async () => {
      // The button is disabled without a subject, so the id is set here. `WordImport.create`
      // passes a name on only for a null id, hence the empty one.
      const { id, name: given } = await flow.create(name, { id: subjectId, name: '' });
      // Not reached when the request fails or its reply has no topic; then nothing is picked.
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
        choices={subjects.map(({ id, name }) => ({ value: id, label: name }))}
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
        topics={subject?.topics}
        query={typed}
        busy={busy}
        onPick={(topic) => pick(topic.id, topic.name)}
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
  /** Undefined until a subject is chosen. */
  topics: readonly Topic[] | undefined;
  query: string;
  busy: boolean;
  onPick: (topic: Topic) => void;
}) {
  // Matches anywhere in a name, whatever the case and outer blanks: " alg " finds "Linear
  // Algebra".
  const query = props.query.trim().toLowerCase();
  const topics = props.topics?.filter(({ name }) => name.toLowerCase().includes(query));
  // Holds for no subject and for an empty list alike; the text tells them apart. A subject that
  // has no topics at all gets the same words as a search without a match.
  if (!topics?.length) {
    return (
      <Text note align="center">
        {topics ? 'মিল পাওয়া যায়নি — নিচে নতুন বানান' : 'আগে বিষয় বাছুন'}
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
              {topic.name}
            </Text>
            <Text note>{topic.count}</Text>
          </Row>
        </Pressable>
      ))}
    </div>
  );
}

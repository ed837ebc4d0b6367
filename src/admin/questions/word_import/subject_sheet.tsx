/*
 * Chooses an existing subject or takes the name of a new one, and hands over either as one
 * `PickedSubject` when the button is pressed. A null id stands for the new subject, and brings up
 * the name field.
 */
import { useState } from 'react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Subject } from '../topics/taxonomy';
import type { PickedSubject } from './word_import';

/** The subjects to choose from, a new one first. */
export const subjectChoices = (subjects: readonly Subject[]) => [
  { value: null, label: '— নতুন বিষয় —' },
  ...subjects.map(({ id, name }) => ({ value: id, label: name })),
];

/** Asks which subject the new topics go under: one that exists, or a new one. */
export function SubjectSheet(props: {
  subjects: readonly Subject[];
  subjectId: number | null;
  onPick: (subject: PickedSubject) => void;
}) {
  const [subjectId, setSubjectId] = useState(props.subjectId);
  // Kept while an existing subject is chosen, so the text is there again on the way back to a new
  // one.
  const [typed, setTyped] = useState('');
  // An id that is not among `subjects` finds nothing and is treated like null: the name of a new
  // subject is asked for.
  const subject = props.subjects.find(({ id }) => id === subjectId);
  // A chosen subject's name wins over typed text. A new name is trimmed, so blanks alone leave the
  // button disabled.
  const name = subject ? subject.name : typed.trim();
  return (
    <Column gap={14} padding={[4, 16, 16, 16]}>
      <Text heading={2}>কোন বিষয়ের নিচে অধ্যায়গুলো বসবে?</Text>
      <Select
        label="বিষয়"
        choices={subjectChoices(props.subjects)}
        value={subject?.id ?? null}
        onChange={setSubjectId}
      />
      {!subject && <TextField label="নতুন বিষয়ের নাম" value={typed} onChange={setTyped} />}
      <Button
        disabled={!subject && name === ''}
        onPress={() => props.onPick({ id: subject?.id ?? null, name })}
      >
        এগিয়ে যান
      </Button>
    </Column>
  );
}

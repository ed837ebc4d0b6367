/*
 * Holds the form that adds a topic or changes one; whether `topic` is given decides which. A
 * checked draft goes to one of two requests: a change is sent directly, a new topic through a
 * `SureRequest`, which answers with a reply or with a matching topic found among the newest. The
 * subjects come from the shared `Taxonomy`, its latest state for the menu and its newest for
 * finding topics.
 */
import { type ComponentProps, useContext, useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { useRecordForm } from '../../../kit/fields/use_record_form';
import { Sending } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { Refusal } from '../../../util/failure';
import { newRow, SureRequest } from '../../../util/sure_request';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { readCreated, type Subject, Taxonomy, type Topic } from './taxonomy';

interface Props {
  /** The subject that is chosen at first. */
  subjectId: number | null;
  /** The topic to be renamed or moved; without one a new topic is added. */
  topic?: Topic;
}

/** Stands for "new subject" among the ids. */
const NEW = -1;

/** Adds a topic, with a new subject if needed, or changes one. Closes with the topic. */
export function TopicDialog({ subjectId, topic }: Props) {
  const subjects = useValue(Taxonomy.latest);
  // Only an existing topic is read anew. For a new one `read` is undefined, as there is nothing to
  // look up.
  const form = useRecordForm({
    known: topic,
    read: topic && (async () => (await newestTopics()).find(({ id }) => id === topic.id)),
    // The topic's own subject goes first, then the one asked for, then the first in the list. With
    // no subjects at all `NEW` is left, and the field for a new subject's name appears at once.
    draftOf: (topic) => ({
      name: topic?.name ?? '',
      subjectId: topic?.subjectId ?? subjectId ?? subjects[0]?.id ?? NEW,
      subject: '',
    }),
    // The subject's name is needed only with `NEW`. One that was typed before another subject was
    // chosen is neither checked nor sent.
    check: ({ name, subjectId, subject }) => {
      if (!name.trim()) throw new Refusal('অধ্যায়ের নাম লিখুন', 'name');
      if (subjectId === NEW && !subject.trim()) throw new Refusal('বিষয়ের নাম লিখুন', 'subject');
    },
  });
  const { draft: typed, set } = form;
  // Made once, with the subjects known at the first rendering. Later changes of `subjects` must
  // not replace it, as the topics from before the request are what a new one is told apart by.
  const [creation] = useState(() => creationOf(subjects));
  const isNew = typed.subjectId === NEW;

  const save = () =>
    form.save(async (draft) => {
      const name = draft.name.trim();
      // `NEW` becomes null here, since -1 is no id that the backend knows.
      const under = isNew
        ? { subjectId: null, subject: draft.subject.trim() }
        : { subjectId: draft.subjectId, subject: '' };
      return topic
        ? readCreated(
            await QuestionsDeskApi.adminUpdateTopic(topic.id, name, under.subjectId),
            name,
          )
        : create({ name, ...under });
    });
  const create = async (sent: NewTopic) => {
    const { reply, found } = await creation.send(sent);
    // A found topic brings its id along. Otherwise the reply has to hold one: an absent reply
    // becomes an empty map, on which `readCreated` throws.
    return found ? { id: found.id, name: sent.name } : readCreated(reply ?? {}, sent.name);
  };

  // `NEW` joins these only when a topic is added, as the request that changes a topic takes no
  // name for a subject.
  const choices = subjects.map(({ id, name }) => ({ value: id, label: name }));
  return (
    <FormDialog
      title={topic ? 'অধ্যায় সম্পাদনা' : 'নতুন অধ্যায়'}
      save={topic ? 'সংরক্ষণ' : 'যোগ করুন'}
      of={form}
      onSave={save}
    >
      <SubjectField
        choices={topic ? choices : [...choices, { value: NEW, label: '+ নতুন বিষয়…' }]}
        value={typed.subjectId}
        onChange={set('subjectId')}
      />
      {isNew && (
        <TextField
          label="নতুন বিষয়ের নাম"
          value={typed.subject}
          onChange={set('subject')}
          data-key="subject"
        />
      )}
      <TextField
        label="অধ্যায়ের নাম"
        hint="যেমন: গড়, মধ্যক ও প্রচুরক"
        autoFocus
        value={typed.name}
        onChange={set('name')}
        data-key="name"
      />
      {topic && <Text note>নাম বদলালে এই অধ্যায়ের সব প্রশ্নে নতুন নাম দেখাবে।</Text>}
    </FormDialog>
  );
}

type SubjectFieldProps = Pick<
  ComponentProps<typeof Select<number>>,
  'choices' | 'value' | 'onChange'
>;

/** Chooses the subject, disabled while the topic is being saved. */
const SubjectField = (props: SubjectFieldProps) => (
  <Select label="বিষয়" disabled={useContext(Sending) === 'running'} {...props} />
);

interface NewTopic {
  name: string;
  /** Null for a new subject, which has a name. */
  subjectId: number | null;
  /**
   * Empty where `subjectId` is a number.
   */
  subject: string;
}

/**
 * A topic counts as the one sent if its name and subject agree. A new subject has no id yet, so it
 * is compared by name: "a" sent with null and "s" matches a topic "a" under a subject "s". A known
 * subject is compared by id.
 */
const creationOf = (subjects: readonly Subject[]) =>
  new SureRequest(
    ({ name, subjectId, subject }: NewTopic) =>
      QuestionsDeskApi.adminCreateTopic(name, subjectId, subject),
    newRow<NewTopic>(
      newestTopics,
      (row, sent) =>
        row.name === sent.name &&
        (sent.subjectId === null ? row.subject === sent.subject : row.subjectId === sent.subjectId),
      // An empty list means that the subjects have not been loaded.
      subjects.length > 0 ? topicsIn(subjects) : undefined,
    ),
  );

/**
 * Puts the topics of all subjects into one list. The id of the subject that holds a topic replaces
 * the topic's own `subjectId`, so comparisons go by where it is listed. A subject without topics
 * adds no row.
 */
const topicsIn = (subjects: readonly Subject[]) =>
  subjects.flatMap((subject) =>
    subject.topics.map((topic) => ({ ...topic, subjectId: subject.id, subject: subject.name })),
  );

const newestTopics = async () => topicsIn(await Taxonomy.newest());

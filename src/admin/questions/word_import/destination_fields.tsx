/*
 * Draws the form for the common destination of an import. Each value shown is read from
 * `state.where`, and each change goes back as a small patch to `flow.setWhere`, so the fields keep
 * no copy of their own. Whether `where.subjectId` is null decides the middle part: two name fields
 * for a new subject and topic, or the topic list of the chosen subject. That list can also grow,
 * by a name dialog whose answer goes to `flow.addTopic`.
 */
import { Plus } from 'lucide-react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { IconButton } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import type { RecordMap } from '../../../util/parse';
import { examChoices } from '../exam_choices';
import { NEW_DIFFICULTIES } from '../question/question_record';
import type { Subject } from '../topics/taxonomy';
import type { Destination } from './destination';
import { NameDialog } from './name_dialog';
import { subjectChoices } from './subject_sheet';
import type { ImportState, WordImport } from './word_import';

interface Props {
  flow: WordImport;
  state: ImportState;
  /**
   * May be empty, as long as the list has not come or could not be loaded.
   */
  subjects: readonly Subject[];
}

/** Where questions without a topic of their own go, and what is said of all of them. */
export function DestinationFields({ exams, ...props }: Props & { exams: readonly RecordMap[] }) {
  const { flow, state, subjects } = props;
  const { where } = state;
  // Makes the change handler of one field: `set('year')('2021')` calls `flow.setWhere({ year:
  // '2021' })`. The subject does not go through it, because its topic must be cleared in the same
  // patch; otherwise `hasTopic` would accept a topic of the former subject.
  const set =
    <K extends keyof Destination>(key: K) =>
    (value: Destination[K]) =>
      flow.setWhere({ [key]: value });
  // The `data-key` values must stay equal to the strings that `missingIn` returns. Names typed for
  // a new subject stay in `where` when a subject is chosen, and `newNames` ignores them from then
  // on.
  return (
    <Column gap={14}>
      <Select
        label="বিষয়"
        choices={subjectChoices(subjects)}
        value={where.subjectId}
        onChange={(subjectId) => flow.setWhere({ subjectId, topic: null })}
        data-key="subject"
      />
      {where.subjectId === null ? (
        <>
          <TextField
            label="নতুন বিষয়ের নাম"
            value={where.newSubject}
            onChange={set('newSubject')}
            data-key="new-subject"
          />
          <TextField
            label="নতুন অধ্যায়ের নাম"
            value={where.newTopic}
            onChange={set('newTopic')}
            data-key="new-topic"
          />
        </>
      ) : (
        <TopicField {...props} />
      )}
      <Select
        label="কোন পরীক্ষায় যোগ হবে?"
        helper="না বাছলে শুধু প্রশ্নব্যাংকে থাকবে"
        choices={examChoices(exams)}
        value={where.examId}
        unlisted={`#${where.examId}`}
        onChange={set('examId')}
      />
      <Row gap={10} align="start">
        <Box grow>
          <TextField label="উৎস (ঐচ্ছিক)" value={where.source} onChange={set('source')} />
        </Box>
        <Box width={110}>
          <TextField label="সাল" inputMode="numeric" value={where.year} onChange={set('year')} />
        </Box>
      </Row>
      <Row gap={10}>
        <Text>কঠিনতা: </Text>
        <Box width={140}>
          <Select
            small
            aria-label="কঠিনতা"
            choices={NEW_DIFFICULTIES}
            value={where.difficulty}
            onChange={set('difficulty')}
          />
        </Box>
      </Row>
    </Column>
  );
}

function TopicField({ flow, state: { where, busy }, subjects }: Props) {
  const page = usePage();
  const subject = subjects.find(({ id }) => id === where.subjectId);
  // Empty also when the chosen subject is not on the list, so the select then has no choices.
  const topics = subject?.topics ?? [];
  const add = async () => {
    const name = await page.dialog<string>((close) => (
      <NameDialog title="নতুন অধ্যায়" close={close} />
    ));
    // Undefined means that the dialog ended without a name, and then nothing is added.
    if (name !== undefined) await flow.addTopic(name);
  };
  return (
    <Row gap={8} align="start">
      <Box grow>
        <Select
          label="অধ্যায়"
          hint="বাছুন"
          helper={topics.length === 0 && 'এই বিষয়ে অধ্যায় নেই — ➕ দিয়ে বানান'}
          choices={topics.map((topic) => ({ value: topic.id, label: topic.name }))}
          value={where.topic?.id ?? null}
          // A topic that was just added is not on the list yet.
          unlisted={where.topic?.name}
          onChange={(id) =>
            flow.setWhere({ topic: topics.find((topic) => topic.id === id) ?? null })
          }
          data-key="topic"
        />
      </Box>
      <IconButton
        icon={<Plus size={22} />}
        label="নতুন অধ্যায়"
        color="primary"
        disabled={busy}
        onPress={add}
      />
    </Row>
  );
}

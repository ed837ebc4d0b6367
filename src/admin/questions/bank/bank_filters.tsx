/*
 * Offers the selects that narrow the question bank: subject, topic, difficulty and source tag. The
 * filter belongs to the caller; each select hands `onChange` just the fields that it changes.
 * Subjects and their topics are read from the shared `Taxonomy.latest`, while the tags are loaded
 * here, and their select is left out as long as there are none.
 */
import './bank_filters.css';
import { type BankFilter, QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Select } from '../../../kit/fields/select';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useLoad } from '../../../kit/page/load';
import { asList, asMap, asText } from '../../../util/parse';
import { DIFFICULTIES } from '../question/question_record';
import { Taxonomy } from '../topics/taxonomy';
import { tagLabel } from './tag_label';

interface Props {
  filter: BankFilter;
  /** Whether a press selects questions instead of opening them. */
  isSelecting: boolean;
  /**
   * Takes only the changed fields, so the caller has to merge them into the filter that it holds.
   */
  onChange: (change: Partial<BankFilter>) => void;
}

/** Narrows the bank by where its questions belong and where they come from. */
export function BankFilters({ filter, isSelecting, onChange }: Props) {
  const subjects = useValue(Taxonomy.latest);
  // The tags don't depend on the filter, so the load has no dependencies. A tag of kind 'YEAR'
  // with value '2019' and n 12 gets the value '2019' and the label '📅 2019  (12)'; the kind is in
  // the label only, not in what the filter receives.
  const tags = useLoad(async () => {
    const { data } = await QuestionsDeskApi.adminQuestionTags();
    return asList(data).map((tag) => {
      const { kind, value, n } = asMap(tag);
      return { value: asText(value), label: `${tagLabel(kind, value)}  (${asText(n)})` };
    });
  }, []);
  // Undefined while no subject is chosen or the list doesn't have it; the topic select then offers
  // nothing but its null entry.
  const subject = subjects.find(({ id }) => id === filter.subjectId);
  // Puts an entry with the value null first, which stands for no restriction. The inner `name` is
  // the row's and hides the parameter.
  const choices = (name: string, rows: readonly { id: number; name: string }[] = []) => [
    { value: null, label: name },
    ...rows.map(({ id, name }) => ({ value: id, label: name })),
  ];
  const topics = choices('সব অধ্যায়', subject?.topics);
  return (
    <div className="bank-filters">
      <Select
        small
        label="বিষয়"
        choices={choices('সব বিষয়', subjects)}
        value={filter.subjectId}
        onChange={(subjectId) => {
          // Choosing the same subject again keeps the topic.
          const topicId = subjectId === filter.subjectId ? filter.topicId : null;
          // Both fields go out in one change, since a topic belongs to its subject: a new subject
          // with the old topic would be a pair that doesn't fit.
          onChange({ subjectId, topicId });
        }}
      />
      <Select
        small
        label="অধ্যায়"
        choices={topics}
        value={topics.some(({ value }) => value === filter.topicId) ? filter.topicId : null}
        disabled={filter.subjectId === null}
        onChange={(topicId) => onChange({ topicId })}
      />
      <Select
        small
        label="মান"
        choices={[{ value: null, label: 'সব' }, ...DIFFICULTIES]}
        value={filter.difficulty}
        onChange={(difficulty) => onChange({ difficulty })}
      />
      {tags.value && tags.value.length > 0 && (
        <Select
          small
          label="সাল / বোর্ড / প্রতিষ্ঠান"
          choices={[{ value: null, label: 'সব' }, ...tags.value]}
          value={tags.value.some(({ value }) => value === filter.tag) ? filter.tag : null}
          onChange={(tag) => onChange({ tag })}
        />
      )}
      {/* The line stays as a blank: otherwise the list would move up under the finger that has just selected a question. */}
      <Text note>{isSelecting ? '\u00a0' : 'প্রশ্ন ট্যাপ করে সম্পাদনা, চেপে ধরলে নির্বাচন।'}</Text>
    </div>
  );
}

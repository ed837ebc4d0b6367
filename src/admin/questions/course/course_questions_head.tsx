/*
 * Filters a course's questions by exam, subject and text, and shows how many are loaded, found and
 * selected. The filter in force belongs to the caller; only the text being typed is kept here.
 * Each way of filtering, whether by a select or by a search, sends a complete new filter that
 * includes the typed text. The buttons for selecting all and clearing just pass the press on.
 */
import { CheckCheck, Search } from 'lucide-react';
import { useState } from 'react';
import type { CourseQuestionFilter } from '../../../api/desks/questions_calls';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button, IconButton } from '../../../kit/look/button';
import { Box, Column, Divider, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { Renewing } from '../../../kit/page/renewing';
import type { PagedLoad } from '../../../kit/page/use_paged';
import { bn } from '../../../util/digits';
import { asInt, asText, type RecordMap } from '../../../util/parse';
import { Taxonomy } from '../topics/taxonomy';

interface Props {
  /**
   * The counts come from here: `rows` for what is loaded and `total` for what the filter finds.
   */
  of: PagedLoad<RecordMap, unknown>;
  /** The number of questions in all exams of the course. */
  courseTotal: number;
  /**
   * The exams to choose from; the list may still be empty while the filter names one already.
   */
  exams: readonly RecordMap[];
  filter: CourseQuestionFilter;
  /** Called for each search, also where the filter is the same as before. */
  onFilter: (filter: CourseQuestionFilter) => void;
  /** How many questions are selected. */
  selected: number;
  /**
   * The button for it is disabled while no rows are loaded.
   */
  onSelectAll: () => void;
  onClear: () => void;
}

/** Filters and selection of a course's questions, which stay above the list however far that is scrolled. */
export function CourseQuestionsHead(props: Props) {
  const { of, exams, filter, onFilter, selected } = props;
  const subjects = useValue(Taxonomy.latest);
  // Takes `filter.search` only as its first value. A later change of the filter from outside
  // wouldn't show in the field.
  const [search, setSearch] = useState(filter.search);
  const find = () => {
    putKeyboardAway();
    // Called even if the text is the same as before, so a repeated search reaches the caller too.
    onFilter({ ...filter, search });
  };
  // The first entry, null, stands for all exams. An exam without a readable count is shown with 0.
  // If the filter holds exam 12 before the exams are there, `listed` shows this first entry while
  // the filter itself keeps 12.
  const examChoices = [
    { value: null, label: `কোর্সের সব পরীক্ষা (${bn(props.courseTotal)} প্রশ্ন)` },
    ...exams.map(({ id, title, questions_count }) => ({
      value: id,
      label: `${asText(title)} • ${bn(asInt(questions_count) ?? 0)}`,
    })),
  ];
  // With no subjects there yet, only the null entry is offered, and `listed` falls back to it in
  // the same way.
  const subjectChoices = [
    { value: null, label: 'সব বিষয়' },
    ...subjects.map(({ id, name }) => ({ value: id, label: name })),
  ];
  // An empty list while nothing is loaded; the line below the filters then tells of loading
  // instead of numbers, provided that the load is busy.
  const rows = of.value?.rows ?? [];
  return (
    <Box background="surface">
      <ResponsiveCenter maxWidth={900} padding={[12, 16, 2, 16]}>
        <Column gap={10}>
          <Select
            small
            label="পরীক্ষা"
            choices={examChoices}
            value={listed(examChoices, filter.examId)}
            onChange={(examId) => onFilter({ ...filter, search, examId })}
          />
          <Row gap={10} align="start">
            <Box grow>
              <Select
                small
                label="বিষয়"
                choices={subjectChoices}
                value={listed(subjectChoices, filter.subjectId)}
                onChange={(subjectId) => onFilter({ ...filter, search, subjectId })}
              />
            </Box>
            <Box grow>
              <TextField
                small
                label="প্রশ্ন খুঁজুন"
                value={search}
                onChange={setSearch}
                inputMode="search"
                enterKeyHint="search"
                onSubmit={find}
                trailing={<IconButton icon={<Search size={18} />} label="খুঁজুন" onPress={find} />}
              />
            </Box>
          </Row>
          <Row gap={4}>
            <Text note grow>
              {of.value
                ? `${bn(rows.length)} টি দেখাচ্ছে • মোট ${bn(of.value.total)}${selected > 0 ? ` • নির্বাচিত ${bn(selected)}` : ''}`
                : of.busy && 'লোড হচ্ছে…'}
            </Text>
            <Button
              kind="text"
              small
              icon={<CheckCheck size={18} />}
              disabled={rows.length === 0}
              onPress={props.onSelectAll}
            >
              সব নির্বাচন
            </Button>
            {selected > 0 && (
              <Button kind="text" small color="muted" onPress={props.onClear}>
                বাতিল
              </Button>
            )}
          </Row>
        </Column>
      </ResponsiveCenter>
      <Divider />
      <Renewing of={of} />
    </Box>
  );
}

/** The chosen value, or null, which is the first entry, while the list doesn't have it. */
const listed = <T,>(choices: readonly { value: T }[], value: T): T | null =>
  choices.some((choice) => choice.value === value) ? value : null;

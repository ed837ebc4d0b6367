/*
 * Edits the list of subjects that a paper is drawn from, with a number of questions for each and,
 * in a sectional exam, its minutes. It holds no state: each edit, addition or removal builds a new
 * list and hands it to onChange. Rows are told apart by object identity, and their keys keep the
 * fields in place when one is removed. The last remaining row can't be removed.
 */
import { Plus, Trash2 } from 'lucide-react';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { Button, IconButton } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type RecordMap } from '../../../util/parse';
import { newRow, type SubjectRow } from './exam_draft';

/** How many questions of which subjects the paper has, and how long each part of it takes. */
export function SubjectRows(props: {
  subjects: readonly RecordMap[];
  rows: readonly SubjectRow[];
  /**
   * Only hides or shows the minutes. What was typed stays in the row and is there again when
   * sections are switched back on.
   */
  isSectional: boolean;
  onChange: (rows: SubjectRow[]) => void;
}) {
  const { subjects, rows, isSectional, onChange } = props;
  // The label carries the number of questions of the subject, as in 'Algebra (120)'. The cast lets
  // the choices match a row whose subject is still null.
  const choices = subjects.map(({ id, name, question_count }) => ({
    value: id as number | null,
    label: `${asText(name)} (${asText(question_count)})`,
  }));
  // Replaces the one row that is the same object and passes the others on untouched. With rows A
  // and B, changing the count of B gives A itself and a copy of B that keeps its key. The row must
  // therefore come from the current list; an older copy would match nothing and the edit would be
  // lost.
  const change = (row: SubjectRow, part: Partial<SubjectRow>) =>
    onChange(rows.map((one) => (one === row ? { ...row, ...part } : one)));
  return (
    <Column gap={10}>
      <Text heading={3}>{isSectional ? 'বিষয় • প্রশ্ন সংখ্যা • সময় (মিনিট)' : 'বিষয় ও প্রশ্ন সংখ্যা'}</Text>
      {rows.map((row) => (
        <Row key={row.key} gap={8} align="start">
          <Box grow>
            <Select
              label="বিষয়"
              choices={choices}
              value={row.subjectId}
              onChange={(subjectId) => change(row, { subjectId })}
            />
          </Box>
          <Box width={68}>
            <NumberField
              label="সংখ্যা"
              value={row.count}
              onChange={(count) => change(row, { count })}
            />
          </Box>
          {isSectional && (
            <Box width={64}>
              <NumberField
                label="মিন"
                value={row.minutes}
                onChange={(minutes) => change(row, { minutes })}
              />
            </Box>
          )}
          {/* Aligned with the middle of the fields, even while an error stands below one of them. */}
          <Box padding={[6, 0]}>
            <IconButton
              icon={<Trash2 size={20} />}
              label="সরান"
              disabled={rows.length < 2}
              onPress={() => onChange(rows.filter((one) => one !== row))}
            />
          </Box>
        </Row>
      ))}
      <Row>
        <Button
          kind="text"
          fit
          icon={<Plus size={18} />}
          onPress={() => onChange([...rows, newRow()])}
        >
          বিষয় যোগ
        </Button>
      </Row>
    </Column>
  );
}

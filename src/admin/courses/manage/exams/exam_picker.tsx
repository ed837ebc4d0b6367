/*
 * Shows a searchable list of exams in a dialog and hands the tapped one to close. Search text is
 * the sole state, and the visible rows are derived from it on each render. The dialog sends no
 * request itself: its opener gets the exam, or undefined from the close button, and goes on from
 * there.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../../../../kit/fields/text_field';
import { Dialog } from '../../../../kit/layers/dialog';
import { Button, Pressable } from '../../../../kit/look/button';
import { Empty } from '../../../../kit/look/empty';
import { Icon } from '../../../../kit/look/icon';
import { Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { LongList } from '../../../../kit/page/long_list';
import { asMap, asText, type RecordMap } from '../../../../util/parse';
import { searchMatch } from '../../../../util/search';
import { questionCountOf } from '../../../exams/record/exam_record';
import { dialogWidth } from '../../../shared/dialogs/dialog_width';

interface Props {
  /**
   * Expected to be filtered already: the opener removes the course's own exams and does not open
   * the dialog for an empty list.
   */
  exams: readonly RecordMap[];
  /** Closes with the chosen exam. */
  close: (exam?: RecordMap) => void;
}

/** Chooses an exam that the course does not have yet. */
export function ExamPicker({ exams, close }: Props) {
  const [search, setSearch] = useState('');
  // Derived rather than stored, so it can't drift from the search text. The list below takes that
  // text as its key, so each change of the search mounts a new list instead of carrying over the
  // state of the former one.
  const found = exams.filter(({ title }) => searchMatch(search, [title]));
  return (
    <Dialog
      title="বিদ্যমান পরীক্ষা যোগ করুন"
      width={dialogWidth(420)}
      actions={
        <Button kind="text" onPress={() => close()}>
          বন্ধ করুন
        </Button>
      }
    >
      <Column gap={10} minHeight={420}>
        <Text note>
          একটি পরীক্ষা একসাথে একটি কোর্সেই থাকতে পারে — অন্য কোর্সের পরীক্ষা বাছলে সেটি ঐ কোর্স থেকে সরে এই
          কোর্সে আসবে।
        </Text>
        <TextField small label="পরীক্ষার নাম খুঁজুন" value={search} onChange={setSearch} />
        {found.length > 0 ? (
          <LongList key={search}>
            {found.map((exam) => (
              <Pressable
                key={exam.id}
                padding={[10, 12]}
                border="hairline"
                radius={10}
                onPress={() => close(exam)}
              >
                <Row gap={10}>
                  <Column grow gap={2}>
                    <Text size={14.5} weight={600} lines={1}>
                      {asText(exam.title)}
                    </Text>
                    <Text note lines={2}>
                      {placeOf(exam)}
                    </Text>
                  </Column>
                  <Icon of={Plus} size={20} color="primary" />
                </Row>
              </Pressable>
            ))}
          </LongList>
        ) : (
          <Empty>কিছু পাওয়া যায়নি</Empty>
        )}
      </Column>
    </Dialog>
  );
}

/** How many questions an exam has, and the course that it would be taken out of. */
function placeOf(exam: RecordMap): string {
  // Empty when the exam has no course title, and then the second part of the line is left out.
  const course = asText(asMap(exam.course).title);
  // For exam 12 with 30 questions the line starts with "#12 • 30" and the word for questions; if
  // it sits in a course, that course's title follows, so the admin sees where it would be taken
  // from.
  const size = `#${exam.id} • ${questionCountOf(exam)} প্রশ্ন`;
  return course ? `${size} • এখন: ${course}` : size;
}

/*
 * Offers two views of the same course groups. One shows a card for each course with the sums of
 * its scripts and leads to the course's exams; the other is a long list with a heading for each
 * course and its exams below, leading straight to an exam. Both keep the order in which the groups
 * arrive. In the long list headings and exams are siblings, so a heading's key has a prefix: a
 * course's id may equal an exam's.
 */
import { Folder } from 'lucide-react';
import { Pressable } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { asText, type RecordMap } from '../../../util/parse';
import { ScriptCourseCard } from '../../../widgets/scripts/script_course_card';
import { AdminWrittenExamScreen, CourseExamsScreen } from '../../pages';
import { SectionHead } from '../../shared/section_head';
import { ModeChip } from '../mode_chip';
import { type CourseGroup, countScripts } from './course_groups';

/** The courses with written exams, each with how far its scripts are. */
export function WrittenCourses({ groups }: { groups: readonly CourseGroup[] }) {
  // The screen it opens gets the whole group, and can therefore show the exams at once without
  // loading them.
  const page = usePage();
  return (
    <Cards gap={10}>
      {groups.map((group) => (
        <CourseScriptsCard
          key={group.key}
          group={group}
          onOpen={() => void page.push(<CourseExamsScreen group={group} />)}
        />
      ))}
    </Cards>
  );
}

function CourseScriptsCard({ group, onOpen }: { group: CourseGroup; onOpen: () => unknown }) {
  // Sums over the course: exams with 5 submitted and 2 pending, and 4 submitted and 0 pending,
  // give 9 submitted, 2 pending and 7 done. The pill goes by pending alone, with a number above
  // zero and the word for finished otherwise.
  const { submitted, done, pending, published } = countScripts(group.exams);
  return (
    <ScriptCourseCard
      title={group.title}
      note={`${group.exams.length} টি লিখিত পরীক্ষা · জমা ${submitted} · দেখা শেষ ${done} · প্রকাশিত ${published}`}
      color="green"
      onOpen={onOpen}
    >
      {pending > 0 ? <Pill color="orange">{`বাকি ${pending}`}</Pill> : <Pill>শেষ</Pill>}
    </ScriptCourseCard>
  );
}

/** Every exam, also those that ask nothing on paper yet. */
export const EveryExam = ({ groups }: { groups: readonly CourseGroup[] }) => (
  <LongList>
    {groups.flatMap(({ key, title, exams }) => [
      <SectionHead key={`course ${key}`} icon={Folder} title={title} />,
      ...exams.map((exam) => <ExamCard key={exam.id} exam={exam} />),
    ])}
  </LongList>
);

/**
 * Stands for exams of whatever mode, so it shows questions and attempts rather than the progress
 * of scripts. An exam without a mode is shown as 'MCQ'.
 */
function ExamCard({ exam }: { exam: RecordMap }) {
  const page = usePage();
  const title = asText(exam.title);
  // A count that reads as an empty text is shown as 0.
  const counts = `MCQ প্রশ্ন ${asText(exam.questions_count) || 0} · খাতা ${asText(exam.attempts_count) || 0}`;
  return (
    <Pressable
      background="surface"
      border="hairline"
      radius={14}
      padding={14}
      onPress={() => void page.push(<AdminWrittenExamScreen id={exam.id} title={title} />)}
    >
      <Row gap={10}>
        <Column grow gap={2}>
          <Text size={15} weight={600}>
            {title}
          </Text>
          <Text note>{counts}</Text>
        </Column>
        <ModeChip mode={asText(exam.mode) || 'MCQ'} />
      </Row>
    </Pressable>
  );
}

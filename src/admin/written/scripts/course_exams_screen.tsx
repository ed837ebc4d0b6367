/*
 * Lists the written exams of one course, each with its progress and buttons to its scripts. The
 * first load answers with the exams that the opening page handed over, so no request is made for
 * them. A later load fetches the written exams of all courses, groups them again and picks this
 * course by its key. Each card then counts from its own exam record.
 */
import { BookOpenCheck, List, PenLine } from 'lucide-react';
import { useState } from 'react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, Row } from '../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { ProgressBar } from '../../../kit/look/progress_bar';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { CheckerEventScreen } from '../../../pages';
import { asRecords, asText, type RecordMap } from '../../../util/parse';
import { AdminWrittenExamScreen, SubmissionsScreen } from '../../pages';
import { DeskPage } from '../../shared/desk_page';
import { ModeChip } from '../mode_chip';
import { byCourse, type CourseGroup, countScripts } from './course_groups';

/** The written exams of one course. */
export function CourseExamsScreen({ group }: { group: CourseGroup }) {
  // The loader remembers whether it has given its first answer, so it has to be the same function
  // in each render. Made anew, it would hand out the old exams again, and useLoad would see a
  // changed dependency.
  const [load] = useState(() => sourceOf(group));
  const exams = useLoad(load, [load]);
  return (
    <DeskPage embedded={false} dark title={group.title} of={exams} retry maxWidth={900}>
      {(list) =>
        list.length > 0 ? (
          <Cards gap={12}>
            {list.map((exam) => (
              <ExamScriptsCard key={exam.id} exam={exam} />
            ))}
          </Cards>
        ) : (
          // The written exams were here when the page was opened: the last one was switched off or moved
          // since.
          <Empty icon={<PenLine size={56} />}>এই কোর্সে আর কোনো লিখিত পরীক্ষা নেই।</Empty>
        )
      }
    </DeskPage>
  );
}

/** Gives the exams that the page before has just loaded, and from the second time on loads them anew. */
function sourceOf({ key, exams }: CourseGroup): () => Promise<readonly RecordMap[]> {
  // Lives in the closure, so it is shared by all calls of the returned function.
  let known: readonly RecordMap[] | null = exams;
  return async () => {
    const first = known;
    // Cleared before anything is awaited: a second call asks the server even if it comes at once,
    // and so does a retry after a failed request.
    known = null;
    // An empty array is truthy, so a group handed over without exams is an answer too; only null
    // leads to the request.
    if (first) return first;
    const all = asRecords(await ExamsDeskApi.adminExams({ written: true }));
    // The key is compared, not the title, so a renamed course is still found, and the empty key
    // finds the exams without a course. If the group is gone, the empty list makes the screen show
    // its note.
    return byCourse(all).find((group) => group.key === key)?.exams ?? [];
  };
}

/** How far an exam's scripts are, and the ways to them. */
function ExamScriptsCard({ exam }: { exam: RecordMap }) {
  const page = usePage();
  const { id } = exam;
  const title = asText(exam.title);
  // Counted by the same function as the course cards, here for a list of one. With 8 submitted and
  // 3 pending, done is 5 and the bar stands at 0.625. With none submitted the bar is left out,
  // which also avoids dividing by zero.
  const { submitted, done, pending, published } = countScripts([exam]);
  return (
    <PressableCard
      background="surface"
      border="hairline"
      radius={14}
      padding={[14, 14, 6, 14]}
      onPress={() => void page.push(<AdminWrittenExamScreen id={id} title={title} />)}
    >
      <Column gap={10}>
        <Row gap={10} align="start">
          <Column grow gap={2}>
            <Text size={15} weight={700}>
              <CardTitle>{title}</CardTitle>
            </Text>
            <Text note>
              {`জমা ${submitted} · দেখা শেষ ${done} · বাকি ${pending} · ফল প্রকাশ ${published}`}
            </Text>
          </Column>
          <ModeChip mode={asText(exam.mode) || 'MCQ'} />
        </Row>
        {submitted > 0 && <ProgressBar value={done / submitted} height={6} label="দেখা শেষ" />}
        <Row gap={4} wrap>
          <Button
            kind="text"
            fit
            icon={<BookOpenCheck size={18} />}
            onPress={() => void page.push(<CheckerEventScreen id={id} title={title} />)}
          >
            খাতা দেখুন
          </Button>
          <Button
            kind="text"
            fit
            icon={<List size={18} />}
            onPress={() => void page.push(<SubmissionsScreen id={id} />)}
          >
            খাতার তালিকা
          </Button>
        </Row>
      </Column>
    </PressableCard>
  );
}

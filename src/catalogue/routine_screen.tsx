/*
 * Loads the exams of a scope as records and lists them as rows, or says that there is no routine
 * yet when the list is empty. A row whose exam has a syllabus can be pressed and leads to the
 * syllabus screen for that exam alone; the other rows are plain.
 */
import { CalendarDays } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { Empty } from '../kit/look/empty';
import { PressableCard } from '../kit/look/pressable_card';
import { useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { SyllabusScreen } from '../pages';
import type { SavedArgs } from '../resume/resumable';
import { asList, asMap, asRecords, asText, type RecordMap } from '../util/parse';
import { ExamScope } from '../widgets/exams/exam_scope';
import { RoutineRow } from '../widgets/syllabus/routine_row';
import { SyllabusPartChips } from '../widgets/syllabus/syllabus_part_chips';
import { CataloguePage, titleOf } from './catalogue_page';

interface Props {
  scope: ExamScope;
}

/** When which exam is, and what it asks. */
export function RoutineScreen({ scope }: Props) {
  // Turned into records inside the load, so the view below gets a list whose length it can ask.
  const exams = useLoad(async () => asRecords(await ExamApi.examRoutine(scope)), [scope]);
  return (
    <CataloguePage title={titleOf('রুটিন', scope)} of={exams}>
      {(list) =>
        list.length > 0 ? (
          <LongList>
            {list.map((exam) => (
              <Exam key={exam.id} exam={exam} />
            ))}
          </LongList>
        ) : (
          <Empty icon={<CalendarDays size={36} />}>রুটিন এখনো দেওয়া হয়নি</Empty>
        )
      }
    </CataloguePage>
  );
}

RoutineScreen.resumeAs = ({ scope }: Props) => ({ scope: ExamScope.toJson(scope) });
RoutineScreen.resumeFrom = (saved: SavedArgs): Props => ({
  scope: ExamScope.fromJson(saved.value('scope')),
});

/** A tap leads to what the exam asks, part by part, where that is known. */
function Exam({ exam }: { exam: RecordMap }) {
  const page = usePage();
  const parts = asList(exam.syllabus_parts).map(asMap);
  const row = (
    <RoutineRow exam={exam}>
      <SyllabusPartChips parts={parts} heading="সিলেবাস — যেসব অংশ থেকে" />
    </RoutineRow>
  );
  // Parts or free text, either is enough to make the row lead somewhere. A text of blanks counts
  // as none, the same test that SyllabusScreen makes before it shows an exam.
  if (parts.length === 0 && !asText(exam.syllabus).trim()) return row;
  // The exam's id alone decides what is loaded there, so an empty scope will do.
  const open = () => void page.push(<SyllabusScreen event={exam.id} scope={{}} />);
  return (
    <PressableCard onPress={open} radius={12}>
      {row}
    </PressableCard>
  );
}

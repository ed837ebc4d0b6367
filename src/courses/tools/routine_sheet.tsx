/*
 * Shows the exam routine of a course in one of two ways. A routineDoc that isDocument accepts
 * takes precedence and is drawn whole; otherwise the running and upcoming exams become rows, or a
 * notice if both lists are empty.
 */
import { CalendarDays } from 'lucide-react';
import { Empty } from '../../kit/look/empty';
import { bn } from '../../util/digits';
import type { JsonMap } from '../../util/parse';
import { CourseDocument, isDocument } from '../../widgets/syllabus/course_document';
import { RoutineRow } from '../../widgets/syllabus/routine_row';
import { SheetScaffold } from '../sheets/sheet_scaffold';

interface Props {
  courseId: number;
  title: string;
  routineDoc: JsonMap;
  running: JsonMap[];
  upcoming: JsonMap[];
}

/** When a course's exams are: as its document says, or else exam by exam. */
export function RoutineSheet({ courseId, title, routineDoc, running, upcoming }: Props) {
  if (isDocument(routineDoc)) {
    return (
      <SheetScaffold title="রুটিন" subtitle={title}>
        <CourseDocument courseId={courseId} slot="routine" doc={routineDoc} />
      </SheetScaffold>
    );
  }
  // Running exams go before upcoming ones, and within each list the given order stays.
  const exams = [...running, ...upcoming];
  // With 2 running and 3 upcoming the subtitle counts 2 and 3. With no exams it would count two
  // zeros, so the course title is used instead.
  const count = `${bn(running.length)}টি চলছে · ${bn(upcoming.length)}টি আসন্ন`;
  return (
    <SheetScaffold title="পরীক্ষার রুটিন" subtitle={exams.length > 0 ? count : title}>
      {exams.length > 0 ? (
        // biome-ignore lint/suspicious/noArrayIndexKey: an exam is known by its place
        exams.map((exam, at) => <RoutineRow key={at} exam={exam} />)
      ) : (
        <Empty icon={<CalendarDays size={36} />}>রুটিন এখনো দেওয়া হয়নি</Empty>
      )}
    </SheetScaffold>
  );
}

/*
 * Lets an administrator tick parts of a course's syllabus. The parts come with the stored exam if
 * it belongs to the chosen course, and otherwise from a request that runs again when the course
 * changes. The ticked ids stay with the owner.
 */
import { BookOpen } from 'lucide-react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { MultiChips } from '../../../kit/fields/chips';
import { Spinner } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { asRecords, asText, type JsonMap } from '../../../util/parse';
import { PartFailure } from '../../shared/part_failure';

/**
 * Which parts of its course's syllabus an exam asks about. Its owner keeps the ids, and empties them
 * when another course is chosen.
 */
export function SyllabusPartPicker(props: {
  courseId: number | null;
  /** The stored exam, if there is one: it brings the parts of the course that it belongs to. */
  exam?: JsonMap;
  picked: readonly number[];
  onChange: (picked: number[]) => void;
}) {
  const { courseId, exam, picked, onChange } = props;
  // The exam's parts count only while its own course is chosen. With an exam of course 5 and
  // course 6 picked, this is undefined and the parts of 6 are requested.
  const known = exam?.course_id === courseId ? exam?.course_syllabus_parts : undefined;
  // An empty list is known too, and needs no request.
  const isKnown = known != null;
  const loaded = useLoad(async () => {
    if (courseId === null || isKnown) return [];
    return asRecords(await CoursesDeskApi.adminSyllabusParts(courseId));
  }, [courseId, isKnown]);
  // The load can be pending even where there is nothing to ask for, so the spinner is tied to a
  // real request.
  const isComing = loaded.state.is === 'pending' && courseId !== null && !isKnown;
  const parts = isKnown ? asRecords(known) : (loaded.value ?? []);
  return (
    <Card padding={12} gap={8} radius={10}>
      <Row gap={8}>
        <Icon of={BookOpen} size={18} color="brand" />
        <Text weight={600} grow>
          এই পরীক্ষা কোন অংশ থেকে
        </Text>
        {isComing && <Spinner size={18} color="primary" />}
      </Row>
      {loaded.state.is === 'failed' ? (
        <PartFailure of={loaded} />
      ) : (
        <Text note>{hintFor(courseId, isComing || parts.length > 0)}</Text>
      )}
      {parts.length > 0 && (
        <MultiChips
          label="এই পরীক্ষা কোন অংশ থেকে"
          choices={parts.map(({ id, title }) => ({ value: id, label: asText(title) }))}
          values={picked}
          onChange={onChange}
        />
      )}
    </Card>
  );
}

/**
 * `hasParts` is also true while the parts are on their way, so that the hint doesn't say the
 * course has none before the answer is there.
 */
function hintFor(courseId: number | null, hasParts: boolean): string {
  if (courseId === null) return 'আগে কোর্স বেছে নিন — সিলেবাস কোর্সের সাথেই থাকে।';
  return hasParts
    ? 'যেগুলো বাছবেন সেগুলোই শিক্ষার্থী রুটিন ও পরীক্ষার কার্ডে দেখবে।'
    : 'এই কোর্সে এখনো কোনো সিলেবাস-অংশ নেই — কোর্স পাতায় যোগ করুন।';
}

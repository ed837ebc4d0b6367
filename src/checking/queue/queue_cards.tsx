/*
 * Turns the loose JSON of a course or an exam into a card that can be pressed. Figures in the
 * notes go through count, so a missing one reads 0, while the pill gets a real number from the
 * pending helpers. The cards keep no state and leave it to onOpen where a press leads.
 */
import { Pressable } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { asText, isMap, type JsonMap } from '../../util/parse';
import { ScriptCourseCard } from '../../widgets/scripts/script_course_card';
import { count, pendingOfCourse, pendingOfEvent } from './queue';

const LOOK = { background: 'surface', border: 'hairline', radius: 14, padding: 14 } as const;

const counts = ({ submitted, published }: JsonMap) =>
  `জমা ${count(submitted)} · প্রকাশিত ${count(published)}`;

/** A course with written exams. */
export const CourseCard = ({ course, onOpen }: { course: JsonMap; onOpen: () => unknown }) => (
  <ScriptCourseCard
    title={asText(course.title)}
    note={`${count(course.exams)} টি লিখিত পরীক্ষা · ${counts(course)}`}
    color="primary"
    onOpen={onOpen}
  >
    <Pending count={pendingOfCourse(course)} unit=" খাতা" />
  </ScriptCourseCard>
);

/** An exam whose scripts are checked. */
export function EventCard({ event, onOpen }: { event: JsonMap; onOpen: () => unknown }) {
  const { mine } = event;
  // Without a map of the teacher's own share the note starts with the submitted count.
  const own = isMap(mine) ? `আপনার ভাগে ${count(mine.scripts)} টি খাতা · ` : '';
  return (
    <Pressable onPress={onOpen} {...LOOK}>
      <Row gap={12}>
        <Column grow gap={2}>
          <Text size={15} weight={700}>
            {asText(event.title)}
          </Text>
          <Text note>{own + counts(event)}</Text>
        </Column>
        <Pending count={pendingOfEvent(event)} />
      </Row>
    </Pressable>
  );
}

/**
 * The count here is a number and hides the imported function of that name. With 3 and the unit of
 * a course the pill reads "বাকি 3 খাতা"; at 0 it says that the work is done.
 */
const Pending = ({ count, unit = '' }: { count: number; unit?: string }) =>
  count > 0 ? (
    <Pill color="primary" size={13.5}>{`বাকি ${count}${unit}`}</Pill>
  ) : (
    <Pill size={13.5}>শেষ</Pill>
  );

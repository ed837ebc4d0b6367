/*
 * Lets an admin choose which teachers check a course's written exams. One load brings the
 * teachers, the ids of those chosen and the number of exams with a list of their own; pressing a
 * name sends the change at once. The card keeps no choice of its own: which chips are marked
 * follows from the loaded value alone.
 */
import { WrittenDeskApi } from '../../../api/desks/written_calls';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { Box, Card, Row } from '../../../kit/look/layout';
import { ProgressBar } from '../../../kit/look/progress_bar';
import { Text } from '../../../kit/look/text';
import { HeldPart } from '../../../kit/page/held';
import { Loaded, useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { asInt, asList, asRecords, asText } from '../../../util/parse';
import { PartFailure } from '../../shared/part_failure';
import { TeacherHead } from './teacher_head';

/**
 * Shown while nobody is chosen, which includes the first load, when there is no answer yet.
 */
const FIRST =
  'নিচে শিক্ষকের নামে চাপুন — একবার বাছলেই এই কোর্সের সব লিখিত পরীক্ষার সব খাতা তাঁরা সবাই দেখতে পারবেন। কাউকে না বাছলে শিক্ষকেরা এই কোর্সের খাতা পান না (শুধু অ্যাডমিন)।';
const CHOSEN =
  'বাছা শিক্ষকেরা সবাই এই কোর্সের সব লিখিত খাতা দেখতে পারেন (কারও নামে ভাগ নয়)। কে কোন খাতা দেখেছেন — পরীক্ষার "লিখিত" পাতার খাতার তালিকায়।';

/** Which teachers check all written exams of a course. */
export function CourseCheckersCard({ courseId }: { courseId: number }) {
  const page = usePage();
  // Depends on the id, so that another course is loaded anew instead of keeping the former one's
  // teachers.
  const course = useLoad(() => WrittenDeskApi.adminCourseCheckers(courseId), [courseId]);
  // The empty default lets the lines below run before an answer is there. An empty list of
  // teachers therefore proves nothing yet, which is why failure and waiting are tested before "no
  // teachers" in the card.
  const { state, value = {} } = course;
  const teachers = asRecords(value.checkers);
  const chosen = asList(value.chosen).map(asInt);
  const overrides = asInt(value.exam_overrides) ?? 0;

  // The last argument tells whether the teacher is chosen now, and so whether to take them away.
  // With 4 and 9 chosen, pressing 9 sends `true` and pressing 7 sends `false`.
  const choose = (id: number) =>
    page.attempt(() => WrittenDeskApi.adminCourseCheckerToggle(courseId, id, chosen.includes(id)));

  return (
    <Card gap={10}>
      <TeacherHead title="লিখিত খাতা কে দেখবেন" />
      <Text note>{chosen.length > 0 ? CHOSEN : FIRST}</Text>
      {overrides > 0 && (
        <Text note>{`${overrides} টি পরীক্ষায় আলাদা শিক্ষক বাছা আছে — সেখানে ঐ তালিকাই খাটে।`}</Text>
      )}
      {state.is === 'failed' ? (
        <PartFailure of={course} />
      ) : state.is === 'pending' ? (
        // As high as a row of names, so that nothing below the card moves.
        <Row minHeight={42}>
          <Box grow>
            <ProgressBar height={3} label="লোড হচ্ছে" />
          </Box>
        </Row>
      ) : teachers.length === 0 ? (
        <Text>এখনো কোনো শিক্ষক যোগ করা হয়নি — "শিক্ষক তালিকা"য় মোবাইল নম্বর দিয়ে যোগ করুন।</Text>
      ) : (
        <Loaded of={course}>
          {() => (
            // Teachers are chosen together, so all of them wait for a change.
            <HeldPart>
              <ChipRow label="লিখিত খাতা কে দেখবেন">
                {teachers.map(({ id, name }) => (
                  <Chip key={id} chosen={chosen.includes(id)} onPress={() => choose(id)}>
                    {asText(name) || `#${id}`}
                  </Chip>
                ))}
              </ChipRow>
            </HeldPart>
          )}
        </Loaded>
      )}
    </Card>
  );
}

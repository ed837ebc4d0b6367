import { useState } from 'react';
import { WrittenDeskApi } from '../../../api/desks/written_calls';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { Button } from '../../../kit/look/button';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { ProgressBar } from '../../../kit/look/progress_bar';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { errorMessage } from '../../../util/failure';
import { asInt, asList, asRecords, asText } from '../../../util/parse';
import { TeacherHead } from './teacher_head';

const FIRST =
  'নিচে শিক্ষকের নামে চাপুন — একবার বাছলেই এই কোর্সের সব লিখিত পরীক্ষার সব খাতা তাঁরা সবাই দেখতে পারবেন। কাউকে না বাছলে শিক্ষকেরা এই কোর্সের খাতা পান না (শুধু অ্যাডমিন)।';
const CHOSEN =
  'বাছা শিক্ষকেরা সবাই এই কোর্সের সব লিখিত খাতা দেখতে পারেন (কারও নামে ভাগ নয়)। কে কোন খাতা দেখেছেন — পরীক্ষার "লিখিত" পাতার খাতার তালিকায়।';

/** Which teachers check all written exams of a course. */
export function CourseCheckersCard({ courseId }: { courseId: number }) {
  const [failure, setFailure] = useState('');
  const course = useLoad(async () => {
    const reply = await WrittenDeskApi.adminCourseCheckers(courseId);
    setFailure('');
    return reply;
  }, [courseId]);
  /** The teacher whose choice is on its way. */
  const [saving, setSaving] = useState<number | null>(null);

  const { state } = course;
  const reply = state.is === 'loaded' ? state.value : {};
  const teachers = asRecords(reply.checkers);
  const chosen = asList(reply.chosen).map(asInt);
  const overrides = asInt(reply.exam_overrides) ?? 0;
  const problem = state.is === 'failed' ? errorMessage(state.failure) : failure;

  const choose = async (id: number) => {
    if (saving !== null) return;
    setSaving(id);
    try {
      const now = await WrittenDeskApi.adminCourseCheckerToggle(courseId, id, chosen.includes(id));
      course.change(() => now);
    } catch (reason) {
      setFailure(errorMessage(reason));
    }
    setSaving(null);
  };

  return (
    <Card gap={10}>
      <TeacherHead title="লিখিত খাতা কে দেখবেন" />
      <Text note>{chosen.length > 0 ? CHOSEN : FIRST}</Text>
      {overrides > 0 && (
        <Text note>{`${overrides} টি পরীক্ষায় আলাদা শিক্ষক বাছা আছে — সেখানে ঐ তালিকাই খাটে।`}</Text>
      )}
      {problem ? (
        <Column gap={4} align="start">
          <Text color="error">{problem}</Text>
          <Button kind="text" fit onPress={() => course.reload()}>
            আবার চেষ্টা
          </Button>
        </Column>
      ) : state.is === 'pending' ? (
        // As high as a row of names: what stands below the card stays where it is.
        <Row minHeight={42}>
          <Box grow>
            <ProgressBar height={3} label="লোড হচ্ছে" />
          </Box>
        </Row>
      ) : teachers.length === 0 ? (
        <Text>এখনো কোনো শিক্ষক যোগ করা হয়নি — "শিক্ষক তালিকা"য় মোবাইল নম্বর দিয়ে যোগ করুন।</Text>
      ) : (
        <ChipRow label="লিখিত খাতা কে দেখবেন">
          {teachers.map(({ id, name }) => (
            <Chip
              key={id}
              chosen={chosen.includes(id)}
              disabled={saving !== null && saving !== id}
              onPress={() => choose(id)}
            >
              {asText(name) || `#${id}`}
            </Chip>
          ))}
        </ChipRow>
      )}
    </Card>
  );
}

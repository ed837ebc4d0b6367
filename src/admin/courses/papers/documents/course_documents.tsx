import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { SheetHead } from '../../../../kit/layers/sheet_head';
import { Column, Divider } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useLoad } from '../../../../kit/page/load';
import type { PageRoute } from '../../../../kit/page/navigator';
import { asRecords, asText, type RecordMap } from '../../../../util/parse';
import { DocumentEditor } from './document_editor';

const TITLE = 'রুটিন ও সিলেবাস';

/** Shows a course's routine and syllabus to be changed. */
export const openCourseDocuments = (page: PageRoute, course: RecordMap) =>
  page.sheet(() => <CourseDocuments course={course} />, { label: TITLE });

function CourseDocuments({ course }: { course: RecordMap }) {
  const courses = useLoad(async () => asRecords(await CoursesDeskApi.adminCourses()), [], {
    again: 'never',
  });
  // The page may have stood there for hours. Where a colleague has put another kind of document since, the
  // editor begins anew with that one: otherwise it would seem that there is none, and save over it.
  const now = courses.value?.find(({ id }) => id === course.id) ?? course;
  const [routine, syllabus] = [now.routine_type, now.syllabus_type].map(
    (type) => asText(type) || 'none',
  ) as [string, string];
  return (
    <>
      <SheetHead title={TITLE} />
      <Column gap={16} padding={[0, 16, 20, 16]}>
        <Column gap={4}>
          <Text color="muted" lines={1}>
            {asText(course.title)}
          </Text>
          <Text note>
            ডক থেকে সরাসরি কপি-পেস্ট করুন (টেবিল/গ্রাফ যেমন আছে তেমনই থাকবে), অথবা লেখা টাইপ করুন বা ছবি/PDF
            ফাইল দিন।
          </Text>
        </Column>
        <DocumentEditor
          key={`routine-${routine}`}
          courseId={course.id}
          slot="routine"
          label="রুটিন"
          storedType={routine}
        />
        <Divider />
        <DocumentEditor
          key={`syllabus-${syllabus}`}
          courseId={course.id}
          slot="syllabus"
          label="সিলেবাস"
          storedType={syllabus}
        />
      </Column>
    </>
  );
}

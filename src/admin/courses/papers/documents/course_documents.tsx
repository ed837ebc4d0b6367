/*
 * Opens a sheet with two editors, one for a course's routine and one for its syllabus. Both get
 * the same course record and differ in their slot, which decides what they read and save. The
 * sheet itself holds no state and passes no result back.
 */
import { SheetHead } from '../../../../kit/layers/sheet_head';
import { Column, Divider } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import type { PageRoute } from '../../../../kit/page/navigator';
import { asText, type RecordMap } from '../../../../util/parse';
import { DocumentEditor } from './document_editor';

const TITLE = 'রুটিন ও সিলেবাস';

/** Shows a course's routine and syllabus to be changed. */
export const openCourseDocuments = (page: PageRoute, course: RecordMap) =>
  page.sheet(() => <CourseDocuments course={course} />, { label: TITLE });

/**
 * Each DocumentEditor has its own form, draft and save button, so there is no button that saves
 * both.
 */
const CourseDocuments = ({ course }: { course: RecordMap }) => (
  <>
    <SheetHead title={TITLE} />
    <Column gap={16} padding={[0, 16, 20, 16]}>
      <Column gap={4}>
        <Text color="muted" lines={1}>
          {asText(course.title)}
        </Text>
        <Text note>
          ডক থেকে সরাসরি কপি-পেস্ট করুন (টেবিল/গ্রাফ যেমন আছে তেমনই থাকবে), অথবা লেখা টাইপ করুন বা ছবি/PDF ফাইল
          দিন।
        </Text>
      </Column>
      <DocumentEditor course={course} slot="routine" label="রুটিন" />
      <Divider />
      <DocumentEditor course={course} slot="syllabus" label="সিলেবাস" />
    </Column>
  </>
);

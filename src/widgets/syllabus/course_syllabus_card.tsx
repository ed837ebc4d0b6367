import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asId, asList, asMap, asText, type JsonMap } from '../../util/parse';
import { CourseDocument, isDocument } from './course_document';
import { SyllabusParts } from './syllabus_parts';

interface Props {
  /** Its "id" and "title", the "parts" of its syllabus, and the document "doc". */
  course: JsonMap;
  /** Whether the course's title stands above: not where the page has it already. */
  showHeading: boolean;
}

/** What a course teaches: the document, then part by part. */
export function CourseSyllabusCard({ course, showHeading }: Props) {
  const courseId = asId(course.id);
  const doc = asMap(course.doc);
  const parts = asList(course.parts).map(asMap);
  return (
    <Column gap={10}>
      {showHeading && <Text heading={2}>{asText(course.title)}</Text>}
      {courseId !== null && isDocument(doc) && (
        <CourseDocument courseId={courseId} slot="syllabus" doc={doc} />
      )}
      {parts.length > 0 && <SyllabusParts parts={parts} />}
      {!hasSyllabus(course) && <Text note>এই কোর্সের সিলেবাস এখনো দেওয়া হয়নি</Text>}
    </Column>
  );
}

export const hasSyllabus = ({ doc, parts }: JsonMap): boolean =>
  isDocument(asMap(doc)) || asList(parts).length > 0;

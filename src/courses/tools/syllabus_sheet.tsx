/*
 * Shows the syllabus of a course, and below it the older one kept exam by exam. Either of them is
 * enough to fill the sheet; the empty notice needs both to be missing. The course's own part is
 * left to CourseSyllabusCard, while OfExams draws the older entries from the list passed in.
 */
import { BookOpen } from 'lucide-react';
import { Empty } from '../../kit/look/empty';
import { Column, Divider } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { CourseSyllabusCard, hasSyllabus } from '../../widgets/syllabus/course_syllabus_card';
import { SheetScaffold } from '../sheets/sheet_scaffold';

interface Props {
  courseId: number;
  title: string;
  doc: JsonMap;
  parts: JsonMap[];
  /** What single exams ask, from before the course had a syllabus of its own. */
  syllabus: JsonMap[];
}

export function SyllabusSheet({ courseId, title, doc, parts, syllabus }: Props) {
  // Gathered into one object because hasSyllabus and the card take the same shape, so the check
  // and the drawing judge the same data.
  const course = { id: courseId, title, parts, doc };
  // An empty title or a count of no parts leaves a falsy entry, which the filter removes before
  // joining. A title with 3 parts gives both with a dot between; without parts the title stands
  // alone, with no stray dot.
  const about = [title.trim(), parts.length > 0 && `${bn(parts.length)}টি অংশ`];
  return (
    <SheetScaffold title="সিলেবাস" subtitle={about.filter(Boolean).join(' · ')}>
      {hasSyllabus(course) || syllabus.length > 0 ? (
        <>
          <CourseSyllabusCard course={course} showHeading={false} />
          {syllabus.length > 0 && <OfExams syllabus={syllabus} />}
        </>
      ) : (
        <Empty icon={<BookOpen size={36} />}>এই কোর্সের সিলেবাস এখনো দেওয়া হয়নি</Empty>
      )}
    </SheetScaffold>
  );
}

/**
 * Drawn only for a list that is not empty, since its divider and heading would otherwise stand
 * over nothing.
 */
const OfExams = ({ syllabus }: Pick<Props, 'syllabus'>) => (
  <Column gap={12}>
    <Divider margin={[4, 0]} />
    <Text color="muted" heading={3}>
      পরীক্ষাভিত্তিক পুরনো সিলেবাস
    </Text>
    {syllabus.map((exam, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: an exam is known by its place
      <Column key={at} gap={4}>
        <Text weight={700}>{asText(exam.title)}</Text>
        <Text size={14.5} height={1.65}>
          {asText(exam.syllabus)}
        </Text>
        <Divider margin={[8, 0, 0, 0]} />
      </Column>
    ))}
  </Column>
);

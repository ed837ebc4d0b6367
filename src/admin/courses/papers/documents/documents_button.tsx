/*
 * Draws an icon button that opens the sheet with a course's two documents on the page it stands
 * in. The course record is passed on unchanged, and `size` affects only the icon.
 */
import { CalendarDays } from 'lucide-react';
import { IconButton } from '../../../../kit/look/button';
import { usePage } from '../../../../kit/page/page_context';
import type { RecordMap } from '../../../../util/parse';
import { openCourseDocuments } from './course_documents';

/** Opens a course's routine and syllabus. */
export function DocumentsButton({ course, size = 19 }: { course: RecordMap; size?: number }) {
  const page = usePage();
  return (
    <IconButton
      icon={<CalendarDays size={size} />}
      label="রুটিন/সিলেবাস"
      onPress={() => openCourseDocuments(page, course)}
    />
  );
}

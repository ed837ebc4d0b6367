import { CalendarDays } from 'lucide-react';
import { IconButton } from '../../../../kit/look/button';
import { usePage } from '../../../../kit/page/page_context';
import type { RecordMap } from '../../../../util/parse';
import { openCourseDocument } from './course_documents';

interface Props {
  course: RecordMap;
  /** The sheet is closed: what stands in the course may be another now. */
  onClosed: () => unknown;
  /** Of its icon, among others. */
  size?: number;
}

/** Opens a course's routine and syllabus. */
export function DocumentsButton({ course, onClosed, size = 19 }: Props) {
  const page = usePage();
  const open = async () => {
    await openCourseDocument(page, course);
    await onClosed();
  };
  return <IconButton icon={<CalendarDays size={size} />} label="রুটিন/সিলেবাস" onPress={open} />;
}

import type { SavedArgs } from '../resume/resumable';
import { QueuePage } from './queue/queue_page';

interface Props {
  /** Its id, or "none" for exams that belong to no course. */
  course: string;
  title: string;
}

/** The scripts of one course that wait to be checked. */
export const CheckerCourseScreen = ({ course, title }: Props) => (
  <QueuePage title={title} courseId={course} />
);

CheckerCourseScreen.resumeAs = ({ course, title }: Props) => ({ course, title });
CheckerCourseScreen.resumeFrom = (saved: SavedArgs): Props => ({
  course: saved.text('course'),
  title: saved.text('title', ''),
});

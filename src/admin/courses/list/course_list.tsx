/*
 * Lists the courses as cards and connects each card to its actions. The loads come from the
 * parent, while the ids of the unfolded courses are kept here and passed down as a plain boolean
 * per card. Editing opens a dialog with the course and the tracks, and deleting goes through a
 * confirmation first.
 */
import { useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { type Load, Loaded } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { asText, type RecordMap } from '../../../util/parse';
import { askToDelete } from '../../shared/ask_to_delete';
import { editCourse } from '../editor/course_edit_dialog';
import { CourseCard } from './course_card';

/** Every course with its exams, on sale or not. */
export function CourseList(props: { courses: Load<RecordMap[]>; tracks: Load<RecordMap[]> }) {
  const page = usePage();
  // The list waits for `courses` alone. Tracks matter just for editing, which gets whatever
  // tracks.value holds at the press.
  const { courses, tracks } = props;
  // Which courses are unfolded. It stands here so that it outlives each reload of the list.
  const [expanded, setExpanded] = useState<readonly number[]>([]);
  // Builds on the latest ids, so quick taps on two cards do not undo each other. With [4, 7],
  // toggling 4 gives [7], and toggling 9 gives [4, 7, 9].
  const toggle = (id: number) =>
    setExpanded((ids) => (ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]));

  const remove = ({ id, title }: RecordMap) =>
    askToDelete(page, {
      title: 'কোর্স মুছে ফেলবেন?',
      text: `"${asText(title)}" মুছে যাবে। ভেতরের পরীক্ষাগুলো থাকবে, শুধু ফোল্ডার থেকে বেরিয়ে যাবে।`,
      yes: 'মুছে দিন',
      // Passed as a function, so that building the question does not send the request.
      remove: () => CoursesDeskApi.adminCourseDelete(id),
    });

  return (
    <Column gap={10}>
      <Text heading={2}>কোর্স তালিকা</Text>
      <Loaded of={courses}>
        {(list) =>
          list.length > 0 ? (
            <LongList>
              {list.map((course) => (
                <CourseCard
                  key={course.id}
                  course={course}
                  expanded={expanded.includes(course.id)}
                  onToggle={() => toggle(course.id)}
                  onEdit={() => editCourse(page, course, tracks.value)}
                  onDelete={() => remove(course)}
                />
              ))}
            </LongList>
          ) : (
            <Empty>এখনো কোনো কোর্স নেই</Empty>
          )
        }
      </Loaded>
    </Column>
  );
}

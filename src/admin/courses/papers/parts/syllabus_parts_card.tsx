/*
 * Lists the parts of a course's syllabus in a section with a button to add one. The list is loaded
 * by a hook that the caller runs, and the same Load feeds both the rows and the actions that
 * change them.
 */
import { BookOpen } from 'lucide-react';
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { type Load, useLoad } from '../../../../kit/page/load';
import { asRecords, type RecordMap } from '../../../../util/parse';
import { PaperSection } from '../paper_section';
import { usePartActions } from './part_actions';
import { PartRow } from './part_row';

const ABOUT =
  'কোর্সের সিলেবাস একটাই — সেটাকেই অংশে ভাগ করুন (যেমন "অংশ ১ — বাংলা ব্যাকরণ")। তারপর প্রতিটি পরীক্ষা সম্পাদনা করে বেছে দিন সেটি কোন কোন অংশ থেকে; শিক্ষার্থী রুটিনেই পরীক্ষার আগে দেখে নেবে।';

/**
 * The course id is the dependency, so another course brings a new load.
 */
export const useSyllabusParts = (courseId: number): Load<RecordMap[]> =>
  useLoad(async () => asRecords(await CoursesDeskApi.adminSyllabusParts(courseId)), [courseId]);

interface Props {
  courseId: number;
  parts: Load<RecordMap[]>;
}

/** The parts into which a course's syllabus is divided, and which its exams name. */
export function SyllabusPartsCard({ courseId, parts }: Props) {
  // One set of actions serves the whole section: edit without a part opens an empty sheet, while a
  // row passes its own part.
  const actions = usePartActions(courseId, parts);
  return (
    <PaperSection
      icon={BookOpen}
      title="সিলেবাস — অংশ"
      about={ABOUT}
      none="এখনো কোনো অংশ যোগ করা হয়নি।"
      add="সিলেবাসের অংশ যোগ করুন"
      onAdd={() => actions.edit()}
      list={parts}
    >
      {(part, at) => <PartRow key={part.id} number={at + 1} part={part} actions={actions} />}
    </PaperSection>
  );
}

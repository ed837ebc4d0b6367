/*
 * Adds exams that belong to the demo courses, placed in time around the moment the world is made.
 * A local helper turns hours into a start and an end and hands each exam to addExam. The courses
 * must exist already if their track is to be found.
 */
import { DEMO_COURSES } from '../courses/demo_courses';
import { HOUR } from '../labels';
import type { World } from '../world';
import { addExam, type Exam } from './exams';

/** The exams of the demo courses, to be taken by who has the course. */
export function addCourseExams(world: World): void {
  // Rounded down, so that every exam starts and ends on a full hour.
  const hour = Math.floor(world.now() / HOUR) * HOUR;
  const { bcs, bankMcq, primary } = DEMO_COURSES;
  // Hours count from that full hour: -1 and 40 is running, 72 and 96 is still to come, -200 and
  // -176 is over. What stands in own wins over the values above it.
  const add = (courseId: number, title: string, from: number, to: number, own?: Partial<Exam>) =>
    addExam(world, {
      courseId,
      title,
      trackId: world.courses.find(({ id }) => id === courseId)?.trackId ?? 1,
      startsAt: hour + from * HOUR,
      endsAt: hour + to * HOUR,
      ...own,
    });

  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাপ্তাহিক পরীক্ষা ৭', -1, 40);
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: গণিত ঝালাই', -1, 20, { type: 'SUBJECT' });
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাধারণ জ্ঞান', -1, 30, { type: 'SUBJECT' });
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাপ্তাহিক পরীক্ষা ৮', 72, 96);
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাপ্তাহিক পরীক্ষা ৯', 240, 264);
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাপ্তাহিক পরীক্ষা ৬', -200, -176, {
    syllabus: 'বাংলাদেশের সংবিধান ও মুক্তিযুদ্ধ।',
  });
  add(primary, 'প্রাথমিক শিক্ষক কোর্স: সাপ্তাহিক পরীক্ষা ৫', -370, -346);
  add(bcs, 'বিসিএস কোর্স: মডেল টেস্ট ১৪', -1, 46);
  add(bcs, 'বিসিএস কোর্স: মডেল টেস্ট ১৫', 96, 120);
  add(bcs, 'বিসিএস কোর্স: মডেল টেস্ট ১৩', -220, -196);
  add(bankMcq, 'ব্যাংক কোর্স: MCQ মডেল টেস্ট ৪', -1, 47);
  add(bankMcq, 'ব্যাংক কোর্স: MCQ মডেল টেস্ট ৩', -230, -206);
}

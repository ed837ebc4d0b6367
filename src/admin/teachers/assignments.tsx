/*
 * Opens the two dialogs in which a teacher is given exams or courses to check. Both turn the
 * desk's records into choices for the same `ChoicesDialog` and take the first ticks from the
 * teacher's record. Each hands over a `save` that sends one tick and answers the ids chosen
 * afterwards. They differ in where that answer comes from: for exams it is read from the reply,
 * for courses it is worked out here.
 */
import { TeachersDeskApi } from '../../api/desks/teachers_calls';
import type { PageRoute } from '../../kit/page/navigator';
import { bn } from '../../util/digits';
import { asRecords, asText, type RecordMap } from '../../util/parse';
import { asCount } from '../shared/figures';
import { ChoicesDialog } from './choices_dialog';

const idsOf = (records: unknown): number[] => asRecords(records).map(({ id }) => id);

/** Chooses the exams whose scripts a teacher gets. */
export const chooseExams = (page: PageRoute, teacher: RecordMap, exams: readonly RecordMap[]) =>
  page.dialog<void>((close) => (
    <ChoicesDialog
      title={`${asText(teacher.name)} — কোন পরীক্ষার খাতা দেখবেন`}
      about="টিক দেওয়া পরীক্ষার খাতা এই শিক্ষক দেখতে পারবেন। একই পরীক্ষায় কয়েকজনকে বাছলে সবাই সব খাতা দেখতে পারেন। কোনো পরীক্ষায় কাউকে না বাছলে শিক্ষকেরা সেই খাতা পান না।"
      width={500}
      name="teacher-exam"
      choices={exams.map((exam) => ({
        id: exam.id,
        title: asText(exam.title),
        note: noteOn(exam),
        found: asText(exam.course_title),
      }))}
      none="এখনো কোনো লিখিত পরীক্ষা নেই।"
      search={exams.length > 8 ? 'পরীক্ষার নাম বা কোর্স' : undefined}
      chosen={idsOf(teacher.exams)}
      // The reply lists all exams that the teacher has now.
      save={async (id, on) => idsOf(await TeachersDeskApi.adminTeacherExam(teacher.id, id, !on))}
      close={close}
    />
  ));

/**
 * Parts without a value fall out before the join, so no separator is left dangling. With a course,
 * a date and 2 teachers the note has three parts; with 0 teachers the last part is `false` and
 * only two remain.
 */
function noteOn({ course_title, when, teachers }: RecordMap): string {
  const chosen = asCount(teachers);
  return [asText(course_title), asText(when), chosen > 0 && `বাছা শিক্ষক ${bn(chosen)} জন`]
    .filter(Boolean)
    .join(' · ');
}

/** Chooses the courses whose scripts a teacher gets, in all written exams. */
export const chooseCourses = (page: PageRoute, teacher: RecordMap, courses: readonly RecordMap[]) =>
  page.dialog<void>((close) => (
    <ChoicesDialog
      title={`${asText(teacher.name)} — কোন কোর্সের খাতা`}
      about="টিক দেওয়া কোর্সের সব লিখিত পরীক্ষার সব খাতা ঐ কোর্সের বাছা শিক্ষকেরা সবাই দেখতে পারেন।"
      width={460}
      name="teacher-course"
      choices={courses.map(({ id, title }) => ({ id, title: asText(title) }))}
      none="কোনো কোর্স নেই।"
      chosen={idsOf(teacher.courses)}
      save={async (id, on, chosen) => {
        // The last argument is turned round: a new tick sends `false`, and taking one away sends
        // `true`. Waiting comes first, so a call that fails leaves the ticks as they were.
        await TeachersDeskApi.adminTeacherCourse(teacher.id, id, !on);
        // `chosen` is the dialog's present list, not the one it was opened with. From [3, 5],
        // ticking 7 gives [3, 5, 7], and unticking 3 gives [5].
        return on ? [...chosen, id] : chosen.filter((other) => other !== id);
      }}
      close={close}
    />
  ));

/*
 * Fills the demo world with scripts to check. It needs the demo teacher, the exams with the titles
 * named here and enough classmates to be there already. For each exam the helpers first set how it
 * is checked and then let classmates hand in; some go on to share out or mark scripts. Several
 * results depend on who is a teacher, or has which course, at the moment of a call, so the order
 * of the steps matters.
 */
import { DEMO_MOBILES, newcomer, type Person, personByContact } from '../accounts/people';
import { DEMO_COURSES } from '../courses/demo_courses';
import type { Exam } from '../exams/exams';
import { MINUTE } from '../labels';
import { add } from '../records';
import type { World } from '../world';
import { addPages, addScript } from '../written/add_written';
import { pagesOf, type Script } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import { addChecking } from './checkings';
import { deskOf, giveMark, piecesOf } from './pieces';
import { handedIn } from './queue';
import { note } from './script_log';
import { teacherOf } from './teachers';

/**
 * Scripts wait for the demo teacher in every way in which they are checked: by answers, by whole
 * scripts, with one total, in two parts, and for a second examiner.
 */
export function addDemoChecking(world: World): void {
  const first = personByContact(world, DEMO_MOBILES.teacher)!;
  // Comes before any exam is set up: `addChecking` takes the teachers of its moment as checkers,
  // and a later one would be missing.
  const second = addSecondTeacher(world, first);
  // An exam without chosen checkers goes to the teachers of its course. `addByName` relies on this
  // course being set.
  Object.assign(teacherOf(world, first), { courseIds: [DEMO_COURSES.free], rate: 15 });
  const titled = (title: string) => world.exams.find((exam) => exam.title === title)!;

  addByAnswer(world, titled('ব্যাংক লিখিত: প্রশ্ন ধরে উত্তর'));
  addByScript(world, titled('বিসিএস লিখিত: ইংরেজি রচনা'), first, second);

  addByName(world, titled('বিসিএস লিখিত: আন্তর্জাতিক বিষয়াবলি'), second);

  const inParts = titled('বিসিএস লিখিত: বাংলাদেশ বিষয়াবলি');
  const partCheckerIds = { general: [first.id], subjective: [second.id] };
  addChecking(world, inParts, { generalMarks: 40, partCheckerIds, publishesAtOnce: false });
  addHandedIn(world, inParts, { count: 2, pages: 4 });

  addSecondRound(world, titled('বিসিএস লিখিত: বাংলা দ্বিতীয় পত্র'), first, second);
}

/**
 * The password hash is the first teacher's, so one password opens both accounts.
 */
const addSecondTeacher = (world: World, { passwordHash, joinedAt }: Person): Person =>
  add(
    world.people,
    newcomer({
      name: 'মাহবুব আলম',
      mobile: DEMO_MOBILES['second teacher'],
      isChecker: true,
      passwordHash,
      joinedAt,
    }),
  );

/** Classmates have handed in, one after the other. */
function addHandedIn(
  world: World,
  exam: Exam,
  { count, pages }: { count: number; pages: number },
): Script[] {
  const classmates = world.people.filter(({ isChecker, isAdmin }) => !isChecker && !isAdmin);
  // Takes the last `count` classmates, which must be at least 1: slice(-0) would take them all.
  // Three hand in 30, 34 and 38 minutes after the start.
  return classmates.slice(-count).map(({ id }, index) => {
    const submittedAt = exam.startsAt + (30 + index * 4) * MINUTE;
    return addScript(world, exam, id, { pages, status: 'SUBMITTED', submittedAt });
  });
}

/** Each photo belongs to one answer. */
function addByAnswer(world: World, exam: Exam): void {
  addChecking(world, exam, { by: 'ANSWER' });
  explainAnswers(world, exam);
  const { questions } = writtenPartOf(world, exam)!;
  for (const script of addHandedIn(world, exam, { count: 3, pages: 0 })) {
    for (const { id, maxPages } of questions) {
      // New pages are appended, so those from this position on are the ones just added. With two
      // pages a question, the first gets pages 0 and 1, the second 2 and 3.
      const before = pagesOf(world, script).length;
      addPages(world, script, Math.min(maxPages, 2));
      for (const page of pagesOf(world, script).slice(before)) page.questionId = id;
    }
  }
}

/** The last question is another teacher's. */
function addByScript(world: World, exam: Exam, first: Person, second: Person): void {
  exam.courseId = DEMO_COURSES.free;
  explainAnswers(world, exam);
  const { questions } = writtenPartOf(world, exam)!;
  // Of three questions the first two go to the first teacher. A single question would go to the
  // second.
  const questionCheckers = questions.map(({ id }, index) => ({
    questionId: id,
    checkerId: index < questions.length - 1 ? first.id : second.id,
  }));
  // The empty `checkerIds` matters: by default all teachers would be named and would check every
  // question.
  addChecking(world, exam, { by: 'SCRIPT', checkerIds: [], questionCheckers });
  addHandedIn(world, exam, { count: 3, pages: 4 });
}

/**
 * Each script is one teacher's of the course. The second one came later: they are not shared out evenly
 * yet.
 */
function addByName(world: World, exam: Exam, second: Person): void {
  exam.courseId = DEMO_COURSES.free;
  addChecking(world, exam, { checkerIds: [], isShared: false });
  const [late, blurred] = addHandedIn(world, exam, { count: 6, pages: 5 });
  // Replaces the time set on handing in, so that this script arrived 25 minutes after the end.
  late!.submittedAt = exam.endsAt + 25 * MINUTE;
  pagesOf(world, blurred!)[1]!.qualityFlag = 'BLUR';
  const desk = deskOf(world, exam, writtenPartOf(world, exam)!);
  // Called for its effect, not its result: the scripts are shared out while the second teacher
  // doesn't have the course yet.
  for (const script of handedIn(world, desk)) piecesOf(world, desk, script);
  teacherOf(world, second).courseIds.push(DEMO_COURSES.free);
}

function explainAnswers(world: World, exam: Exam): void {
  const { questions } = writtenPartOf(world, exam)!;
  Object.assign(questions[0]!, {
    modelAnswer: 'যোগাযোগ, কৃষিপণ্যের বাজার, শিল্পায়ন ও পর্যটন: চারটি দিক উদাহরণসহ আসবে।',
    rubricPoints: [
      { text: 'তথ্য ও উদাহরণ', marks: 10 },
      { text: 'বিশ্লেষণ', marks: 6 },
      { text: 'ভাষা' },
    ],
  });
}

/** What the one teacher has marked, the other approves. One script waits for the demo teacher so. */
function addSecondRound(world: World, exam: Exam, first: Person, second: Person): void {
  // The demo teacher is named second examiner for the moment, so that the mark below sends its
  // script there for round two.
  const checking = addChecking(world, exam, {
    checkerIds: [first.id],
    secondCheckerId: first.id,
  });
  const [marked] = addHandedIn(world, exam, { count: 3, pages: 3 });
  const desk = deskOf(world, exam, writtenPartOf(world, exam)!);
  const [piece] = piecesOf(world, desk, marked!);
  giveMark(world, desk, piece!, second, { marks: 62.5, seconds: 240 });
  note(world, marked!, second, 'নম্বর দিয়েছেন: 62.5');
  // Changed only after that mark. The marked script stays with the demo teacher, while the other
  // two go to the demo teacher first and then to the second one.
  checking.secondCheckerId = second.id;
}

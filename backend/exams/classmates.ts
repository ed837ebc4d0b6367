/*
 * Fills a demo world with invented students and with papers they have handed in. Accounts come
 * first, then each exam that is running or over gets a paper from those who are drawn to take
 * part. How well a paper turns out follows from its taker's skill and one draw for each question.
 * The people, exams and questions must be in the world before this runs.
 */
import { DEMO_MOBILES, newcomer, personByContact } from '../accounts/people';
import { chance } from '../chance';
import { isUnlocked } from '../courses/courses';
import { HOUR } from '../labels';
import { add, recordById } from '../records';
import type { World } from '../world';
import type { Attempt } from './attempts';
import { type Exam, examState, questionsOf } from './exams';

/** Other students, and how much of a paper they know: from 0 to 1. */
const CLASSMATES: [string, number][] = [
  ['নুসরাত জাহান', 0.91],
  ['মো. আরিফুল ইসলাম', 0.86],
  ['সুমাইয়া আক্তার', 0.83],
  ['প্রসেনজিৎ চক্রবর্তী', 0.8],
  ['মেহেদী হাসান শুভ', 0.74],
  ['ফারজানা ইয়াসমিন', 0.7],
  ['আবদুল্লাহ আল মামুন', 0.66],
  ['রিতা রানী দাস', 0.61],
  ['সাদিয়া ইসলাম মিম', 0.55],
  ['তৌহিদুর রহমান', 0.5],
  ['জান্নাতুল ফেরদৌস তৃষা', 0.44],
  ['শফিকুল ইসলাম', 0.37],
  ['উমে মারমা', 0.3],
];

/** Fills the exams with papers: the classmates' in most, the demo students' in those that are over. */
export function addClassmates(world: World): void {
  // Fails in a world without people, as the first of them lends these two values to the new
  // accounts.
  const { passwordHash, joinedAt } = world.people[0]!;
  const takers: [number, number][] = CLASSMATES.map(([name, skill], index) => {
    const mobile = `010000001${String(index + 1).padStart(2, '0')}`;
    return [add(world.people, newcomer({ name, mobile, passwordHash, joinedAt })).id, skill];
  });
  // The second number is a skill, as in the classmates' list.
  const demoStudents: [number, number][] = [
    [personByContact(world, DEMO_MOBILES.student)!.id, 0.72],
    [personByContact(world, DEMO_MOBILES['second student'])!.id, 0.58],
  ];
  for (const exam of world.exams) {
    const state = examState(exam, world.now());
    if (state !== 'RUNNING' && state !== 'ARCHIVED') continue;
    // Asked of the demo students only; the classmates sit course exams without this check.
    const hasIt = ([id]: [number, number]) =>
      isUnlocked(world, exam, recordById(world.people, id, ''));
    // The demo students get no paper in a running exam, so their tries there are still unused.
    const present = state === 'ARCHIVED' ? [...takers, ...demoStudents.filter(hasIt)] : takers;
    for (const [personId, skill] of present) {
      // A draw of 0.8 or more means that this person did not sit the exam.
      if (chance(personId, exam.id) < 0.8) add(world.attempts, paper(world, exam, personId, skill));
    }
  }
}

function paper(world: World, exam: Exam, personId: number, skill: number): Omit<Attempt, 'id'> {
  const answers: Attempt['answers'] = {};
  for (const { id, options } of questionsOf(world, exam)) {
    const luck = chance(personId, id);
    // The comparison with skill binds first: below it the right option is sought, otherwise the
    // first wrong one.
    const option = options.find(({ isCorrect }) => isCorrect === luck < skill);
    // The lowest third of the range above skill stays blank. With a skill of 0.7, a draw of 0.5 is
    // right, 0.75 is blank and 0.9 is wrong.
    if (option && (luck < skill || luck > skill + (1 - skill) / 3)) answers[id] = option.id;
  }
  const spentMs = exam.durationMins * 60_000 * (0.6 + 0.4 * chance(exam.id, personId));
  // At most half an hour after the opening. The key is exam.id + 1 because the draw for exam.id
  // has already decided whether the person takes part.
  const startedAt = exam.startsAt + chance(personId, exam.id + 1) * 0.5 * HOUR;
  return {
    personId,
    guestId: null,
    examId: exam.id,
    isPractice: false,
    startedAt,
    endsAt: startedAt + exam.durationMins * 60_000,
    answers,
    marked: [],
    submittedAt: startedAt + spentMs,
    spentMs,
    submittedBy: 'HAND',
    cancelledFor: null,
    device: { ip: `103.4.${personId}.${exam.id % 250}`, appVersion: '1.0.0' },
    spentOn: Object.fromEntries(
      Object.keys(answers).map((id) => {
        // From 0.4 to 1.4 of an even share, so the times of the questions need not add up to
        // spentMs.
        const share = 0.4 + chance(exam.id + Number(id), personId);
        return [id, Math.round((spentMs / exam.questionIds.length) * share)];
      }),
    ),
  };
}

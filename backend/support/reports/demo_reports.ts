/*
 * Fills the world with sample complaints, votes on questions and broken exam rules. Times are
 * counted back from `world.now()`, so the samples look equally recent whenever they are added.
 * People are found by name and quiz papers by exam, so the people and attempts must be in the
 * world before `addDemoReports` runs.
 */
import type { IntegrityEvent } from '../../exams/integrity';
import { CANCELLED_FOR } from '../../exams/integrity';
import { MINUTE } from '../../labels';
import { add } from '../../records';
import type { World } from '../../world';
import type { ProblemReport } from '../problem_reports';

/** By a name of the demo's students, or by somebody who was not signed in. */
interface Told {
  /**
   * Left out for a report from somebody who was not signed in.
   */
  by?: string;
  minutesAgo: number;
  status: string;
  report: Record<string, unknown>;
}

const HERE = { platform: 'android', app_version: '1.0.0' };

/**
 * Stands from the oldest to the latest, because the desks turn the stored order round to show the
 * latest first.
 */
const REPORTS: Told[] = [
  {
    minutesAgo: 5200,
    status: 'RESOLVED',
    report: {
      category: 'LOGIN',
      message: 'ওটিপি আসতে অনেক দেরি হচ্ছে।',
      contact: '01000000055',
      context: { ...HERE, screen: 'login', logged_in: false },
    },
  },
  {
    by: 'ফারজানা ইয়াসমিন',
    minutesAgo: 1500,
    status: 'SEEN',
    report: {
      category: 'PAYMENT',
      subject: 'বিকাশ পেমেন্ট',
      message: 'টাকা পাঠানোর পর ট্রানজেকশন আইডি কোথায় লিখব, সেটা খুঁজে পাচ্ছিলাম না।',
      context: { ...HERE, screen: 'subscription', logged_in: true },
    },
  },
  {
    by: 'তৌহিদুর রহমান',
    minutesAgo: 170,
    status: 'NEW',
    report: {
      category: 'QUESTION',
      message: '‘অনতিক্রম্য’ কেন ভুল? দুটোই তো ঠিক মনে হচ্ছে, বইয়েও তা-ই আছে।',
      exam_event_id: 10,
      question_id: 16,
      context: { ...HERE, screen: 'solutions', logged_in: true },
    },
  },
  {
    by: 'নুসরাত জাহান',
    minutesAgo: 45,
    status: 'NEW',
    report: {
      category: 'QUESTION',
      message: 'অপশন ক আর খ দুটোই সঠিক হতে পারে, একটু দেখবেন।',
      exam_event_id: 10,
      question_id: 16,
      context: { ...HERE, screen: 'solutions', logged_in: true },
    },
  },
];

/** Complaints, votes and broken rules, as they come in on any day. */
export function addDemoReports(world: World): void {
  // No name, or a name that nobody has, gives null, which is how a report without a known sender
  // is stored.
  const idOf = (name?: string) => world.people.find((person) => person.name === name)?.id ?? null;
  // Taking `by` and `minutesAgo` out here keeps them off the stored record, which gets `personId`
  // and `at` instead.
  for (const { by, minutesAgo, ...told } of REPORTS) {
    const at = world.now() - minutesAgo * MINUTE;
    add<ProblemReport>(world.problemReports, { ...told, at, personId: idOf(by) });
  }
  const voters = ['তৌহিদুর রহমান', 'রিতা রানী দাস', 'উমে মারমা', 'মেহেদী হাসান শুভ'];
  for (const [index, name] of voters.entries()) {
    // The votes come out 60, 95, 130 and 165 minutes old.
    const at = world.now() - (60 + index * 35) * MINUTE;
    const own = { personId: idOf(name)!, at, examId: 10 };
    // The first three voters mark question 16 down, and the fourth marks question 20 up.
    add(world.questionVotes, { questionId: index < 3 ? 16 : 20, vote: index < 3 ? -1 : 1, ...own });
  }
  // The order matters: this call marks the paper it finds as cancelled, and the next one passes
  // over cancelled papers, so the warning lands on another attempt.
  breakRules(world, 'SCREENSHOT', 'EXAM_CANCELLED');
  breakRules(world, 'APP_BACKGROUND', 'WARNED');
}

/** In a quiz of some weeks ago, by one who took part. */
function breakRules(world: World, kind: string, action: IntegrityEvent['action']): void {
  // Guests have no `personId`, and null > 4 is false, so their papers are passed over too.
  const paper = world.attempts.findLast(
    ({ examId, personId, cancelledFor }) => examId === 30 && personId! > 4 && !cancelledFor,
  );
  // Without a fitting attempt there is nothing to hang the event on, and none is added.
  if (!paper) return;
  const { examId, personId, guestId, id: attemptId, startedAt } = paper;
  if (action === 'EXAM_CANCELLED') paper.cancelledFor = CANCELLED_FOR;
  // The time and the details must agree: four minutes after the start are the 240 seconds given
  // below.
  add<IntegrityEvent>(world.integrityEvents, {
    examId,
    personId,
    guestId,
    attemptId,
    at: startedAt + 4 * MINUTE,
    kind,
    details: { question_index: 6, seconds_into_exam: 240, platform: 'android' },
    action,
    offenceNo: 1,
    review: 'OPEN',
    note: '',
  });
}

import { bn } from '../../src/util/digits';
import type { Person } from '../accounts/people';
import { chance } from '../chance';
import type { Exam } from '../exams/exams';
import { hundredths } from '../exams/marks';
import { DAY, MINUTE } from '../labels';
import { papersOf } from '../progress/papers';
import type { Paper } from '../progress/report';
import type { World } from '../world';

const WEEK = 7 * DAY;
const MOST = 60;

const TITLES = [
  'সাপ্তাহিক মডেল টেস্ট',
  'বাংলা ব্যাকরণ কুইজ',
  'গণিত স্পেশাল',
  'সাধারণ জ্ঞান — বাংলাদেশ',
  'English Grammar Test',
  'ফুল মডেল টেস্ট',
];

/** Exams that were, and that nobody finds any more. */
export const goneExams = ([like]: readonly Exam[]): Exam[] =>
  Array.from({ length: 48 }, (_, at) => {
    const title = `${TITLES[at % TITLES.length]} — ${bn(1 + Math.floor(at / TITLES.length))}`;
    return { ...like!, id: 0, title };
  });

/**
 * Everything that somebody has handed in, the latest first. What the crowd did in exams that are long
 * gone is made up when it is first asked for. It ranks nowhere and is in no exam's list.
 */
export function allPapers(world: World, person: Person): Paper[] {
  const own = papersOf(world, person);
  if (!isOfCrowd(world, person)) return own;
  let past = world.pastPapers.get(person.id);
  if (!past) {
    past = pastPapers(world, person);
    world.pastPapers.set(person.id, past);
  }
  return own.length > 0 ? [...own, ...past] : past;
}

/** Tells when every exam of all people was handed in, without marking a single one. */
export function eachHandedIn(world: World, tell: (at: number) => void): void {
  for (const { submittedAt, cancelledFor } of world.attempts) {
    if (submittedAt !== null && cancelledFor === null) tell(submittedAt);
  }
  for (const person of world.people) {
    if (isOfCrowd(world, person)) pastTimes(world, person).forEach(tell);
  }
}

const isOfCrowd = ({ crowd: { first, last } }: World, { id }: Person): boolean =>
  first <= id && id <= last;

const pastPapers = (world: World, person: Person): Paper[] =>
  pastTimes(world, person).map((at, index) => paper(world, person.id, index, at));

function pastTimes(world: World, { id, joinedAt, lastSeenAt }: Person): number[] {
  const known = world.pastTimes.get(id);
  if (known) return known;
  const until = lastSeenAt ?? joinedAt;
  const aWeek = 0.2 + 1.6 * chance(id, 20) ** 2;
  const count = Math.min(MOST, Math.floor(((until - joinedAt) / WEEK) * aWeek));
  const times = Array.from({ length: count }, (_, index) => {
    // The latest ones are the closest together.
    const at =
      until - (until - joinedAt) * (index / count) ** 1.3 - chance(id, index) * 10 * MINUTE;
    return Math.max(joinedAt, at);
  });
  world.pastTimes.set(id, times);
  return times;
}

function paper(world: World, id: number, index: number, at: number): Paper {
  const luck = (n: number) => chance(id * 61 + index, n);
  const total = [25, 50, 100][Math.floor(luck(1) * 3)]!;
  const skill = Math.min(0.97, 0.25 + 0.5 * chance(id, 21) + 0.2 * luck(2));
  const correct = Math.round(total * skill);
  const wrong = Math.round((total - correct) * 0.7 * luck(3));
  const score = hundredths(correct - wrong / 4);
  return {
    exam: world.goneExams[Math.floor(luck(4) * world.goneExams.length)]!,
    kind: luck(5) < 0.85 ? 'EXAM' : 'ARCHIVE',
    at,
    seconds: Math.round(total * (24 + 30 * luck(6))),
    isAuto: luck(7) < 0.12,
    isHidden: false,
    questions: { length: total },
    correct,
    wrong,
    score,
    percent: hundredths((Math.max(0, score) / total) * 100),
  };
}

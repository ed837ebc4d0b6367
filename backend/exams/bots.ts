/*
 * Builds the invented rows of a merit list from the exam's own data and the scores of the people
 * in it. The draws are keyed by the exam's id and the bot's index.
 */
import { chance } from '../chance';
import { NAMES, SURNAMES } from '../console/names';
import type { Exam } from './exams';
import { hundredths } from './marks';
import type { Place } from './standings';

/**
 * Made-up candidates beside the people in an exam's merit list: they do middling, and never best. Where
 * nobody has handed in yet there are none.
 */
export function botPlaces(exam: Exam, people: readonly Place[]): Place[] {
  // The people must come best first, since this score is the one that bots stay below.
  const top = people[0]?.score;
  if (top === undefined) return [];
  const average = people.reduce((sum, { score }) => sum + score, 0) / people.length;
  return Array.from({ length: exam.botCount }, (_, index) => {
    // Each n is a separate draw for the same bot.
    const luck = (n: number) => chance(exam.id * 500 + index, n);
    const name = NAMES[Math.floor(luck(1) * NAMES.length)]![0];
    const surname = SURNAMES[Math.floor(luck(2) * SURNAMES.length)]!;
    const startedAt = exam.startsAt;
    const spentMs = exam.durationMins * 60_000 * (0.6 + 0.4 * luck(3));
    // With a top and an average of 4, the draw gives 2.8 to 5.2, and the cap cuts it at 3.75.
    return {
      botName: `${name} ${surname}`,
      isAdmin: false,
      score: hundredths(Math.min(top - 0.25, average * (0.7 + 0.6 * luck(4)))),
      attempt: {
        id: 0,
        personId: null,
        guestId: null,
        examId: exam.id,
        isPractice: false,
        startedAt,
        endsAt: startedAt + exam.durationMins * 60_000,
        answers: {},
        marked: [],
        submittedAt: startedAt + spentMs,
        spentMs,
        submittedBy: 'HAND',
        cancelledFor: null,
      },
    };
  });
}

/*
 * Builds the summary of a student's work from papers that were already marked. The papers must
 * come latest first, since the curve, the list and the last date take them from the front. Time
 * and counts use all papers, while marks, points and the list use those whose results are out.
 * Weeks are counted back from the world's clock, not by the calendar.
 */
import { bn } from '../../src/util/digits';
import type { Person } from '../accounts/people';
import { userReply } from '../accounts/user_reply';
import { rankOf, standings } from '../exams/standings';
import { DAY, dayOf, momentLabel } from '../labels';
import type { World } from '../world';
import { average, type Paper as MarkedPaper, PRACTICE, share } from './papers';

/** What was asked on it doesn't matter here, only how much. */
export type Paper = Omit<MarkedPaper, 'questions'> & { questions: { length: number } };

/**
 * In milliseconds, like the moments it is compared with.
 */
const WEEK = 7 * DAY;
const WEEKS = 12;
/** How many of the latest papers are listed, and how many make the curve. */
const LISTED = 20;
/**
 * These are cut from the front and then reversed, so the curve runs from older to newer.
 */
const CURVE = 10;

/** The figures of a student's work, and whether the weeks of it pay off. */
export function summaryOf(world: World, person: Person, papers: readonly Paper[]) {
  const marked = papers.filter(({ isHidden }) => !isHidden);
  // Week 0 is the last seven days. A paper from 30 days ago is in week 4, as 30 / 7 rounds down to
  // 4.
  const weeksAgo = ({ at }: Paper) => Math.floor((world.now() - at) / WEEK);
  const seconds = (some: readonly Paper[]) => some.reduce((sum, paper) => sum + paper.seconds, 0);
  // One figure for each paper, so a short practice set weighs as much as a long exam in the
  // average.
  const accuracies = marked.map(accuracyOf);
  const count = (wanted: Paper['kind']) => papers.filter(({ kind }) => kind === wanted).length;
  // Marks are those of exams; practice tells only what is known.
  const exams = marked.filter(({ exam }) => exam !== null);
  // Archived exams are in here too, as they have an exam. The growth below takes only the kind
  // EXAM.
  const percents = exams.map(({ percent }) => percent);
  return {
    total_attempts: papers.length,
    avg_accuracy: Math.round(average(accuracies) ?? 0),
    total_time_sec: seconds(papers),
    avg_time_sec: Math.round(seconds(papers) / (papers.length || 1)),
    week_time_sec: seconds(papers.filter((paper) => weeksAgo(paper) === 0)),
    trend: marked
      .slice(0, CURVE)
      .toReversed()
      .map((paper) => ({ accuracy: accuracyOf(paper), date: shortDay(paper.at) })),
    report: {
      stats: {
        exams: count('EXAM'),
        practices: count('PRACTICE'),
        archives: count('ARCHIVE'),
        avg_percent: average(percents),
        best_percent: percents.length > 0 ? Math.max(...percents) : null,
        accuracy: average(accuracies),
        time_sec: seconds(papers),
        last_at_label: papers[0] && momentLabel(papers[0].at),
        trend: monthsCompared(exams, weeksAgo),
      },
      // A point for every right answer.
      user: {
        ...userReply(world, person),
        points: marked.reduce((sum, { correct }) => sum + correct, 0),
      },
      growth: Array.from({ length: WEEKS }, (_, at) => {
        // The first point is 11 weeks ago and the last is week 0, so the chart reads from left to
        // right.
        const ago = WEEKS - 1 - at;
        const own = papers.filter((paper) => paper.kind === 'EXAM' && weeksAgo(paper) === ago);
        // The label is the day six days before the end of that week. Hidden papers count as exams
        // here but give no percent, so a week may have exams and no percent.
        return {
          label: shortDay(world.now() - (ago + 1) * WEEK + DAY),
          exams: own.length,
          percent: average(own.filter(({ isHidden }) => !isHidden).map(({ percent }) => percent)),
        };
      }),
      attempts: marked.slice(0, LISTED).map((paper) => scriptReply(world, person, paper)),
    },
  };
}

/**
 * Blanks lower it, and wrong answers cost nothing beyond that: 5 right of 10 is 50, whatever the
 * score.
 */
const accuracyOf = ({ correct, questions }: Paper) => share(correct, questions.length);

/** The last four weeks beside the four before; nothing while either has no paper. */
function monthsCompared(papers: readonly Paper[], weeksAgo: (paper: Paper) => number) {
  // The upper end is left out, so that a paper of week 4 falls in the earlier span only.
  const within = (from: number, to: number) =>
    average(
      papers
        .filter((paper) => weeksAgo(paper) >= from && weeksAgo(paper) < to)
        .map(({ percent }) => percent),
    );
  const [recent, prior] = [within(0, 4), within(4, 8)];
  if (recent === undefined || prior === undefined) return undefined;
  // In percentage points: 90 after 50 gives 40, and a fall is negative.
  return { recent, prior, delta: recent - prior };
}

/**
 * The rank is worked out from the exam's standings only for an exam taken in time. Practice has no
 * exam, so its title falls back to the common one and its exam id is undefined.
 */
function scriptReply(world: World, { id }: Person, paper: Paper) {
  const { exam, kind } = paper;
  return {
    title: exam?.title ?? PRACTICE,
    type: kind,
    exam_event_id: exam?.id,
    percent: paper.percent,
    score: paper.score,
    total_marks: paper.questions.length,
    correct: paper.correct,
    wrong: paper.wrong,
    auto_submitted: paper.isAuto,
    ...(exam &&
      kind === 'EXAM' && {
        rank: rankOf(standings(world, exam), { personId: id, guestId: null }),
      }),
    submitted_label: momentLabel(paper.at),
  };
}

/** ‘৫/৩’ */
function shortDay(at: number): string {
  // Number drops leading zeros, so the parts 03 and 05 give 5/3 before the digits are turned.
  const [, month, day] = dayOf(at).split('-').map(Number);
  return bn(`${day}/${month}`);
}

/*
 * Describes the questions and notices of an exam as plain data: title, text and a list of answers.
 * Nothing is shown or carried out here; a caller gets back the `is` of the chosen answer and acts
 * on it, and the type parameter of `Asked` limits which values can come. The texts are put
 * together from counts, remaining time or a verdict passed in. `tapOutside` is set where the
 * dialog may be dismissed without choosing an answer.
 */
import type { Asked } from '../widgets/exams/exam_dialog';
import type { ExamVerdict } from './exam_guard';

export type { Asked } from '../widgets/exams/exam_dialog';
export { rulesDialog } from '../widgets/exams/exam_rules';

/** How far the student is. */
export interface Counts {
  answered: number;
  questions: number;
}

/**
 * With 32 of 40 answered, `blank` is 8 and gets its own sentence; with 40 of 40 it is 0 and the
 * sentence is dropped.
 */
export function submitDialog(counts: Counts, negativeMark: number): Asked<'no' | 'yes'> {
  const blank = counts.questions - counts.answered;
  return {
    title: 'জমা দেবেন?',
    text: `${answeredOf(counts)}${blank > 0 ? ` ${blank} টি খালি।` : ''} ভুল উত্তরে ${negativeMark} নেগেটিভ মার্ক।`,
    answers: [
      { is: 'no', label: 'না' },
      { is: 'yes', label: 'জমা দিন' },
    ],
    tapOutside: true,
  };
}

export const nextSectionDialog: Asked<'no' | 'yes'> = {
  title: 'পরের সেকশনে যাবেন?',
  text: 'এই সেকশনের বাকি সময় ছেড়ে দিয়ে পরের সেকশনে যাবেন। আর এই সেকশনে ফেরা যাবে না।',
  answers: [
    { is: 'no', label: 'না' },
    { is: 'yes', label: 'হ্যাঁ' },
  ],
  tapOutside: true,
};

/** Leaving hands the paper in. */
export function exitDialog(counts: Counts): Asked<'exit_submit' | 'stay'> {
  // The same count of blanks as in `submitDialog`, but `tapOutside` is not set here, as one of the
  // answers ends the exam.
  const blank = counts.questions - counts.answered;
  return {
    title: 'বের হলে খাতা জমা হয়ে যাবে',
    text: [
      answeredOf(counts) + (blank > 0 ? ` এখনো ${blank} টি খালি।` : ''),
      '⚠️ এখন বের হয়ে গেলে আপনার খাতা সাথে সাথেই জমা হয়ে যাবে — যতটুকু উত্তর দিয়েছেন ততটুকুই গোনা হবে, এরপর আর বদলানো যাবে না।',
      'সময় এখনো বাকি থাকলে পরীক্ষা চালিয়ে যেতে পারেন।',
    ].join('\n\n'),
    answers: [
      { is: 'exit_submit', label: 'খাতা জমা দিয়ে বের হন', danger: true },
      { is: 'stay', label: 'পরীক্ষা চালিয়ে যান' },
    ],
  };
}

/** The question before leaving where nothing can be handed in: a submission has failed, or there are no questions. */
export function troubleDialog(
  counts: Counts,
  isSignedOut = false,
): Asked<'submit' | 'leave' | 'stay'> {
  // `as const` keeps `is` a literal type. Widened to string, these two shared answers would no
  // longer fit the union in the return type.
  const leave = { is: 'leave', label: 'বের হয়ে যান', danger: true } as const;
  const stay = { is: 'stay', label: 'পর্দায় থাকুন' } as const;
  const title = 'পরীক্ষা থেকে বের হবেন?';
  // Without questions there is nothing to submit, so that answer is left out and the text doesn't
  // speak of stored answers.
  if (counts.questions === 0) {
    return {
      title,
      text: 'প্রশ্ন লোড হয়নি, তাই জমা দেওয়ার মতো কিছু নেই।\nনিরাপদে বের হয়ে যেতে পারেন।',
      answers: [leave, stay],
    };
  }
  // Names what has to happen before another try: signing in again, or the connection coming back.
  const way = isSignedOut ? 'আবার লগইন করে' : 'ইন্টারনেট ফিরলে আবার ঢুকে';
  return {
    title,
    text: `${answeredOf(counts)}\n\nজমা দেওয়া যাচ্ছে না। আপনার উত্তরগুলো এই ডিভাইসে সংরক্ষিত আছে — ${way} জমা দিতে পারবেন।\nচাইলে এখন বের হয়ে যান।`,
    answers: [{ is: 'submit', label: 'আবার জমা দেওয়ার চেষ্টা করুন' }, leave, stay],
  };
}

/**
 * The same while the questions aren't there, but the device holds an attempt at them: it runs whether
 * anybody sees it or not.
 */
export function keptDialog(kept: {
  answered: number;
  secondsLeft: number;
}): Asked<'leave' | 'resume'> {
  // Rounded up, so 61 seconds give 2 minutes and a single second still gives 1. Only when no time
  // is left does it reach 0, which switches both title and text to the expired case.
  const minutes = Math.ceil(kept.secondsLeft / 60);
  const answers = `এই ডিভাইসে আপনার ${kept.answered} টি উত্তর রাখা আছে।`;
  return {
    title: minutes > 0 ? 'আপনার পরীক্ষা এখনো চলছে' : 'আপনার খাতা এখনো জমা হয়নি',
    text:
      minutes > 0
        ? `আর ${minutes} মিনিট বাকি। ${answers}\n\n⚠️ বের হলে ঘড়ি থামবে না, আর খাতাও জমা হবে না।`
        : `সময় শেষ। ${answers}\n\nপরীক্ষায় ফিরে গেলেই খাতা জমা হয়ে যাবে।`,
    answers: [
      { is: 'leave', label: 'বের হয়ে যান', danger: true },
      { is: 'resume', label: 'পরীক্ষায় ফিরে যান' },
    ],
  };
}

/**
 * A `const` arrow further down than its users works because they call it only after the module has
 * loaded; `nextSectionDialog`, built during loading, doesn't use it.
 */
const answeredOf = ({ answered, questions }: Counts) => `উত্তর দিয়েছেন ${answered}/${questions}।`;

export function verdictDialog(verdict: ExamVerdict): Asked<'read'> {
  const { forceSubmit, accountBlocked, examCancelled } = verdict;
  // Several flags may be set at once, and the first match wins: a forced submission outranks a
  // block, and a block outranks a cancellation. The icon looks at the block alone, so a forced
  // submission of a blocked account has the first title with the blocked icon.
  const title = forceSubmit
    ? 'খাতা জমা নেওয়া হলো'
    : accountBlocked
      ? 'আপনার আইডি ব্লক করা হয়েছে'
      : examCancelled
        ? 'খাতা বাতিল'
        : 'সতর্কতা';
  // These verdicts end the attempt, so they must be acknowledged with the button. A block by
  // itself doesn't count as final here, and can be tapped away.
  const final = forceSubmit || examCancelled;
  // `trim` removes the blank line that would be left over when the contact note is empty.
  return {
    icon: accountBlocked ? 'blocked' : 'warning',
    title,
    text: `${verdict.message}\n\n${verdict.contactNote}`.trim(),
    height: 1.7,
    answers: [{ is: 'read', label: final ? 'বুঝেছি' : 'ঠিক আছে' }],
    tapOutside: !final,
  };
}

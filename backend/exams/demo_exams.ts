/*
 * Adds the general demo exams, with times reckoned from the world's clock so that some are
 * running, some upcoming and some over whenever the world is made. Three small helpers give the
 * start and end for each of these states, and their result is spread into the call of addExam.
 * Other demo data may refer to an exam by its id, so the order of the calls matters.
 */
import { bn } from '../../src/util/digits';
import { DAY, HOUR } from '../labels';
import type { World } from '../world';
import { addExam, type PaperPart } from './exams';

/**
 * The count is for one subject: 25 makes a paper of 100 questions. Minutes are given only for
 * papers that are timed part by part.
 */
const everySubject = (count: number, durationMins?: number): PaperPart[] => [
  { subject: 'বাংলা', count, durationMins },
  { subject: 'ইংরেজি', count, durationMins },
  { subject: 'গণিত', count, durationMins },
  { subject: 'সাধারণ জ্ঞান', count, durationMins },
];

/** Exams of every kind: running, upcoming and over, seen from the moment the world was made. */
export function addDemoExams(world: World): void {
  // The helpers below reckon from the last full hour, which may be almost an hour ago.
  const hour = Math.floor(world.now() / HOUR) * HOUR;
  // The extra hour makes up for the rounding. At 9:40, running(3) lasts from 7:00 to 13:00, so
  // more than three hours are left.
  const running = (hours: number) => ({
    startsAt: hour - 2 * HOUR,
    endsAt: hour + (hours + 1) * HOUR,
  });
  // The start is at most this many hours away: at 9:40, upcoming(2) opens at 11:00 and closes at
  // 15:00. With 0 the exam would already be open.
  const upcoming = (hours: number) => ({
    startsAt: hour + hours * HOUR,
    endsAt: hour + (hours + 4) * HOUR,
  });
  // A window of three hours that closed at least this many hours ago: at 9:40, over(4) lasted from
  // 2:00 to 5:00.
  const over = (hours: number) => ({
    startsAt: hour - (hours + 3) * HOUR,
    endsAt: hour - hours * HOUR,
  });

  addExam(world, {
    title: 'আজকের পূর্ণাঙ্গ মডেল টেস্ট',
    trackId: 3,
    parts: everySubject(25),
    durationMins: 60,
    negativeMark: 0.5,
    maxAttempts: 5,
    solutionsPublic: true,
    ...running(22),
  });
  addExam(world, {
    title: 'সাপ্তাহিক লাইভ টেস্ট: বাংলা ও সাধারণ জ্ঞান',
    trackId: 3,
    type: 'SUBJECT',
    parts: [
      { subject: 'বাংলা', count: 15 },
      { subject: 'সাধারণ জ্ঞান', count: 15 },
    ],
    durationMins: 20,
    cutMark: 14,
    ...running(3),
  });
  // Four parts with 8 questions and 6 minutes each come to 32 questions and 24 minutes; no
  // duration is given for the whole.
  addExam(world, {
    title: 'সমন্বিত ব্যাংক সিনিয়র অফিসার: সময় ভাগ করা মডেল টেস্ট',
    trackId: 2,
    parts: everySubject(8, 6),
    isSectional: true,
    ...running(9),
  });
  addExam(world, {
    title: 'বাংলাদেশ ব্যাংক এডি: প্রিমিয়াম মডেল টেস্ট ১২',
    trackId: 1,
    parts: everySubject(10),
    durationMins: 30,
    isPremium: true,
    ...running(30),
  });
  addExam(world, {
    title: 'গণিত ঝালাই: শতকরা থেকে সম্ভাবনা',
    trackId: 5,
    type: 'SUBJECT',
    parts: [{ subject: 'গণিত', count: 20 }],
    durationMins: 25,
    maxAttempts: 2,
    syllabus: 'মাধ্যমিক গণিতের পাটিগণিত, বীজগণিত ও জ্যামিতি। ক্যালকুলেটর ব্যবহার করা যাবে না।',
    ...running(6),
  });
  // Open to everybody, yet absent from the catalogue's lists, which show only exams with
  // isVisible.
  addExam(world, {
    title: 'সবার জন্য উন্মুক্ত পরীক্ষা: বন্ধুদেরও পাঠান',
    trackId: 8,
    type: 'FREE',
    parts: everySubject(4),
    durationMins: 12,
    accessMode: 'PUBLIC',
    solutionsPublic: true,
    isVisible: false,
    ...running(72),
  });
  addExam(world, {
    title: 'পাঁচ মিনিটের কুইজ',
    trackId: 7,
    type: 'QUIZ',
    parts: [{ subject: 'সাধারণ জ্ঞান', count: 5 }],
    negativeMark: 0,
    maxAttempts: 10,
    ...running(12),
  });
  addExam(world, {
    title: 'প্রাথমিক সহকারী শিক্ষক নিয়োগ পরীক্ষার প্রস্তুতি যাচাই: দ্বিতীয় ধাপের চূড়ান্ত মডেল টেস্ট',
    trackId: 7,
    type: 'FINAL_MODEL',
    parts: everySubject(20),
    durationMins: 60,
    ...upcoming(2),
  });
  addExam(world, {
    title: 'বিসিএস প্রিলিমিনারি ফাইনাল মডেল টেস্ট ০১',
    trackId: 3,
    type: 'FINAL_MODEL',
    parts: everySubject(25),
    durationMins: 60,
    negativeMark: 0.5,
    ...upcoming(48),
  });
  // The tenth exam added here. The demo comments are put under exam 10 by number, so another exam
  // added above this one could move them to a different paper.
  addExam(world, {
    title: 'শিক্ষক নিবন্ধন স্কুল পর্যায়: মডেল টেস্ট ০৮',
    trackId: 5,
    parts: everySubject(10),
    durationMins: 40,
    cutMark: 16,
    ...over(20),
  });
  addExam(world, {
    title: 'ইংরেজি ঝালাই: ব্যাকরণ ও শব্দভান্ডার',
    trackId: 2,
    type: 'SUBJECT',
    parts: [{ subject: 'ইংরেজি', count: 20 }],
    durationMins: 20,
    ...over(70),
  });
  addExam(world, {
    title: 'বিসিএস প্রিলিমিনারি মডেল টেস্ট ২৪',
    trackId: 3,
    parts: everySubject(15),
    durationMins: 45,
    negativeMark: 0.5,
    ...over(190),
  });
  // Over for at least four hours, while its result is due a day after the full hour.
  addExam(world, {
    title: 'খাদ্য অধিদপ্তর মডেল টেস্ট: ফল আগামীকাল',
    trackId: 8,
    parts: everySubject(5),
    resultAt: hour + DAY,
    ...over(4),
  });
  // A draft carries no times here.
  addExam(world, {
    title: 'ব্যাংক মডেল টেস্ট ১৩ (খসড়া)',
    trackId: 1,
    isDraft: true,
  });
  // Earlier weeks, as they pile up in the archive.
  for (let week = 2; week <= 9; week++) {
    // A week has 168 hours. The numbers fall as the weeks go back: week 2 is test 23 and week 9 is
    // test 16, which carries on from test 24 above.
    addExam(world, {
      title: `বিসিএস প্রিলিমিনারি মডেল টেস্ট ${bn(25 - week)}`,
      trackId: 3,
      parts: everySubject(10),
      negativeMark: 0.5,
      ...over(week * 168),
    });
    // Ends 60 hours after the model test of the same week: 276 hours ago for week 2, as quiz 39.
    addExam(world, {
      title: `সাপ্তাহিক কুইজ ${bn(41 - week)}`,
      trackId: 7,
      type: 'QUIZ',
      parts: [{ subject: 'সাধারণ জ্ঞান', count: 10 }],
      ...over(week * 168 - 60),
    });
  }
}

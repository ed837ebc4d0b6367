/*
 * Fills the world with written exams at different stages: running, still to come, sent back, being
 * checked, missed and marked. Times are counted from one rounded hour, and the demo student's
 * scripts show how far each exam has got. The people must be in the world beforehand, since the
 * student and the teacher are looked up by their mobile numbers. The marked exam has its own
 * function, as it also needs other students' results, a notice and the teacher's ink.
 */
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { pdfFile } from '../documents/pdf_file';
import { addExam, type Exam } from '../exams/exams';
import { notice } from '../home/notices';
import { DAY, HOUR, MINUTE } from '../labels';
import type { World } from '../world';
import { addPaperFile, addScript, addWrittenExam, addWrittenPart } from './add_written';
import { printedPage } from './drawings';

/**
 * Printed on more than one paper below, so a change here shows in several exams.
 */
const ESSAY = [
  '১। যেকোনো একটি বিষয়ে রচনা লিখুন:',
  '(ক) স্মার্ট বাংলাদেশ ও তরুণ সমাজ',
  '(খ) জলবায়ু পরিবর্তন ও উপকূলের জীবন',
];
const SUMMARY = ['২। সারাংশ লিখুন:', 'অভ্যাস ভয়ানক জিনিস। একে হঠাৎ স্বভাব থেকে', 'তুলে ফেলা কঠিন।'];
/**
 * Fields left out get the defaults of `addWrittenPart`: the second question has no word target and
 * takes up to 4 pages.
 */
const TYPED = [
  {
    prompt: 'পদ্মা সেতু দক্ষিণাঞ্চলের অর্থনীতিতে কী পরিবর্তন এনেছে? আলোচনা করুন।',
    marks: 20,
    wordTarget: 250,
  },
  { prompt: 'ভাবসম্প্রসারণ করুন: “স্বাধীনতা অর্জনের চেয়ে স্বাধীনতা রক্ষা করা কঠিন।”', marks: 15 },
  { prompt: 'ইংরেজিতে অনুবাদ করুন: নদীমাতৃক এই দেশের মানুষ নৌকায় চড়েই বড় হয়।', marks: 5, maxPages: 1 },
];

/** Written exams in every state, seen by the demo student, and one that every student may start. */
export function addDemoWritten(world: World): void {
  // Rounded down to the full hour, so that exams start at even times: at 14:37 UTC this is 14:00,
  // and a running exam began at 13:00.
  const now = Math.floor(world.now() / HOUR) * HOUR;
  // The `!` relies on the demo accounts being there already; without them this throws.
  const student = personByContact(world, DEMO_MOBILES.student)!.id;
  const teacher = personByContact(world, DEMO_MOBILES.teacher)!.id;
  const running = { startsAt: now - HOUR, endsAt: now + 12 * HOUR };
  // A window of two hours that closed `days` days ago: `over(1)` runs from 26 to 24 hours before
  // `now`.
  const over = (days: number) => ({
    startsAt: now - days * DAY - 2 * HOUR,
    endsAt: now - days * DAY,
  });
  // Spread into the exams that are not meant for every student; the first one below goes without
  // it.
  const aside = { isVisible: false };

  const whole = addWrittenExam(world, { title: 'বিসিএস লিখিত: বাংলা দ্বিতীয় পত্র', ...running });
  addPaperFile(world, whole, { bytes: printedPage('বাংলা দ্বিতীয় পত্র', [...ESSAY, ...SUMMARY]) });
  addPaperFile(world, whole, { bytes: printedPage('পাতা ২', SUMMARY) });

  addWrittenExam(
    world,
    { title: 'ব্যাংক লিখিত: প্রশ্ন ধরে উত্তর', durationMins: 45, ...running, ...aside },
    { questions: TYPED, takesWhole: false },
  );

  // The null replaces the default of 15 minutes, and the window is four hours long, of which one
  // has passed.
  const focus = addWrittenExam(
    world,
    { title: 'সমন্বিত ব্যাংক: ফোকাস রাইটিং', ...aside, startsAt: now - HOUR, endsAt: now + 3 * HOUR },
    // It is older than the minutes for photos: administrators set a day and a time.
    { questions: TYPED, personalClock: false, graceMins: null },
  );
  const lines = ['1. Write a focus note on green banking in Bangladesh.', '2. Solve: 3x + 4 = 19.'];
  addPaperFile(world, focus, { kind: 'pdf', bytes: pdfFile([['Focus Writing', '', ...lines]]) });
  // No status is given, so this stays a DRAFT with two pages.
  addScript(world, focus, student, { pages: 2 });

  addWrittenExam(world, {
    title: 'শিক্ষক নিবন্ধন লিখিত: মডেল টেস্ট ০৪',
    startsAt: now + 26 * HOUR,
    endsAt: now + 30 * HOUR,
    ...aside,
  });

  // Goes through `addExam` directly, because `addWrittenExam` would add a written part of its own
  // with default questions.
  const both = addExam(world, {
    title: 'এক বসায় MCQ ও লিখিত',
    trackId: 3,
    durationMins: 30,
    ...running,
    ...aside,
  });
  addWrittenPart(world, both, { questions: TYPED.slice(0, 1) });

  const returned = addWrittenExam(world, {
    title: 'বিসিএস লিখিত: বাংলাদেশ বিষয়াবলি',
    ...over(1),
    ...aside,
  });
  // The exam ended a day ago, but `reopenedUntil` gives this script one more day from `now`.
  addScript(world, returned, student, {
    pages: 3,
    status: 'RETURNED',
    returnedReason: 'দ্বিতীয় পাতার নিচের অংশ কেটে গেছে — আবার ছবি দিন।',
    reopenedUntil: now + DAY,
  });

  const checking = addWrittenExam(world, {
    title: 'বিসিএস লিখিত: আন্তর্জাতিক বিষয়াবলি',
    ...over(3),
    ...aside,
  });
  addPaperFile(world, checking, { bytes: printedPage('আন্তর্জাতিক বিষয়াবলি', ESSAY) });
  // Handed in 12 minutes before the end of the exam, not counted from `now`.
  const handedIn = { submittedAt: checking.endsAt - 12 * MINUTE };
  addScript(world, checking, student, { pages: 4, status: 'CHECKING', ...handedIn });

  // Over for five days with no script from the student, which makes it the missed one.
  addWrittenExam(
    world,
    { title: 'বিসিএস লিখিত: ইংরেজি রচনা', ...over(5), ...aside },
    { questions: TYPED },
  );

  addMarked(world, { student, teacher, ...over(8) });
}

/** One that the teacher has marked, with the merit list out. */
function addMarked(
  world: World,
  {
    student,
    teacher,
    ...when
  }: Pick<Exam, 'startsAt' | 'endsAt'> & { student: number; teacher: number },
): void {
  // The exam ended 8 days before the rounded hour, so the merit list has been out for 6.
  const exam = addWrittenExam(
    world,
    { title: 'বিসিএস লিখিত: বাংলা প্রথম পত্র', ...when },
    { meritSince: when.endsAt + 2 * DAY },
  );
  addPaperFile(world, exam, { bytes: printedPage('বাংলা প্রথম পত্র', ESSAY) });
  addPaperFile(world, exam, { role: 'ANSWER', bytes: printedPage('আদর্শ উত্তর', SUMMARY) });
  const marked = { status: 'PUBLISHED', submittedAt: exam.endsAt - 9 * MINUTE } as const;
  const own = addScript(world, exam, student, { pages: 4, awardedMarks: 71.5, ...marked });
  // With 71.5 the student comes third, after 78 and 74 and before 66 and 61.5. The others are the
  // ids `student + 4` to `student + 7`, used without a lookup, and their scripts have no pages.
  for (const [index, marks] of [78, 74, 66, 61.5].entries()) {
    addScript(world, exam, student + 4 + index, { awardedMarks: marks, ...marked });
  }
  // The id is the length of the list plus one, which stays unique as long as no notice has been
  // removed. `readBy` already names the student, so it counts as read.
  world.notices.push(
    notice(world.notices.length + 1, {
      title: 'খাতা দেখা হয়েছে',
      body: `${exam.title}: নম্বর আর শিক্ষকের দাগ দেওয়া খাতা দেখে নিন।`,
      createdAt: world.now() - 3 * DAY,
      personId: student,
      writtenExamId: exam.id,
      readBy: [student],
    }),
  );
  const red = { c: '#E53935', w: 0.006, a: teacher };
  // Keeps the order in which the pages were added, which the indexes below depend on.
  const pages = world.scriptPages.filter(({ scriptId }) => scriptId === own.id);
  const ink = [
    {
      strokes: [
        { ...red, p: [0.16, 0.165, 0.4, 0.168, 0.52, 0.163] },
        { ...red, p: [0.8, 0.34, 0.83, 0.37, 0.9, 0.3] },
      ],
      texts: [{ k: 'm', s: '১৮', x: 0.9, y: 0.08, h: 0.05, c: '#E53935', a: teacher }],
    },
    { strokes: [{ c: '#FDD835', w: 0.01, t: 'h', p: [0.15, 0.4, 0.6, 0.4], a: teacher }] },
  ];
  for (const [index, marks] of ink.entries()) {
    // Doubling the index inks the first and third page (0 and 2) and leaves the second and fourth
    // blank. The `!` holds because the script was given 4 pages; a third entry in `ink` would need
    // a fifth.
    const page = pages[index + index]!;
    page.annotations = { v: 1, ...marks };
    // Names the same teacher whose id the marks carry, so the two must be changed together.
    page.inkBy = [teacher];
  }
}

/*
 * Puts demo comments under one exam and star ratings under the exams that have attempts. The
 * comments are a tree that is walked from the top, so that each answer can point to the comment it
 * belongs to. Authors are found by name and ratings come from attempts, so both people and
 * attempts must be in the world first.
 */
import { add } from '../records';
import type { World } from '../world';
import type { ExamComment } from './opinions';

/**
 * Times are minutes before the making of the world. Without a status a comment counts as approved.
 */
interface Said {
  author: string;
  minutesAgo: number;
  body: string;
  status?: ExamComment['status'];
  rejectReason?: string;
  answers?: Said[];
}

const TALK: Said[] = [
  {
    author: 'নুসরাত জাহান',
    minutesAgo: 190,
    body: 'গণিতের প্রশ্নগুলো বেশ ভালো ছিল। সময় ভাগ করে না নিলে শেষ করা কঠিন।',
    answers: [
      {
        author: 'কামরুল ইসলাম',
        minutesAgo: 150,
        body: 'ধন্যবাদ। আগে সহজ প্রশ্নগুলো সেরে কঠিনগুলো “বাকি রাখুন” দিয়ে চিহ্নিত করে রাখতে পারেন।',
      },
    ],
  },
  {
    author: 'তানিয়া রহমান',
    minutesAgo: 90,
    body: 'কারকের প্রশ্নটার ব্যাখ্যা খুব কাজে লেগেছে।',
  },
  {
    author: 'তৌহিদুর রহমান',
    minutesAgo: 40,
    body: 'পরের পরীক্ষায় সাম্প্রতিক বিষয় থেকে আরও কিছু প্রশ্ন থাকলে ভালো হয়।',
  },
  {
    author: 'তানিয়া রহমান',
    minutesAgo: 25,
    body: 'উত্তরপত্রটা PDF করে নামানো যাবে কি?',
    status: 'PENDING',
  },
  {
    author: 'তানিয়া রহমান',
    minutesAgo: 20,
    body: 'আমার ফোন নম্বরে যোগাযোগ করুন, একসঙ্গে পড়ব।',
    status: 'REJECTED',
    rejectReason: 'মন্তব্যে ব্যক্তিগত তথ্য দেওয়া যাবে না।',
  },
];

/** What a few write beside their stars. */
const NOTES = ['প্রশ্নের মান ভালো, তবে গণিতে সময় কম পড়েছে।', 'সাম্প্রতিক বিষয় আরও চাই।'];

/** Talk under the exams whose answers are out, and ratings by who took part. */
export function addDemoOpinions(world: World): void {
  // Adds a comment before its answers, because they need its new id as their parentId; calling
  // itself, it takes answers at any depth. An author whose name nobody in the world has makes it
  // throw.
  const say = (examId: number, parentId: number | null, said: Said): void => {
    const { id } = add<ExamComment>(world.examComments, {
      examId,
      personId: world.people.find(({ name }) => name === said.author)!.id,
      parentId,
      body: said.body,
      at: world.now() - said.minutesAgo * 60_000,
      status: said.status ?? 'APPROVED',
      rejectReason: said.rejectReason ?? '',
    });
    for (const answer of said.answers ?? []) say(examId, id, answer);
  };
  for (const said of TALK) say(10, null, said);
  for (const { id, examId, personId } of world.attempts) {
    // Guests leave no rating, nor does every third attempt.
    if (personId === null || id % 3 === 0) continue;
    // Attempt 8 gives 3 stars, 7 gives 4 and 10 gives 5.
    const stars = 5 - (id % 4 === 0 ? 2 : id % 2);
    // Only remainders 0 and 1 find a note: attempt 11 gets the first, attempt 1 the second,
    // attempt 2 none.
    add(world.examRatings, { examId, personId, stars, note: NOTES[id % 11] ?? '' });
  }
}

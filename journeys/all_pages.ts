/*
 * Lists the pages that can be reopened, under the person who may see them, and gives a way to wait
 * until a page has loaded. An entry is a page's name and, where it needs them, its arguments, or a
 * function that finds them in the backend's data. The ids written out have to exist in the demo
 * data, for that person.
 */
import type { Page } from '@playwright/test';
import { type DemoPerson, expect, type Spot } from './kelvano';

/**
 * A scope with none of its four parts chosen. Pages that take a scope get it with its keys
 * present, as null, not left out.
 */
const ALL = { t: null, c: null, y: null, l: null };
/**
 * Copies the scope above and then sets two of its parts; the spread has to come first, or its
 * nulls would win.
 */
const QUIZ = { ...ALL, y: 'QUIZ', l: 'কুইজ' };

/** Every page that comes back after a restart; a new `resumablePage` gets a line here, the console's under its desk. */
export const PAGES: Partial<Record<DemoPerson, Spot[]>> = {
  student: [
    ['profile'],
    ['notifications'],
    ['invite', { id: 6 }],
    ['result', { id: 10 }],
    ['answers', { id: 10 }],
    ['solutions', { id: 10, title: 'সমাধান' }],
    ['leaderboard', { id: 10, title: 'মডেল টেস্ট ০৮' }],
    ['history'],
    ['progress'],
    ['sections'],
    ['examhome'],
    ['types'],
    ['browse', { type: 'FULL_MODEL', title: 'মডেল টেস্ট' }],
    ['trackhub', { track: 3, title: 'বিসিএস' }],
    ['typehub', { scope: QUIZ, title: 'কুইজ' }],
    ['examlist', { track: null, name: null }],
    ['routine', { scope: ALL }],
    ['syllabus', { event: null, scope: ALL }],
    ['archive', { mine: false, title: null, scope: ALL }],
    ['myresults', { scope: ALL }],
    ['merit', { scope: ALL }],
    ['practice', { title: 'অনুশীলন', track: 3 }],
    ['mistakes'],
    ['bookmarks'],
    ['subjects'],
    ['writtenlist'],
    ['written', { id: 45 }],
    ['docs', { cat: 'recent' }],
    ['trackdocs', { track: 3, name: 'বিসিএস', cat: 'previous', box: 'বিগত প্রশ্ন' }],
    ['folder', { id: 1, name: 'বিসিএস ৪০ থেকে ৪৫' }],
    ['doc', { id: 3, title: 'ভাইভা' }],
    ['pdf', { doc: { id: 1, title: 'বাংলা বানান', has_file: true } }],
    ['courses'],
    ['course', { id: 1 }],
    ['storehub'],
    ['store', { type: 'BOOK', title: 'বই' }],
    ['subscription'],
    ['library'],
    ['guide'],
    ['support'],
  ],
  'second student': [['transactions'], ['library'], ['ticket', { id: 1, admin: false }]],
  teacher: [
    ['checkerhome'],
    ['checkercourse', { course: 'none', title: 'কোর্সের বাইরে' }],
    ['checker', { id: 44, title: 'ব্যাংক লিখিত' }],
  ],
  administrator: [
    // questions
    ['admin.cq', { course: 1, title: 'কোর্স', event: null }],
    // exams
    ['admin.examedit', { id: 10 }],
    // written
    ['admin.script', { id: 2 }],
    ['admin.written', { id: 45, title: null }],
    // courses
    ['admin.course', { id: 4 }],
    // exam_results
    ['admin.sessions', { id: 10 }],
    [
      'admin.attempt',
      ({ attempts }) => {
        // The attempt is looked up when the entry is used, as its id is not fixed. It has to be
        // one that was handed in, and if there is none this throws.
        const { examId, id } = attempts.find(({ submittedAt }) => submittedAt !== null)!;
        return { event: examId, attempt: id, name: 'নুসরাত জাহান' };
      },
    ],
    ['admin.feedback', { id: 10, title: null }],
    ['admin.preview', { id: 10 }],
    // reports
    // error_logs
    // store_orders
    // documents
    // money
    ['admin.seats'],
    // settings
    ['admin.smslogs'],
    // support
    ['ticket', { id: 1, admin: true }],
    // promotions
    // store
    // campaigns
    ['admin.bulksms'],
    ['admin.campaign', { id: 1 }],
    // replies
    ['admin.wa'],
    // offers
    // students
    ['admin.student', { id: 1 }],
    // teachers
    ['admin.teachers'],
  ],
};

/** Also those that are covered load. */
export async function allLoaded(page: Page): Promise<void> {
  // A covered page has no roles, so the check below cannot see its progress bar. Waiting for the
  // network to fall quiet covers the loading of such pages.
  await page.waitForLoadState('networkidle');
  // Replies that have come may still have to be drawn, so the bars in sight must be gone as well.
  await expect(page.getByRole('progressbar', { name: 'লোড হচ্ছে' })).toHaveCount(0);
}

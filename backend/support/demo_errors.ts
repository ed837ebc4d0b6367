/*
 * Fills the error log of a new world with a few demo failures. Each goes through noteError, as a
 * real one would, and then has its times, state and note overwritten. It needs the world's clock
 * and its list of error kinds to be there already.
 */
import { HOUR } from '../labels';
import type { World } from '../world';
import { type ErrorKind, noteError } from './error_kinds';

const NOTHING = { method: '', url: '', file: '', line: null, statusCode: null, ip: '' };
const PHONE = { build: '41', platform: 'android' };

/**
 * Taken from noteError's own parameter, so a demo entry must have the fields of a real failure;
 * only the state and the note are extra.
 */
type Demo = Parameters<typeof noteError>[1] & Partial<Pick<ErrorKind, 'isResolved' | 'note'>>;

/**
 * Hours run from the oldest to the latest, since the last time in a kind counts as when it was
 * last seen.
 */
const ERRORS: [hoursAgo: number[], Demo][] = [
  [
    [90, 80],
    {
      ...NOTHING,
      source: 'CLIENT',
      type: 'ReactError',
      message: "Cannot read properties of undefined (reading 'title')",
      personId: 3,
      context: {
        ...PHONE,
        build: '40',
        route: 'library',
        crumbs: ['21:04:11 → home', '21:04:19 → library'],
        while: 'at ItemCard',
        trace: ['at ItemCard (library.js:1:2210)', 'at EachPart (kit.js:1:8841)'],
      },
      isResolved: true,
      note: 'মুছে ফেলা বইয়ের নাম আর পড়া হয় না, ৪১ নম্বর বিল্ডে গেছে',
    },
  ],
  [
    [30, 20, 9, 5, 2],
    {
      ...NOTHING,
      source: 'CLIENT',
      type: 'ApiFailure/receiveTimeout',
      message: 'API GET /exam-events/10/questions: no answer in 30 s',
      method: 'GET',
      url: '/exam-events/10/questions',
      personId: 2,
      ip: '203.0.113.24',
      context: {
        ...PHONE,
        route: 'exam',
        in_exam: true,
        exam_event_id: 10,
        crumbs: ['20:58:02 → home', '20:59:47 → invite', '21:00:01 → exam'],
      },
    },
  ],
  [
    [3],
    {
      ...NOTHING,
      source: 'SERVER',
      type: 'TypeError',
      message: 'price is not a number',
      statusCode: 500,
      method: 'POST',
      url: '/subscriptions/request',
      file: 'backend/subscriptions/requests.ts',
      line: 48,
      personId: 1,
      ip: '203.0.113.77',
      context: { trace: ['at readPrice (backend/subscriptions/requests.ts:48:11)'] },
    },
  ],
];

/** What goes wrong in any week, some of it mended. */
export function addDemoErrors(world: World): void {
  for (const [hoursAgo, { isResolved = false, note = '', ...failure }] of ERRORS) {
    // The hours 30, 20, 9, 5 and 2 make five occurrences, four of them within the last day.
    const times = hoursAgo.map((hours) => world.now() - hours * HOUR);
    // Must come after noteError, which adds the present moment to times and marks the kind as
    // open.
    Object.assign(noteError(world, failure), { times, isResolved, note });
  }
}

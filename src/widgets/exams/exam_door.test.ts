/*
 * Runs `examDoor` over a table of exams and users: first without gates, then with them, then for
 * exams still to come.
 */
import { expect, test } from 'vitest';
import { examDoor } from './exam_door';

/**
 * Without `is_premium` the premium gate stays open, as it needs an exact false.
 */
const EVERYBODY = {};
const MEMBER = { is_premium: true };
const STUDENT = { is_premium: false };
const taken = { attempted: true };

// Rows that mix fields pin the order of the checks: 'soon' comes before gates and earlier
// attempts, 'course' before 'premium', and a gate turns a permitted retake into 'result'.
test.each([
  [{}, EVERYBODY, 'exam'],
  [{ state: 'ARCHIVED' }, STUDENT, 'exam'],
  [{ attempted: 'true' }, STUDENT, 'exam'],
  [taken, STUDENT, 'result'],
  [{ ...taken, can_retake: true }, STUDENT, 'exam'],
  [{ written_only: true }, STUDENT, 'written'],
  [{ ...taken, written_only: true }, STUDENT, 'written'],

  [{ is_premium: true }, STUDENT, 'premium'],
  [{ is_premium: true }, MEMBER, 'exam'],
  // "/me" has failed: the backend tells who may.
  [{ is_premium: true }, EVERYBODY, 'exam'],
  [{ is_premium: true, written_only: true }, STUDENT, 'premium'],
  [{ unlocked: false, is_premium: true }, MEMBER, 'course'],
  [{ unlocked: null }, STUDENT, 'exam'],
  [{ ...taken, is_premium: true }, STUDENT, 'result'],
  [{ ...taken, can_retake: true, unlocked: false }, STUDENT, 'result'],

  [{ state: 'UPCOMING', is_premium: true, unlocked: false }, STUDENT, 'soon'],
  [{ ...taken, state: 'UPCOMING' }, STUDENT, 'soon'],
])('%j for %j leads to: %s', (exam, user, door) => {
  expect(examDoor(exam, user)).toBe(door);
});

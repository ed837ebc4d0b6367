/*
 * Checks which track `storedTrack` finds for a person, by id or by name, and that "none" (null)
 * stays apart from "unknown" (undefined).
 */
import { expect, test } from 'vitest';
import { readCategories, storedTrack } from './target_track';

/**
 * Holds broken entries on purpose: a track without an id, null for tracks, and a bare number.
 */
const categories = readCategories([
  { name: 'ব্যাংক', tracks: [{ id: 4, name: 'সহকারী পরিচালক' }, { name: '?' }] },
  { name: 'বিসিএস', tracks: null },
  7,
]);

test.each([
  ['the id, also where no category is known', { target_track_id: 9, target_track: 'ক' }, [], 9],
  ['none', { target_track_id: null, target_track: '' }, categories, null],
  ['only its name', { target_track: 'সহকারী পরিচালক' }, categories, 4],
  ['a name that nobody knows', { target_track: 'সহকারী পরিচালক' }, [], undefined],
])('the stored track from %s', (_, me, known, track) => {
  expect(storedTrack(me, known)).toBe(track);
});

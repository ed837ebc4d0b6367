/*
 * Checks how a new list of waiting payments is merged into the places already shown. `told` writes
 * each place as its id, followed by its answer or "elsewhere" once it is closed.
 */
import { expect, test } from 'vitest';
import { inTheirPlaces, isOpen, type Place } from './payment_places';

const rows = (...ids: number[]) => ids.map((id) => ({ id }));
const told = (places: readonly Place[]) =>
  places.map((place) => `${place.row.id}${isOpen(place) ? '' : ` ${place.answer ?? 'elsewhere'}`}`);

test('what was decided keeps its place until nobody waits, and new ones come last', () => {
  let places = inTheirPlaces([], rows(1, 2, 3));
  places = places.map((place) =>
    place.row.id === 2 ? { ...place, answer: 'APPROVED' as const } : place,
  );
  expect(told(places), 'before the new list is there').toEqual(['1', '2 APPROVED', '3']);
  // 1 has left the list with no answer given here, and 4 comes last although the list names it
  // first.
  places = inTheirPlaces(places, rows(4, 3));
  expect(told(places)).toEqual(['1 elsewhere', '2 APPROVED', '3', '4']);
  // 2 had stopped waiting, so its return drops the old answer.
  expect(told(inTheirPlaces(places, rows(2, 4))), 'one that waits again').toEqual([
    '1 elsewhere',
    '2',
    '3 elsewhere',
    '4',
  ]);
  expect(inTheirPlaces(places, [])).toEqual([]);
});

test('one that is being answered shows no other answer meanwhile, nor does it go', () => {
  const places = [{ row: { id: 1 }, waits: true, sends: true }];
  // The empty list is tried too, as it takes another path that keeps only places being sent.
  for (const waiting of [rows(2), rows()]) {
    expect(told(inTheirPlaces(places, waiting))).toContain('1');
  }
});

/*
 * Runs a LookAhead against a small made-up exam and checks which photos it loads and what it asks
 * for as the open item changes. `world` records photo batches and requests in order, so the tests
 * can compare sequences. In the first test the calls of `from` build on each other.
 */
import { expect, test } from 'vitest';
import { inkedPage } from '../../ink/model/inked_page';
import type { HeldItem } from './held_item';
import { LookAhead } from './look_ahead';

/**
 * Page 2 of script 4 gets the url `4/2`, so an expected photo names both its script and its
 * question.
 */
const pagesOf = (id: number) =>
  [1, 2].map((order) => inkedPage({ url: `${id}/${order}`, question_order: order }));

/** Scripts 1 to 5 wait; 2 is another teacher's, and in 3 nothing is left for this one. */
function world() {
  const photos: string[][] = [];
  const asked: string[] = [];
  const ahead = new LookAhead({
    scripts: async () => {
      asked.push('list');
      const row = (id: number) => ({ id, open: true, busy_with: id === 2 ? 'মাহবুব' : null });
      return { scripts: [1, 2, 3, 4, 5].map(row) };
    },
    script: async (id) => {
      asked.push(`script ${id}`);
      return { pages: pagesOf(id), readonly: id === 3 };
    },
    // The copy keeps each batch as it was at the call, even if the caller's list changes later.
    loadPhotos: async (urls) => void photos.push([...urls]),
  });
  return { ahead, photos, asked };
}

const script = (id: number): HeldItem => {
  const record = { submission: { id } };
  return { turn: id, is: 'script', record, pages: pagesOf(id) };
};

test('the first page of the script that comes next is fetched, and no script is taken', async () => {
  const { ahead, photos, asked } = world();
  const way = { isLast: false, staysWith: null };
  await ahead.from(script(1), way);
  expect(photos).toEqual([['1/1', '1/2'], ['4/1']]);
  // The list alone rules out 2 by `busy_with`; 3 must be fetched before its `readonly` shows,
  // which leads on to 4.
  expect(asked).toEqual(['list', 'script 3', 'script 4']);
  await ahead.from(script(4), way);
  expect(photos.at(-1)).toEqual(['5/1']);
  expect(asked).not.toContain('script 2');

  // Another came than was thought: it asks anew what waits.
  await ahead.from(script(2), way);
  expect(asked.filter((what) => what === 'list')).toHaveLength(2);

  const before = asked.length;
  await ahead.from(script(1), { ...way, isLast: true });
  expect(asked).toHaveLength(before);
});

test('who marks one question gets its page, who marks any the rest of the script', async () => {
  const { ahead, photos } = world();
  const record = { id: 7, submission_id: 1, question: { order: 2 } };
  // `slice(1)` leaves only `1/2`, so `1/1` in a later batch must come from elsewhere than the open
  // item.
  const answer: HeldItem = { turn: 1, is: 'answer', record, pages: pagesOf(1).slice(1) };
  await ahead.from(answer, { isLast: false, staysWith: 12 });
  expect(photos).toEqual([['1/2'], ['4/2']]);
  await ahead.from(answer, { isLast: false, staysWith: null });
  expect(photos.at(-1)).toEqual(['1/1', '1/2', '4/1']);
});

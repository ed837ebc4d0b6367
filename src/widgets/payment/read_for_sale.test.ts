/*
 * Follows three purchases on one page through `readForSale`: one overtaken by a later press, one
 * that succeeds, and one whose item is gone.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { currentSnack } from '../../kit/layers/messenger';
import { rootNavigator } from '../../kit/page/navigator';
import { readForSale } from './read_for_sale';

afterEach(() => void vi.useRealTimers());

it('tells of what was pressed last, and nothing of what nobody waits for any more', async () => {
  vi.useFakeTimers();
  void rootNavigator.push('shop');
  const page = rootNavigator.top!;
  const hangs = () => new Promise<never>(() => {});
  const first = readForSale(page, { id: 1 }, hangs);
  const second = readForSale(page, { id: 2 }, async () => ({ price: 5 }));
  expect(await second).toEqual({ id: 2, price: 5 });
  // Passes the limit of 15 seconds: the first read fails, but is no longer the last one asked for,
  // so it gives null without a message.
  await vi.advanceTimersByTimeAsync(16_000);
  expect(await first).toBeNull();
  expect(currentSnack.now).toBeNull();

  const third = readForSale(page, { id: 3 }, async () => undefined);
  expect(await third).toBeNull();
  expect(currentSnack.now?.text).toContain('বিক্রি হচ্ছে না');
});

import { beforeEach, expect, test, vi } from 'vitest';
import type { JsonMap } from '../util/parse';
import { InkStroke } from './model/ink_stroke';
import { InkText } from './model/ink_text';
import { inkOf } from './model/page_ink';

let hide = () => {};
vi.mock('../device/life_cycle', () => ({
  onHidden: (fn: () => void) => {
    hide = fn;
  },
}));

/** A new run of the client, with an empty backend that answers as it is told to. */
async function start(answer: () => { after: number; as: 'taken' | 'refused' | 'lost' }) {
  vi.resetModules();
  const { PageSaver } = await import('./page_saver');
  const { sendsOf, sendWaitingInk } = await import('./page_sends');
  const held = new Map<number, unknown>();
  const asked: number[] = [];
  const onSaveInk = async (id: number, strokes: JsonMap[], texts: JsonMap[]) => {
    asked.push(id);
    const { after, as } = answer();
    await new Promise((resolve) => setTimeout(resolve, after));
    if (as !== 'refused') held.set(id, { strokes, texts });
    if (as !== 'taken') throw new Error('No connection');
  };
  const saver = new PageSaver(() => ({ onSaveInk }));
  const draw = (page: JsonMap, x: number) => {
    const { strokes, texts } = inkOf(page);
    const stroke = new InkStroke({ color: '#1C1C1C', width: 0.01, points: [{ x, y: 0.5 }] });
    saver.change({ strokes: [...strokes, stroke], texts });
  };
  return { saver, draw, held, asked, sendsOf, sendWaitingInk, onSaveInk };
}

const onScreen = (page: JsonMap) => {
  const { strokes, texts } = inkOf(page);
  return {
    strokes: strokes.map((stroke) => stroke.toJson()),
    texts: texts.map((text) => text.toJson()),
  };
};

beforeEach(() => void vi.useFakeTimers());

/** The same numbers for the same seed. */
function randomOf(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

test('saves that fail, overlap or arrive late lose nothing', async () => {
  for (let seed = 1; seed <= 60; seed++) {
    const random = randomOf(seed);
    let isCalm = false;
    const at = await start(() => ({
      after: random() * 3000,
      as: isCalm || random() < 0.6 ? 'taken' : random() < 0.7 ? 'refused' : 'lost',
    }));
    const pages: JsonMap[] = [{ id: 1 }, { id: 2 }, { id: 3 }];
    let shown = 0;
    at.saver.open(pages[0]!);
    for (let step = 0; step < 60; step++) {
      if (random() < 0.2) {
        shown = Math.floor(random() * pages.length);
        // Loaded anew, with the ink that the backend has by now.
        if (random() < 0.3) pages[shown] = { id: shown + 1, annotations: at.held.get(shown + 1) };
        at.saver.open(pages[shown]!);
      } else {
        at.draw(pages[shown]!, step / 100);
      }
      await vi.advanceTimersByTimeAsync(random() * 1500);
      for (const page of pages) {
        if (at.sendsOf(page.id as number).status.now !== 'saved' || !at.held.has(page.id as number))
          continue;
        expect(at.held.get(page.id as number), `seed ${seed}`).toEqual(onScreen(page));
      }
    }
    isCalm = true;
    const settled = at.sendWaitingInk();
    await vi.runAllTimersAsync();
    expect(await settled).toBe(true);
    expect(at.saver.status.now).toBe('saved');
    for (const page of pages) {
      const held = at.held.get(page.id as number) ?? { strokes: [], texts: [] };
      expect(held, `seed ${seed}`).toEqual(onScreen(page));
    }
  }
});

test('a burst of strokes is sent once, and at once when the page is left or hidden', async () => {
  const { saver, draw, asked, held } = await start(() => ({ after: 10, as: 'taken' }));
  const [one, two] = [{ id: 1 }, { id: 2 }] as JsonMap[];
  saver.open(one!);
  for (const x of [0.1, 0.2, 0.3]) {
    draw(one!, x);
    await vi.advanceTimersByTimeAsync(690);
  }
  expect([asked, saver.status.now]).toEqual([[], 'saving']);
  await vi.advanceTimersByTimeAsync(30);
  expect([asked, saver.status.now]).toEqual([[1], 'saved']);

  draw(one!, 0.4);
  saver.open(two!);
  expect(asked).toEqual([1, 1]);
  draw(two!, 0.1);
  hide();
  expect(asked).toEqual([1, 1, 2]);
  await vi.runAllTimersAsync();
  expect(asked).toEqual([1, 1, 2]);
  expect(held.get(1)).toEqual(onScreen(one!));
});

test('a page that was left unsent opens as failed, and goes out with the next save', async () => {
  let as: 'taken' | 'refused' = 'refused';
  const { saver, draw, held, sendWaitingInk } = await start(() => ({ after: 10, as }));
  const [one, two] = [{ id: 1 }, { id: 2 }] as JsonMap[];
  saver.open(one!);
  draw(one!, 0.1);
  saver.open(two!);
  await vi.runAllTimersAsync();
  expect(saver.status.now).toBe('saved');

  // The script was loaded anew meanwhile, without that ink.
  const again: JsonMap = { id: 1 };
  saver.open(again);
  expect(saver.status.now).toBe('failed');
  expect(onScreen(again)).toEqual(onScreen(one!));
  const settled = sendWaitingInk();
  await vi.runAllTimersAsync();
  expect(await settled).toBe(false);

  as = 'taken';
  saver.open(two!);
  draw(two!, 0.2);
  await vi.runAllTimersAsync();
  expect([held.get(1), held.get(2)]).toEqual([onScreen(again), onScreen(two!)]);
});

test('ink that one teacher could not send never goes out under the name of the next one', async () => {
  const { saver, draw, asked, sendWaitingInk } = await start(() => ({ after: 10, as: 'refused' }));
  const { Api } = await import('../api/api');
  Api.userId = 1;
  saver.open({ id: 1 });
  draw({ id: 1 }, 0.1);
  saver.close();
  await vi.runAllTimersAsync();

  Api.userId = 2;
  expect([await sendWaitingInk(), asked]).toEqual([true, [1]]);
  const page: JsonMap = { id: 1 };
  saver.open(page);
  expect([saver.status.now, page]).toEqual(['saved', { id: 1 }]);
});

test('a screen without labels sends the strokes, and one that saves nothing asks nobody', async () => {
  await start(() => ({ after: 0, as: 'taken' }));
  const { PageSaver } = await import('./page_saver');
  const onSave = vi.fn().mockResolvedValue(null);
  const saver = new PageSaver(() => ({ onSave }));
  const page: JsonMap = { id: 5 };
  saver.open(page);
  const about = { at: { x: 0.5, y: 0.5 }, height: 0.03, color: '#D81B27' };
  saver.change({ strokes: [], texts: [new InkText({ kind: 'm', text: '৫', ...about })] });
  await vi.runAllTimersAsync();
  expect(onSave.mock.calls).toEqual([[5, []]]);
  expect(onScreen(page).texts).toHaveLength(1);

  const reader = new PageSaver(() => ({}));
  reader.open(page);
  reader.save();
  expect(reader.status.now).toBe('saved');
});

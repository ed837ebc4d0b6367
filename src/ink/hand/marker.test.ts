/*
 * Drives a marker with pretended fingers, a stylus and scrolling, and checks the ink, the steps,
 * the view and the messages that come of it. Each test takes its own marker from the rig and acts
 * through the helpers that come with it. Time is faked, so slides and double taps run on a clock
 * that the tests move on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { inkedPage } from '../model/inked_page';
import { takeMarker } from './marker_rig';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Runs across the middle of the page: `p` holds x and y in turn, from (0.1, 0.5) to (0.9, 0.5),
 * just where `line(200)` passes on a page 400 high.
 */
const theirs = { c: '#1F44B0', w: 0.004, p: [0.1, 0.5, 0.9, 0.5], a: 4 };
const inked = (...strokes: object[]) =>
  inkedPage({ id: 1, width: 300, height: 400, annotations: { v: 1, strokes } });

test('what is drawn is on the page, by whom, and as wide as it was seen', () => {
  const { marker, pages, line } = takeMarker();
  line(100);
  // The same pen now covers half as much of the page: 1.2 / 300 = 0.004 becomes 0.002.
  marker.view.show({ scale: 2, x: 0, y: 0 });
  line(100);
  const [whole, close] = marker.ink.strokes;
  expect(whole!.width).toBeCloseTo(1.2 / 300);
  expect(close!.width).toBeCloseTo(whole!.width / 2);
  expect(pages[0]!.ink.now).toMatchObject({ by: [7], strokes: [{ author: 7 }, {}] });
  expect(whole!.points[0]!.y).toBeCloseTo(0.25);
});

test('a second finger drops a young or short line, and keeps one that was meant', () => {
  const { marker, pointer } = takeMarker();
  const draw = (steps: number, pause: number) => {
    const first = pointer(1).down(30, 30);
    for (let step = 1; step <= steps; step++) first.move(30 + 20 * step, 30, pause);
    const second = pointer(2).down(200, 200);
    // Too long for a tap of two fingers.
    vi.advanceTimersByTime(400);
    first.up();
    second.up();
    return marker.ink.strokes.length;
  };
  // 120 pixels in 120 ms are long but too young; 40 pixels in 400 ms are old but too short; 120
  // pixels in 360 ms are kept.
  expect(draw(6, 20)).toBe(0);
  expect(draw(2, 200)).toBe(0);
  expect(draw(6, 60)).toBe(1);
  expect(marker.live.now).toBeNull();
});

test('two fingers that tap take a step back; three, or two that go somewhere, do not', () => {
  const { marker, pointer, line, take } = takeMarker();
  for (const y of [100, 200, 300]) line(y);
  const tap = (fingers: number, far = 0) => {
    // With the pen in the hand the first finger starts a line, which the second drops at once, so
    // only a step back changes the count.
    const hands = Array.from({ length: fingers }, (_, id) => pointer(id).down(100 + 60 * id, 150));
    if (far) for (const [id, finger] of hands.entries()) finger.move(100 + 60 * id + far, 150);
    for (const finger of hands) finger.up();
    return marker.ink.strokes.length;
  };
  expect(tap(3)).toBe(3);
  expect(tap(2, 20)).toBe(3);
  expect(tap(2)).toBe(2);
  expect(marker.message.now).toBe('↶ শেষ দাগ ফেরানো হলো');
  // Its first finger has rubbed nothing out.
  take('eraser');
  // The press at 150 lies between the lines at 100 and 200, and the second finger makes the eraser
  // drop the step it had remembered. Were that step kept, undo would use it up and 2 strokes would
  // stay.
  expect(tap(2)).toBe(1);
});

test('after a stylus a single finger does nothing, and two still zoom', () => {
  const { marker, pointer, line } = takeMarker();
  line(100, 'stylus');
  line(200);
  expect(marker.ink.strokes).toHaveLength(1);
  const [a, b] = [pointer(1).down(100, 200), pointer(2).down(200, 200)];
  b.move(300, 200);
  a.up();
  b.up();
  expect(marker.view.scale).toBeCloseTo(2);
});

test('two fingers leave the page in its room, also with the pen in the hand', () => {
  const { marker, pointer } = takeMarker();
  const [a, b] = [pointer(1).down(100, 200), pointer(2).down(160, 200)];
  // They end 60 pixels apart, as they began: the scale stays, and their shared way must not shift
  // a page that fits.
  a.move(290, 240);
  b.move(350, 240);
  a.up();
  b.up();
  expect(marker.view.place.now).toMatchObject({ scale: 1, x: 0, y: 0 });
});

test('the hand that rests on the page beside a stylus changes nothing', () => {
  const { marker, pointer } = takeMarker();
  // Lands first and starts a line. The stylus then resets the hand, which drops that line and
  // forgets this pointer, so its lift ends nothing.
  const palm = pointer(1).down(200, 300).move(205, 300);
  const stylus = pointer(2, 'stylus').down(30, 100).move(90, 100);
  // Pressed while the stylus writes, so it is not taken in, and its move and lift are passed over.
  const heel = pointer(3).down(250, 350);
  stylus.move(150, 100);
  heel.move(260, 350).up();
  palm.up();
  stylus.up();
  expect(marker.ink.strokes.map(({ points }) => points.length)).toEqual([3]);
  expect(marker.view.scale).toBe(1);
});

test('a pointer that the system takes away leaves a line, and no stamp', () => {
  const { marker, pointer, take } = takeMarker();
  pointer(1).down(30, 30).move(90, 30).up({ lifted: false });
  expect(marker.ink.strokes).toHaveLength(1);
  take('cross');
  pointer(1).down(100, 100).up({ lifted: false });
  // 17 pixels from the press are too far for a stamp; the 10 pixels below are not.
  pointer(1).down(100, 100).move(100, 117).up();
  expect(marker.ink.strokes).toHaveLength(1);
  pointer(1).down(100, 100).move(100, 110).up();
  expect(marker.ink.strokes.map(({ points }) => points.length)).toEqual([2, 11, 11]);
  marker.undo();
  expect(marker.ink.strokes).toHaveLength(1);
});

test('a stamp in the corner keeps all its points, on the page', () => {
  const { marker, pointer, take } = takeMarker();
  take('tick');
  pointer(1).down(1, 1).up();
  const { points } = marker.ink.strokes[0]!;
  expect(points).toHaveLength(16);
  expect(Math.min(...points.flatMap(({ x, y }) => [x, y]))).toBe(0);
});

test('the eraser passes over other teachers’ ink, and so does clearing the page', async () => {
  const { marker, line, take } = takeMarker({ page: inked(theirs) });
  line(200);
  take('eraser');
  line(200);
  expect(marker.ink.strokes.map(({ author }) => author)).toEqual([4]);
  marker.undo();
  expect(marker.ink.strokes).toHaveLength(2);
  await marker.clear();
  expect(marker.ink.strokes.map(({ author }) => author)).toEqual([4]);
  expect(marker.hasMine).toBe(false);
});

test('an eraser that met nothing is no step back, but ends the way forward', () => {
  const { marker, line, take } = takeMarker();
  line(100);
  line(200);
  marker.undo();
  const before = marker.steps.now.undo;
  take('eraser');
  line(380);
  // The press remembers a step before it knows whether it will meet ink. That step is dropped at
  // the end, but what could be redone does not come back.
  expect(marker.steps.now).toMatchObject({ undo: before, redo: [] });
});

test('sixty steps lead back, and a new line ends the way forward', () => {
  const { marker, line } = takeMarker();
  for (let at = 0; at < 61; at++) line(20 + at * 5);
  for (let at = 0; at < 70; at++) marker.undo();
  // Of 61 steps the oldest, which led to the empty page, has fallen away, so the first line stays
  // however often undo is called.
  expect(marker.ink.strokes).toHaveLength(1);
  marker.redo();
  expect(marker.ink.strokes).toHaveLength(2);
  line(390);
  expect(marker.steps.now.redo).toEqual([]);
});

test('the way through the pages: swipes, pulls and scrolls turn them, and the ends say so', () => {
  const { marker, pointer, take, scrolling, shownPage } = takeMarker();
  const [a, b] = [pointer(1).down(100, 300), pointer(2).down(200, 300)];
  a.move(100, 200);
  b.move(200, 200);
  a.up();
  b.up();
  expect(shownPage().id).toBe(2);

  take('hand');
  pointer(1).down(150, 300).move(150, 280).move(150, 220, 200).up();
  expect(shownPage().id).toBe(3);
  pointer(1).down(150, 300).move(150, 280).move(150, 220, 200).up();
  expect(shownPage().id).toBe(3);
  expect(marker.message.now).toBe('এটাই শেষ পাতা');

  vi.advanceTimersByTime(2000);
  scrolling.by({ x: 0, y: -120 });
  expect(marker.view.place.now.slide).toBe(36);
  // Left alone, the pull springs back and its 120 are forgotten; otherwise the next 120 would
  // already turn the page, as two in a row do below.
  vi.advanceTimersByTime(800);
  expect(marker.view.place.now.slide).toBe(0);
  scrolling.by({ x: 0, y: -120 });
  expect(shownPage().id).toBe(3);
  scrolling.by({ x: 0, y: -120 });
  expect(shownPage().id).toBe(2);
});

test('a flick on a trackpad turns one page, the next flick the next one', () => {
  const { scrolling, shownPage } = takeMarker();
  let time = 0;
  const flick = () => {
    // Swells to 180 and dies away, 1057 in all: far more than the 240 that turned a page in the
    // test above, yet it must count once.
    for (const y of [40, 90, 130, 180, 170, 120, 90, 70, 50, 40, 30, 20, 12, 8, 4, 2, 1]) {
      // The next flick begins 30 ms after the last event of this one, so no pause parts them, only
      // the rise from 1 to 40.
      time += 30;
      scrolling.wheel({ x: 0, y }, time);
    }
  };
  flick();
  expect(shownPage().id).toBe(2);
  // Before the first one has died away.
  flick();
  expect(shownPage().id).toBe(3);
});

test('a double tap comes closer and goes back', () => {
  const { marker, pointer, take } = takeMarker();
  take('hand');
  const tap = (x: number) => {
    pointer(1).down(x, 100).up();
    vi.advanceTimersByTime(100);
  };
  tap(100);
  tap(105);
  vi.advanceTimersByTime(400);
  expect(marker.view.scale).toBe(2.5);
  tap(100);
  tap(200);
  vi.advanceTimersByTime(400);
  expect(marker.view.scale, 'two taps apart are two taps').toBe(2.5);
  tap(100);
  tap(100);
  vi.advanceTimersByTime(400);
  expect(marker.view.scale).toBe(1);
});

test('another page takes the eraser away, and its ink is its own', () => {
  const { marker, line, take } = takeMarker();
  line(100);
  take('eraser');
  marker.turnPage(1);
  expect(marker.tool.now).toBe('pen');
  expect(marker.steps.now).toMatchObject({ ink: { strokes: [] }, undo: [] });
  take('tick');
  marker.turnPage(-1);
  expect(marker.tool.now).toBe('tick');
  expect(marker.ink.strokes).toHaveLength(1);
});

test('an answer that comes when another page is shown changes neither', async () => {
  let answer = (_: unknown) => {};
  const asked = () =>
    new Promise<never>((done) => {
      answer = done as typeof answer;
    });
  const { marker, pages, pointer, line, take } = takeMarker({}, { label: asked, clear: asked });
  marker.turnPage(1);
  // It takes a moment to slide in.
  vi.advanceTimersByTime(300);
  // Page 2 needs ink of one's own, or `clear` below would return without asking.
  line(100);
  marker.turnPage(-1);
  vi.advanceTimersByTime(300);
  take('mark');
  pointer(1).down(100, 100).up();
  marker.turnPage(1);
  answer('৭');
  await vi.advanceTimersByTimeAsync(0);
  expect(marker.ink.texts).toEqual([]);

  // Runs up to its question before it first waits, so it is bound to page 2 and `answer` is
  // already its own when the page turns.
  const cleared = marker.clear();
  marker.turnPage(-1);
  answer(true);
  await cleared;
  expect(pages[1]!.ink.now.strokes).toHaveLength(1);
});

test('a label is as large as it was seen when it was set, also with a keyboard on the screen', async () => {
  const { marker, pointer, take } = takeMarker(
    {},
    {
      label: async () => {
        marker.view.resize({ width: 300, height: 150 });
        return 'ভালো';
      },
    },
  );
  take('note');
  pointer(1).down(100, 100).up();
  await vi.advanceTimersByTimeAsync(0);
  // A note takes 0.8 of the size 24: 19.2 pixels on a page 300 wide, or 0.064.
  expect(marker.ink.texts).toMatchObject([{ kind: 'n', height: (24 * 0.8) / 300, author: 7 }]);
});

test('a keyboard that comes and goes leaves the page where it was read', () => {
  const { marker } = takeMarker();
  const { view } = marker;
  view.resize({ width: 300, height: 200 });
  view.scroll({ x: 0, y: 90 });
  const before = view.place.now;
  view.resize({ width: 300, height: 100 });
  view.resize({ width: 300, height: 200 });
  expect(view.place.now.y).toBeCloseTo(before.y);
  // The scale counts from a page that fits the room. In half the height that page is half as
  // large, so keeping the size seen before takes scale 2.
  expect(view.scale).toBeCloseTo(2);
});

import { nextFrame } from './frames';
import { holds, isBefore, wasMovedTo, watchMoves } from './moved_things';

/** How long, in milliseconds, what has just come to a spot takes no press there. */
export const REST = 400;

/** A press so many pixels from the last one is aimed anew. */
const FAR = 60;

/** What was drawn in one frame; `at` is when it was seen, and later than any press until then. */
interface Change {
  at: number;
  records: MutationRecord[];
}

const changes: Change[] = [];
let drawing: Change | null = null;

/** What was pressed last, and where, until a hand scrolls. */
let last: { pressed: Element; x: number; y: number } | null = null;

/** When the client itself scrolled since then. */
let scrolled = -Infinity;

/** When the finger came down, which may rest before it goes up. */
let down = 0;

/** Where it came down, and the time before: what only hears fingers, as a marked page does, counts too. */
let places: readonly { x: number; y: number }[] = [];

/**
 * What has just come to a spot takes no press: the second half of a double press, and a finger that
 * was on its way to something else, decide nothing. What stood there before takes presses as always.
 * `journeys/presses.spec.ts` shows its cases one by one, and `journeys/double_press.spec.ts` presses twice
 * all that the client has.
 */
export function guardPresses(): void {
  new MutationObserver(noteChanges).observe(document, {
    subtree: true,
    childList: true,
    characterData: true,
    characterDataOldValue: true,
    attributeFilter: ['inert', 'aria-label'],
    attributeOldValue: true,
  });
  watchMoves();
  const listen = <K extends keyof WindowEventMap>(
    type: K,
    hear: (event: WindowEventMap[K]) => void,
  ) => addEventListener(type, hear, { capture: true, passive: !/click|key/.test(type) });
  listen('scroll', (event) => {
    if (last) scrolled = event.timeStamp;
  });
  // Who scrolls by hand sees what comes under it, and means the next press.
  for (const type of ['wheel', 'pointercancel'] as const) {
    listen(type, () => {
      last = null;
    });
  }
  listen('pointerdown', (event) => {
    down = event.timeStamp;
    places = [...places.slice(-1), { x: event.clientX, y: event.clientY }];
  });
  listen('click', (event) => {
    if (!event.isTrusted || isText(event.target as Element)) return;
    const pressed = pressable(event.target as Element);
    // A click that a key makes has no place.
    if (event.detail === 0) {
      if (hasJustCome(pressed, event.timeStamp)) swallow(event, 'it has just come');
    } else {
      const why = whyRefused(pressed, event);
      if (why) swallow(event, why);
      else last = { pressed, x: event.clientX, y: event.clientY };
    }
  });
  listen('keydown', (event) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    const target = event.target as Element;
    // A key that is held down presses once. Cards hear the key itself.
    const isHeld = event.repeat && event.key === 'Enter' && target.tagName !== 'TEXTAREA';
    const isCard = target.matches('.k-press');
    if (isHeld) swallow(event, 'the key is held down');
    else if (isCard && hasJustCome(target, event.timeStamp)) swallow(event, 'it has just come');
  });
}

function swallow(event: Event, why: string): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  tellIgnored(event.target, why);
}

/** While the client is being developed, a button that "does nothing" says why in the browser's console. */
export function tellIgnored(pressed: EventTarget | null, why: string): void {
  if (import.meta.env.DEV) console.info(`A press was ignored: ${why}.`, pressed);
}

/** A press on a text field does nothing but give it the focus, so it always counts. */
const isText = (target: Element) =>
  target.matches('textarea, input:not([type=checkbox], [type=radio])') ||
  target.closest('label')?.control?.matches('.k-field-input') === true;

const pressable = (target: Element) =>
  target.closest('button, a[href], label, [role=button]') ?? target;

/** Why a hand's press there doesn't count; null where it does. */
function whyRefused(pressed: Element, { clientX: x, clientY: y }: MouseEvent): string | null {
  const [before] = places;
  const isAimed =
    last !== null && before !== undefined && Math.hypot(before.x - x, before.y - y) > FAR;
  if (!isAimed && last && hasJustGone(last)) return 'what was pressed before has gone from there';
  if (wasMovedTo(pressed, [x, y], down - REST, () => isPushed(pressed)))
    return 'it has moved there';
  // A practised hand is quick with what only a press opens, and with what was under it.
  const isQuick = isAimed && pressed.closest('[role=menu], [data-quick]');
  return !isQuick && hasJustCome(pressed, down, isAimed) ? 'it has just come' : null;
}

/** What was pressed last has gone from its spot: whatever lies there now has moved up, or slid down. */
function hasJustGone({ pressed, x, y }: NonNullable<typeof last>): boolean {
  if (!pressed.isConnected) {
    return recent(down).some(({ records }) => records.some((one) => removes(one, pressed)));
  }
  return down - scrolled < REST && !holds(pressed.getBoundingClientRect(), x, y);
}

function noteChanges(records: MutationRecord[]): void {
  if (drawing) {
    for (const record of records) drawing.records.push(record);
    return;
  }
  const change = { at: Infinity, records };
  drawing = change;
  changes.push(change);
  void nextFrame().then(() => {
    change.at = performance.now();
    drawing = null;
    setTimeout(() => changes.shift(), REST * 2);
  });
}

const recent = (time: number) => changes.filter(({ at }) => time - at < REST);

/**
 * Whether it was put there, got other words or came in reach less than a moment before. The last does
 * not count for who aims at what stood there all the time, under a page or dialog.
 */
const hasJustCome = (pressed: Element, time: number, isAimed = false): boolean =>
  recent(time).some(
    ({ records }) =>
      records.some((one) => adds(one, pressed) || (!isAimed && uncovers(one, pressed))) ||
      changesWords(records, pressed),
  );

/** Whether something has just come or gone before it. */
const isPushed = (thing: Node): boolean =>
  recent(down).some(({ records }) =>
    records.some(({ type, target, nextSibling }) => {
      if (type !== 'childList') return false;
      if (nextSibling) return nextSibling.contains(thing) || isBefore(nextSibling, thing);
      return !target.contains(thing) && isBefore(target, thing);
    }),
  );

const adds = ({ addedNodes }: MutationRecord, thing: Node) =>
  [...addedNodes].some((node) => node.contains(thing));

const removes = ({ removedNodes }: MutationRecord, thing: Node) =>
  [...removedNodes].some((node) => node.contains(thing));

const uncovers = ({ attributeName, oldValue, target }: MutationRecord, thing: Node) =>
  attributeName === 'inert' && oldValue !== null && target.contains(thing);

/** One button may do one thing after another. Figures change while it stays the same. */
function changesWords(records: readonly MutationRecord[], pressed: Element): boolean {
  const inside = records.filter(({ target }) => pressed.contains(target));
  const lists = inside.filter(({ type }) => type === 'childList');
  const gone = lists.flatMap(({ removedNodes }) => [...removedNodes]);
  const come = lists.flatMap(({ addedNodes }) => [...addedNodes]);
  return (
    letters(...gone.map(textOf)) !== letters(...come.map(textOf)) ||
    inside.some(
      ({ type, target, attributeName, oldValue }) =>
        type !== 'childList' &&
        attributeName !== 'inert' &&
        letters(oldValue) !==
          letters(attributeName ? (target as Element).ariaLabel : textOf(target)),
    )
  );
}

const textOf = (node: Node) => node.textContent;
const letters = (...texts: (string | null)[]) => texts.join('').replace(/[^\p{L}\p{M}]/gu, '');

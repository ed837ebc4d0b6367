/*
 * Drives the page stack and its layers without drawing anything, and checks what observers hear,
 * what the promises of closed routes give and how a step back travels. All tests share the one
 * root navigator and the module's layer lists, so each starts from a stack holding only a home
 * page. Route changes land in a shared log as short sentences, which tests compare whole, order
 * included.
 */
import { beforeEach, expect, test } from 'vitest';
import { Refusal } from '../../util/failure';
import { currentSnack, showSnack } from '../layers/messenger';
import {
  goBack,
  Navigator,
  openAboveAll,
  rootNavigator,
  stagedLayers,
  topLayer,
} from './navigator';
import { observe, type Route } from './route';

const names = new Map<Route, string>();
/**
 * Layers never get a name here, so they appear in the log by their kind, such as "dialog".
 */
const named = (route: Route | null) => (route ? (names.get(route) ?? route.kind) : 'none');
let heard: string[] = [];

observe({
  pushed: (route, below) => heard.push(`push ${named(route)} on ${named(below)}`),
  popped: (route, below) => heard.push(`pop ${named(route)} to ${named(below)}`),
  removed: (route, below) => heard.push(`remove ${named(route)} to ${named(below)}`),
  replaced: (route, old) => heard.push(`replace ${named(old)} by ${named(route)}`),
});

/** Opens a page and gives its handle and its outcome. */
function open(name: string, navigator = rootNavigator) {
  const outcome = navigator.push(name);
  const page = navigator.top!;
  // The push has already told the observers by now, so the log says "push page on home" and the
  // name shows only in later entries.
  names.set(page, name);
  return { page, outcome };
}

beforeEach(() => {
  void rootNavigator.replaceAll('home');
  names.set(rootNavigator.top!, 'home');
  // Emptied last, since replacing the stack above is itself reported.
  heard = [];
});

test('observers hear every change with what lies below it', () => {
  const { page: a } = open('a');
  const dialog = a.dialog(() => null);
  const { page: b } = open('b');
  // Closes a covered page: its dialog is reported first, then the page as removed, not popped,
  // because b is on top.
  a.close();
  b.close();
  void dialog;
  expect(heard).toEqual([
    'push page on home',
    'push dialog on a',
    'push page on dialog',
    'remove dialog to a',
    'remove a to home',
    'pop b to home',
  ]);
});

test('a new stack reports every page and layer that goes, the top one first', async () => {
  const { page: a, outcome } = open('a');
  const answer = a.sheet(() => null);
  open('b');
  heard = [];
  void rootNavigator.replaceAll('login');
  expect(heard).toEqual([
    'remove b to sheet',
    'remove sheet to a',
    'remove a to home',
    'remove home to none',
    'push page on none',
  ]);
  expect(await Promise.all([outcome, answer])).toEqual([undefined, undefined]);
  expect(a.shown).toBe(false);
});

test('a dialog that comes late stays with its covered page, and one for a gone page never shows', async () => {
  const { page: a } = open('a');
  const { page: b } = open('b');
  const late = a.dialog<string>(() => null);
  expect(topLayer()).toBeNull();
  // Layers closed by earlier tests may still stand here as leaving for 200 ms, so they are
  // filtered out.
  expect(stagedLayers.now.filter((one) => !one.leaving)).toMatchObject([{ hidden: true }]);
  b.close();
  expect(topLayer()).not.toBeNull();
  late.close('yes');
  expect(await late).toBe('yes');
  a.close();
  expect(await a.dialog(() => null)).toBeUndefined();
  expect(topLayer()).toBeNull();
});

test('with an inner navigator its pages and their dialogs end, and nothing opens there any more', async () => {
  const { page: shell } = open('shell');
  const navigator = new Navigator(shell, 'first');
  const { page: inner, outcome } = open('inner', navigator);
  const dialog = inner.dialog(() => null);
  // Leaves the inner stack empty, and a push on a hosted navigator without a top page resolves
  // with nothing at once.
  navigator.end();
  expect(topLayer()).toBeNull();
  expect(await Promise.all([outcome, dialog, inner.push('late')])).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('back passes a dialog that swallows it, guards, and pages in pages, in this order', () => {
  const { page } = open('shell');
  page.inner = new Navigator(page, 'first');
  const { page: inner } = open('inner', page.inner);
  // The guard holds back one step: 1 > 0 is true, then 0 > 0 is false and the page may close.
  let refusals = 1;
  page.guards.push(() => refusals-- > 0);
  const stubborn = inner.dialog(() => null, { dismissible: false });
  const above = openAboveAll('dialog', () => null, { dismissible: 'back' });

  // The inner count stays 1 after the shell closes, because ending a page ends its inner pages
  // without emptying their list.
  const state = () => [topLayer() !== null, page.inner?.pages.now.length, page.shown];
  const steps = [];
  for (let i = 0; i < 2; i++) steps.push([goBack(), ...state()]);
  stubborn.close();
  for (let i = 0; i < 4; i++) steps.push([goBack(), ...state()]);
  void above;
  expect(steps).toEqual([
    [true, true, 2, true], // the dialog above all closes
    [true, true, 2, true], // the stubborn one swallows it
    [true, false, 1, true], // the inner page closes
    [true, false, 1, true], // the shell's guard uses it up
    [true, false, 1, false], // the shell closes
    [false, false, 1, false], // nothing is left
  ]);
});

test('why an attempt failed is not read beside the next one, what else was said is', async () => {
  const { page } = open('a');
  const told = () => currentSnack.now?.text;
  const refused = () => Promise.reject(new Refusal('no line'));
  expect(await page.attempt(refused)).toBe(false);
  expect(told()).toBe('no line');
  // A failed expectation inside the work would be caught by the attempt and answer false, so the
  // outer check covers it too.
  expect(await page.attempt(() => expect(told()).toBeUndefined())).toBe(true);

  await page.attempt(refused);
  showSnack('saved');
  // Takes back only the message of the failed attempt, which "saved" has since replaced.
  await page.attempt(() => {});
  expect(told()).toBe('saved');
});

/*
 * Runs retake against real navigators in three positions of the result: on the root, inside a
 * nested navigator, and as the only page of one. The parts share rootNavigator and build on each
 * other, so their order matters.
 */
import { expect, test } from 'vitest';
import { Navigator, type PageRoute, rootNavigator } from '../kit/page/navigator';
import { retake } from './retake';

/**
 * Pages pushed as plain strings keep their name; the element that retake makes shows up as 'exam'.
 */
const stack = ({ pages }: Navigator) =>
  pages.now.map(({ content }) => (typeof content === 'string' ? content : 'exam'));

test('a new attempt covers the window and takes the place of the result, wherever that stood', () => {
  void rootNavigator.push('home');
  void rootNavigator.push('result');
  retake(rootNavigator.top!, 7);
  expect(stack(rootNavigator)).toEqual(['home', 'exam']);
  expect(rootNavigator.top!.content).toMatchObject({ props: { examEventId: 7 } });

  void rootNavigator.replaceAll('shell');
  const inShell = new Navigator(rootNavigator.top as PageRoute, 'list');
  void inShell.push('result');
  retake(inShell.top!, 7);
  expect([stack(rootNavigator), stack(inShell)]).toEqual([['shell', 'exam'], ['list']]);

  const only = new Navigator(rootNavigator.pages.now[0]!, 'result');
  retake(only.top!, 7);
  expect([stack(rootNavigator), stack(only)]).toEqual([['shell', 'exam', 'exam'], ['result']]);
});

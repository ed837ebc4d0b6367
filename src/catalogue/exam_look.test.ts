/*
 * Pins down the order in which words are looked for in a slug. 'bcs-teacher' takes its icon from
 * teacher but its color from bcs, as teacher has no color of its own.
 */
import { BookOpen, Gavel, Landmark, School } from 'lucide-react';
import { expect, test } from 'vitest';
import { examColor, examIcon } from './exam_look';

test.each([
  ['BCS-Bank', Landmark, 'blue'],
  ['ntrca-bcs', School, 'badge'],
  ['bcs-teacher', School, 'leaf'],
  ['BCS', Gavel, 'leaf'],
  ['teacher', School, 'indigo'],
  ['', BookOpen, 'indigo'],
])('the first known word in "%s" gives icon and color', (slug, icon, color) => {
  expect([examIcon(slug), examColor(slug)]).toEqual([icon, color]);
});

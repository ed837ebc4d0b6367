/*
 * Answers for a student's mastery and summary. Both routes gather the papers of the signed-in
 * person anew at each request, so a result that has just come out shows without anything to
 * refresh.
 */
import { family, signedIn } from '../request';
import type { Subsystem } from '../subsystem';
import { masteryOf } from './mastery';
import { papersOf } from './papers';
import { summaryOf } from './report';

/** What a student's papers say together. It keeps nothing of its own. */
const progressReport = family();

progressReport.get('/progress', (c) => {
  const { world } = c.var;
  return c.json(masteryOf(world, papersOf(world, signedIn(c))));
});

progressReport.get('/stats/summary', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  return c.json(summaryOf(world, person, papersOf(world, person)));
});

export const progress: Subsystem<object> = {
  world: () => ({}),
  families: [progressReport],
};

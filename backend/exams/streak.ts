import { DAY, dayOf } from '../labels';
import { family, signedIn } from '../request';

/** On how many days in a row a student has handed something in. */
export const streak = family();

streak.get('/streak', (c) => {
  const { world } = c.var;
  const { id } = signedIn(c);
  const own = [...world.attempts, ...world.practiceSets].filter(
    (paper) => paper.personId === id && paper.submittedAt,
  );
  const busy = new Set(own.map(({ submittedAt }) => dayOf(submittedAt!)));
  // Today still has time.
  const last = world.now() - (busy.has(dayOf(world.now())) ? 0 : DAY);
  let days = 0;
  while (busy.has(dayOf(last - days * DAY))) days += 1;
  return c.json({ days });
});

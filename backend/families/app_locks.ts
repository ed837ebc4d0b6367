import { family } from '../request';

/** What the administrators have closed to students for now. */
export const appLocks = family();

appLocks.get('/app-locks', (c) => {
  const { featureLocks, tracks } = c.var.world;
  const locked = tracks.filter(({ isLocked }) => isLocked);
  return c.json({ features: featureLocks, tracks: locked.map(({ id }) => id) });
});

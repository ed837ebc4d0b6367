import { family } from '../request';

/** The parts of the client that can be closed to students, and whether they are. */
export type FeatureLocks = Record<'subjects' | 'store' | 'exam_types' | 'ai_tutor', boolean>;

export const openFeatures = (): FeatureLocks => ({
  subjects: false,
  store: false,
  exam_types: false,
  ai_tutor: false,
});

/** What the administrators have closed to students for now. */
export const appLocks = family();

appLocks.get('/app-locks', (c) => {
  const { featureLocks, tracks } = c.var.world;
  const locked = tracks.filter(({ isLocked }) => isLocked);
  return c.json({ features: featureLocks, tracks: locked.map(({ id }) => id) });
});

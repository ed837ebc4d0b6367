/*
 * Lets administrators close features and tracks to students, and show or hide tracks among the
 * documents. One endpoint lists every switch; the others each set one, directly in the world, and
 * answer with its new value. Each finds its target before it reads the body, so an unknown one
 * gives 404 whatever was sent.
 */
import { CATEGORIES } from '../exams/tracks';
import type { FeatureLocks } from '../home/feature_locks';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body } from '../request';

/**
 * Labels for the console, but also the list of keys that may be switched; the type demands one for
 * each key of FeatureLocks.
 */
const FEATURES: Record<keyof FeatureLocks, string> = {
  subjects: 'বিষয়ভিত্তিক অনুশীলন',
  store: 'স্টোর',
  exam_types: 'পরীক্ষার ধরন',
  ai_tutor: 'AI টিউটর',
};

/**
 * hasOwn keeps out inherited names such as "toString", which `in` would accept.
 */
const isFeature = (key: string): key is keyof FeatureLocks => Object.hasOwn(FEATURES, key);

/** What is closed to students: `home/feature_locks.ts` tells them. */
export const lockDesk = adminFamily();

lockDesk.get('/locks', (c) => {
  const { featureLocks, tracks } = c.var.world;
  return c.json({
    tracks: tracks.map(({ id, name, category, isLocked, isInDocuments }) => ({
      id,
      name,
      category: CATEGORIES.find(({ slug }) => slug === category)?.name,
      is_locked: isLocked,
      is_doc_visible: isInDocuments,
    })),
    features: Object.entries(FEATURES).map(([key, label]) => ({
      key,
      label,
      is_locked: featureLocks[key as keyof FeatureLocks],
    })),
  });
});

/** The switch as it was sent; anything else is refused, and nothing changes. */
async function sentSwitch(c: Asked, key: string): Promise<boolean> {
  // The string "true", a 1 or a missing key is refused, not converted.
  const on = (await body(c))[key];
  return typeof on === 'boolean' ? on : refuse(422, 'চালু না বন্ধ, তা বোঝা যায়নি।');
}

const trackOf = (c: Asked) => recordById(c.var.world.tracks, c.req.param('id'), 'এমন কোনো তাক নেই।');

lockDesk.post('/locks/feature/:key', async (c) => {
  const key = c.req.param('key');
  if (!isFeature(key)) return refuse(404, 'এমন কোনো অংশ নেই।');
  const locked = await sentSwitch(c, 'is_locked');
  c.var.world.featureLocks[key] = locked;
  return c.json({ is_locked: locked });
});

lockDesk.post('/locks/track/:id', async (c) => {
  const track = trackOf(c);
  // Assigned only once the value has arrived; a refusal throws first and leaves the old one.
  track.isLocked = await sentSwitch(c, 'is_locked');
  return c.json({ is_locked: track.isLocked });
});

lockDesk.post('/locks/track/:id/doc', async (c) => {
  const track = trackOf(c);
  track.isInDocuments = await sentSwitch(c, 'is_doc_visible');
  return c.json({ is_doc_visible: track.isInDocuments });
});

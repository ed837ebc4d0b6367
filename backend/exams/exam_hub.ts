/*
 * Shows the categories and their tracks, first as a bare list of names and then with counts for
 * browsing. Tracks are matched to a category by its slug, and the counts are worked out anew from
 * the world's exams on each request, for a whole category or for one track alike.
 */
import { recordById } from '../records';
import { family } from '../request';
import type { World } from '../world';
import { CATEGORIES, type Track } from './tracks';

/** What the service prepares for: categories of exams and their tracks. */
export const examHub = family();

const tracksOf = (world: World, { slug }: { slug: string }) =>
  world.tracks.filter(({ category }) => category === slug);

examHub.get('/categories', (c) =>
  c.json(
    CATEGORIES.map((category) => ({
      name: category.name,
      tracks: tracksOf(c.var.world, category).map(({ id, name }) => ({ id, name })),
    })),
  ),
);

examHub.get('/exam-hub', (c) => {
  const { world } = c.var;
  return c.json(
    CATEGORIES.map((category) => {
      const tracks = tracksOf(world, category);
      return {
        ...category,
        track_count: tracks.length,
        ...countsOf(world, tracks),
        tracks: tracks.map((track) => trackReply(world, track)),
      };
    }),
  );
});

examHub.get('/exam-hub/track/:id', (c) => {
  const { world } = c.var;
  const track = recordById(world.tracks, c.req.param('id'), 'এই সেকশনটি নেই।');
  return c.json(trackReply(world, track));
});

const trackReply = (world: World, track: Track) => ({
  id: track.id,
  name: track.name,
  is_locked: track.isLocked,
  ...countsOf(world, [track]),
});

/**
 * Drafts and hidden exams are left out. The set counts a shared question once: exams with
 * questions 1, 2, 3 and 3, 4 give 4, not 5. So the tracks' question counts may add up to more than
 * their category's.
 */
function countsOf(world: World, tracks: Track[]) {
  const exams = world.exams.filter(
    (exam) => !exam.isDraft && exam.isVisible && tracks.some(({ id }) => id === exam.trackId),
  );
  return {
    event_count: exams.length,
    question_count: new Set(exams.flatMap(({ questionIds }) => questionIds)).size,
  };
}

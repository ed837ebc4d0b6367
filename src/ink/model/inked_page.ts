import type { JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import { inkOf, type SignedInk } from './page_ink';

/**
 * A photographed page that lies open: its record as it came, and the ink that is on it now. Whoever shows
 * or counts that ink watches it.
 */
export type InkedPage = JsonMap & { readonly ink: Value<SignedInk> };

export const inkedPage = (record: JsonMap): InkedPage => ({
  ...record,
  ink: new Value(inkOf(record)),
});

/** Calls `watcher` after each change on any of the pages, until the returned function is called. */
export function watchInk(pages: readonly InkedPage[], watcher: () => void): () => void {
  const stops = pages.map(({ ink }) => ink.watch(watcher));
  return () => {
    for (const stop of stops) stop();
  };
}

import './views.css';
import { type ReactNode, useContext, useLayoutEffect, useState } from 'react';
import { footing } from '../layers/messenger';
import { SeenContext } from './page_context';

/**
 * Views in one place, of which one is seen at a time. Each is made when it is first opened, and then
 * stays as it was left. It hears whether it is the one that is seen.
 */
export function Views({ at, of }: { at: number; of: readonly ((seen: boolean) => ReactNode)[] }) {
  const isSeen = useContext(SeenContext);
  const [opened, setOpened] = useState<readonly number[]>([at]);
  if (!opened.includes(at)) setOpened([...opened, at]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each view may have a foot of its own
  useLayoutEffect(() => {
    footing.now += 1;
  }, [at]);
  return (
    <div className="k-views">
      {of.map(
        (view, place) =>
          opened.includes(place) && (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: a view is known by its place
              key={place}
              className="k-view"
              inert={place !== at}
              data-covered={place !== at || undefined}
            >
              <SeenContext value={isSeen && place === at}>{view(place === at)}</SeenContext>
            </div>
          ),
      )}
    </div>
  );
}

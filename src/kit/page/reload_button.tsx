import './reload_button.css';
import { RefreshCw } from 'lucide-react';
import { createContext, useContext, useEffect, useEffectEvent, useState } from 'react';
import { Value } from '../../util/value';
import { IconButton } from '../look/button';
import { useValue } from '../look/use_value';
import { SeenContext } from './page_context';

type Run = () => unknown;

/** How the pages under one bar are asked for anew: each that a finger can pull down. */
class Reloads {
  readonly all = new Value<readonly Run[]>([]);

  /** Until the answered function is called. */
  offer(run: Run): () => void {
    this.all.now = [...this.all.now, run];
    return () => {
      this.all.now = this.all.now.filter((other) => other !== run);
    };
  }
}

/** Of the nearest page with a bar. */
export const ReloadsContext = createContext<Reloads | null>(null);

/** Under the own bar, or under that of the page around, `onPull` is what the bar's button runs. */
export function useReloads(hasBar: boolean, onPull: Run | undefined): Reloads {
  const outer = useContext(ReloadsContext);
  const [own] = useState(() => new Reloads());
  const reloads = hasBar ? own : (outer ?? own);
  const isOffered = useContext(SeenContext) && onPull !== undefined;
  const pull = useEffectEvent(() => onPull?.());
  useEffect(() => {
    if (isOffered) return reloads.offer(() => pull());
  }, [reloads, isOffered]);
  return reloads;
}

const NONE = new Reloads();

/** For a mouse, what a finger does by pulling the page down. Elsewhere it takes no room, but for `always`. */
export function ReloadButton({ always }: { always?: boolean }) {
  const pulls = useValue((useContext(ReloadsContext) ?? NONE).all);
  if (pulls.length === 0) return null;
  return (
    <div className="k-reload" data-always={always || undefined}>
      <IconButton
        icon={<RefreshCw size={20} />}
        label={always ? 'রিফ্রেশ' : 'আবার আনুন'}
        onPress={() => Promise.all(pulls.map((pull) => pull()))}
      />
    </div>
  );
}

import './records.css';
import { type ReactNode, useSyncExternalStore } from 'react';
import { changes } from '../../util/changes';
import { type Asked, isOutOfDate } from './again';

function watch(changed: () => void): () => void {
  const ends = [changes.ended.watch(changed), changes.running.watch(changed)];
  return () => {
    for (const end of ends) end();
  };
}

/**
 * Records that are changed from here, as they were `asked` for. As long as something newer may be there
 * they can be read, and no press edits or decides anything by them.
 */
export function Records({ asked, children }: { asked: Asked; children: ReactNode }) {
  const isOld = useSyncExternalStore(watch, () => isOutOfDate(asked));
  return (
    <div className="k-records" data-old={isOld || undefined}>
      {children}
    </div>
  );
}

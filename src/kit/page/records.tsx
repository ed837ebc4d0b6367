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
 * they can be read, and no press edits or decides anything by them. Where nothing newer can be had, the
 * `reason` stands in their place; what somebody has typed among them is there again with the next reply.
 */
export function Records(props: { asked: Asked; reason?: ReactNode; children: ReactNode }) {
  const { asked, reason, children } = props;
  const isOld = useSyncExternalStore(watch, () => isOutOfDate(asked));
  return (
    <div className="k-records" data-gone={Boolean(reason) || undefined}>
      <div data-old={isOld || undefined}>{children}</div>
      {reason && (
        <div>
          <div>{reason}</div>
        </div>
      )}
    </div>
  );
}

import { Button } from '../../kit/look/button';
import { useAlone } from '../shared/use_alone';
import { statusLabel } from './report_labels';

interface Props {
  status: string;
  /** Whether a new report may also be marked as seen. */
  withSeen?: boolean;
  onStatus: (status: string) => Promise<void>;
}

/** Settles a report, or opens a settled one again. */
export function StatusButtons({ status, withSeen, onStatus }: Props) {
  const alone = useAlone();
  const set = (next: string) => alone(next, () => onStatus(next));
  return (
    <>
      {withSeen && status !== 'SEEN' && status !== 'RESOLVED' && (
        <Button kind="text" small fit {...set('SEEN')}>
          {statusLabel('SEEN')}
        </Button>
      )}
      {status === 'RESOLVED' ? (
        <Button kind="text" small fit {...set('NEW')}>
          আবার খুলুন
        </Button>
      ) : (
        <Button small fit {...set('RESOLVED')}>
          {statusLabel('RESOLVED')}
        </Button>
      )}
    </>
  );
}

import { Button } from '../../kit/look/button';
import { statusLabel } from './report_labels';

interface Props {
  status: string;
  /** Whether a new report may also be marked as seen. */
  withSeen?: boolean;
  onStatus: (status: string) => Promise<unknown>;
}

/** Settles a report, or opens a settled one again. */
export function StatusButtons({ status, withSeen, onStatus }: Props) {
  return (
    <>
      {withSeen && status !== 'SEEN' && status !== 'RESOLVED' && (
        <Button kind="text" small fit onPress={() => onStatus('SEEN')}>
          {statusLabel('SEEN')}
        </Button>
      )}
      {status === 'RESOLVED' ? (
        <Button kind="text" small fit onPress={() => onStatus('NEW')}>
          আবার খুলুন
        </Button>
      ) : (
        <Button small fit onPress={() => onStatus('RESOLVED')}>
          {statusLabel('RESOLVED')}
        </Button>
      )}
    </>
  );
}

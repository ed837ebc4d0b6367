import { useEffect, useState } from 'react';
import { bn } from '../../util/digits';
import { Button } from '../look/button';

/** How many seconds after one code the next can be asked for. */
const WAIT = 60;

/** Seconds left, by the clock: the phone sleeps while its owner reads the message with the code. */
export function resendWait(sentAt: number | null, now = Date.now()): number {
  if (sentAt === null) return 0;
  return Math.min(WAIT, Math.max(0, Math.ceil(WAIT - (now - sentAt) / 1000)));
}

/** Asks for a one-time code again. `sentAt` is when the last one was sent, if one was. */
export function ResendButton(props: {
  sentAt: number | null;
  disabled?: boolean;
  onPress: () => unknown;
}) {
  const [now, setNow] = useState(Date.now);
  const wait = resendWait(props.sentAt, now);
  const waiting = wait > 0;
  useEffect(() => {
    if (!waiting) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [waiting]);
  return (
    <Button kind="text" disabled={waiting || props.disabled} onPress={props.onPress}>
      {waiting ? `আবার পাঠান (${bn(wait)}s)` : 'কোড আসেনি? আবার পাঠান'}
    </Button>
  );
}

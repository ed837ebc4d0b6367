import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { errorMessage } from '../../util/failure';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { isOutdated } from './lazy_code';

type State<T> = { is: 'pending' } | { is: 'failed'; failure: unknown } | { is: 'loaded'; value: T };

export interface Load<T> {
  readonly state: State<T>;
  /** Asks again. With `keep` the old content stays on the screen until the reply is there. */
  reload(options?: { keep?: boolean }): Promise<void>;
  /** Changes what is shown without asking again. */
  change(how: (value: T) => T): void;
}

/**
 * What a screen loads when it opens. Only the reply to the newest request counts, and none reaches
 * a page that is gone. The promise of `reload` never fails: the failure is in the state.
 */
export function useLoad<T>(load: () => Promise<T>): Load<T> {
  const [state, setState] = useState<State<T>>({ is: 'pending' });
  const newest = useRef(0);

  const run = async (keep: boolean) => {
    const turn = ++newest.current;
    const settle = (next: State<T>) => {
      if (turn === newest.current) setState(next);
    };
    if (!keep) setState({ is: 'pending' });
    try {
      settle({ is: 'loaded', value: await load() });
    } catch (failure) {
      settle({ is: 'failed', failure });
    }
  };

  const start = useEffectEvent(() => void run(true));
  useEffect(() => {
    start();
    return () => {
      newest.current = Number.POSITIVE_INFINITY;
    };
  }, []);

  return {
    state,
    reload: ({ keep = false } = {}) => run(keep),
    change: (how) =>
      setState((now) => (now.is === 'loaded' ? { is: 'loaded', value: how(now.value) } : now)),
  };
}

/** A load as a person sees it: a spinner, the reason why it failed, or the content. */
export function Loaded<T>({
  of,
  retry = true,
  icon,
  children,
}: {
  of: Load<T>;
  /** Whether a failure offers "আবার চেষ্টা". */
  retry?: boolean;
  /** Above the reason of a failure. */
  icon?: ReactNode;
  children: (value: T) => ReactNode;
}) {
  const { state } = of;
  if (state.is === 'loaded') return children(state.value);
  return (
    <Column
      align="center"
      justify="center"
      gap={14}
      padding={24}
      minHeight={240}
      height="100%"
      grow
    >
      {state.is === 'pending' ? (
        <Spinner color="primary" />
      ) : (
        <>
          {icon && (
            <Text color="muted" inline>
              {icon}
            </Text>
          )}
          <Text align="center" color="muted">
            {errorMessage(state.failure)}
          </Text>
          {isOutdated(state.failure) ? (
            <Button kind="outlined" fit onPress={() => location.reload()}>
              আবার চালু করুন
            </Button>
          ) : (
            retry && (
              <Button kind="outlined" fit onPress={() => of.reload()}>
                আবার চেষ্টা
              </Button>
            )
          )}
        </>
      )}
    </Column>
  );
}

/** In place of an empty list. */
export function Empty({ icon, children }: { icon: ReactNode; children: ReactNode }) {
  return (
    <Column align="center" justify="center" gap={10} padding={32} minHeight={240}>
      <Text color="muted" inline>
        {icon}
      </Text>
      <Text align="center" color="muted">
        {children}
      </Text>
    </Column>
  );
}

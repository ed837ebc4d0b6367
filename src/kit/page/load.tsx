import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { errorMessage } from '../../util/failure';
import { showSnack } from '../layers/messenger';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { isOutdated } from './lazy_code';

type State<T> = { is: 'pending' } | { is: 'failed'; failure: unknown } | { is: 'loaded'; value: T };

export interface Load<T> {
  readonly state: State<T>;
  /** It is being asked for, also where older content still stands. */
  readonly busy: boolean;
  /** Asks again. What was loaded stays until the new reply is there, and where none comes. */
  reload(): Promise<void>;
  /** The same for who pulled the page down: where no reply comes, they read why. */
  pull(): Promise<void>;
  /** The same after a change, when what stands there is out of date: a failure takes its place. */
  renew(): Promise<void>;
  /** Changes what is shown without asking again. */
  change(how: (value: T) => T): void;
}

/**
 * What a screen loads when it opens, and anew whenever one of `about` changes: everything of the
 * screen that the request is made of. Only the reply to the newest request counts, and none reaches
 * a page that is gone. The promises of `reload` and `pull` never fail.
 */
export function useLoad<T>(load: () => Promise<T>, about: readonly unknown[]): Load<T> {
  const [state, setState] = useState<State<T>>({ is: 'pending' });
  const [busy, setBusy] = useState(true);
  const newestLoad = useRef(load);
  const newestTurn = useRef(0);
  useLayoutEffect(() => {
    newestLoad.current = load;
  });

  /** Gives the failure, when there was one and its reply was still waited for. */
  const [ask] = useState(() => async (keep = true): Promise<{ reason: unknown } | null> => {
    const turn = ++newestTurn.current;
    const isNewest = () => turn === newestTurn.current;
    setBusy(true);
    const end = await settled(newestLoad.current);
    if (!isNewest()) return null;
    setBusy(false);
    setState((now) => (keep && end.is === 'failed' && now.is === 'loaded' ? now : end));
    return end.is === 'failed' ? { reason: end.failure } : null;
  });

  // Before the next drawing: what was loaded about something else is never seen.
  useLayoutEffect(() => {
    setState((now) => (now.is === 'pending' ? now : { is: 'pending' }));
    void ask();
    return () => {
      newestTurn.current += 1;
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: whoever loads says what it is about
  }, about);

  return {
    state,
    busy,
    reload: async () => {
      setState((now) => (now.is === 'failed' ? { is: 'pending' } : now));
      await ask();
    },
    pull: async () => {
      const failed = await ask();
      // Without content it stands on the page already.
      if (failed && state.is === 'loaded') showSnack(errorMessage(failed.reason));
    },
    renew: async () => {
      await ask(false);
    },
    change: (how) =>
      setState((now) => (now.is === 'loaded' ? { is: 'loaded', value: how(now.value) } : now)),
  };
}

async function settled<T>(load: () => Promise<T>): Promise<State<T>> {
  try {
    return { is: 'loaded', value: await load() };
  } catch (failure) {
    return { is: 'failed', failure };
  }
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

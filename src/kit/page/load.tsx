import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { errorMessage } from '../../util/failure';
import { showSnack } from '../layers/messenger';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { Anew } from './anew';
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
  /**
   * The same after a change, when what stands there is out of date: a failure takes its place. Who
   * sees the old list after adding to it adds again.
   */
  renew(): Promise<void>;
  /** Changes what is shown without asking again. */
  change(how: (value: T) => T): void;
}

const PENDING = { is: 'pending' } as const;

/**
 * What a screen loads when it opens, and anew whenever one of `about` changes: everything of the
 * screen that the request is made of. Only the reply to the newest request counts, and nothing is
 * asked for a page that is gone. The promises of `reload`, `pull` and `renew` never fail.
 */
export function useLoad<T>(load: () => Promise<T>, about: readonly unknown[]): Load<T> {
  const [state, setState] = useState<State<T>>(PENDING);
  const [busy, setBusy] = useState(true);
  const [known, setKnown] = useState(about);
  const isOther = about.some((part, at) => !Object.is(part, known[at]));
  // In the same drawing: nothing is done with what was loaded about something else.
  if (isOther) {
    setKnown(about);
    setState(PENDING);
  }
  const asking = useRef({ load, turn: 0, isGone: false, isWaiting: false, isOutdated: false });
  useLayoutEffect(() => {
    asking.current.load = load;
  });

  /** Gives the failure, where older content may stand on. */
  const [ask] = useState(() => async (): Promise<{ reason: unknown } | null> => {
    const now = asking.current;
    if (now.isGone) return null;
    const turn = ++now.turn;
    now.isWaiting = true;
    setBusy(true);
    const end = await settled(now.load);
    if (turn !== now.turn) return null;
    now.isWaiting = false;
    setBusy(false);
    if (end.is === 'loaded') now.isOutdated = false;
    const keep = end.is === 'failed' && !now.isOutdated;
    setState((old) => (keep && old.is === 'loaded' ? old : end));
    return keep ? { reason: end.failure } : null;
  });

  useLayoutEffect(() => {
    const now = asking.current;
    Object.assign(now, { isGone: false, isOutdated: false });
    void ask();
    return () => {
      now.isGone = true;
      now.turn += 1;
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: whoever loads says what it is about
  }, about);

  return {
    state: isOther ? PENDING : state,
    busy,
    reload: async () => {
      setState((now) => (now.is === 'failed' ? PENDING : now));
      await ask();
    },
    pull: async () => {
      const failed = await ask();
      // Without content it stands on the page already.
      if (failed && state.is === 'loaded') showSnack(errorMessage(failed.reason));
    },
    renew: async () => {
      asking.current.isOutdated = true;
      await ask();
    },
    change: (how) => {
      setState((now) => (now.is === 'loaded' ? { is: 'loaded', value: how(now.value) } : now));
      // What is on its way may have been read before the change.
      if (asking.current.isWaiting) void ask();
    },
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
  fresh,
  icon,
  children,
}: {
  of: Load<T>;
  /** Whether a failure offers "আবার চেষ্টা". */
  retry?: boolean;
  /**
   * Nobody sees old content: while it is asked for anew a spinner takes its place, and then the page
   * stands where it was.
   */
  fresh?: boolean;
  /** Above the reason of a failure. */
  icon?: ReactNode;
  children: (value: T) => ReactNode;
}) {
  const { state } = of;
  if (state.is === 'loaded') {
    const content = children(state.value);
    return fresh ? <Anew busy={of.busy}>{content}</Anew> : content;
  }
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
export function Empty({
  icon,
  action,
  children,
}: {
  icon: ReactNode;
  /** A button that leads to where the list is filled. */
  action?: ReactNode;
  children: ReactNode;
}) {
  return (
    <Column align="center" justify="center" gap={10} padding={32} minHeight={240}>
      <Text color="muted" inline>
        {icon}
      </Text>
      <Text align="center" color="muted">
        {children}
      </Text>
      {action}
    </Column>
  );
}

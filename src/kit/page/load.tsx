import { type ReactNode, useContext, useLayoutEffect, useRef, useState } from 'react';
import { errorMessage } from '../../util/failure';
import { showSnack } from '../layers/messenger';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { type Again, askedNow } from './again';
import { Anew } from './anew';
import { useAgain } from './comeback';
import { isOutdated } from './lazy_code';
import { PageContext } from './page_context';

type State<T> = { is: 'pending' } | { is: 'failed'; failure: unknown } | { is: 'loaded'; value: T };

/** What `Loaded` shows. */
export interface Loading<T> {
  readonly state: State<T>;
  /** What was loaded; nothing until then, and where it failed. */
  readonly value: T | undefined;
  /** It is being asked for, also where older content still stands. */
  readonly busy: boolean;
  /** Asks again. What was loaded stays until the new reply is there, and where none comes. */
  reload(): Promise<void>;
  /** The same for who pulled the page down: where no reply comes, they read why. */
  pull(): Promise<void>;
}

export interface Load<T> extends Loading<T> {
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
 *
 * Who comes back to the screen finds it loaded anew, the old content standing until then, and so does
 * who sent something from it that failed or got no answer; `again` says where that must not be.
 * `load` hears what is known: of a reply that comes only in part, the rest stays as it was.
 */
export function useLoad<T>(
  load: (known: T | undefined) => Promise<T>,
  about: readonly unknown[],
  { again = 'return' }: { again?: Again } = {},
): Load<T> {
  const [state, setState] = useState<State<T>>(PENDING);
  const [busy, setBusy] = useState(true);
  const [known, setKnown] = useState(about);
  const isOther = about.some((part, at) => !Object.is(part, known[at]));
  // In the same drawing: nothing is done with what was loaded about something else.
  if (isOther) {
    setKnown(about);
    setState(PENDING);
  }
  const shown = isOther ? PENDING : state;
  const value = shown.is === 'loaded' ? shown.value : undefined;
  const asking = useRef({
    load,
    value,
    turn: 0,
    isGone: false,
    isWaiting: false,
    isOutdated: false,
    /** When it was last asked for, and when that was which is shown. */
    asked: askedNow(),
    read: askedNow(),
  });
  useLayoutEffect(() => {
    Object.assign(asking.current, { load, value });
  });

  /** Gives the failure, where older content may stand on. */
  const [ask] = useState(() => async (): Promise<{ reason: unknown } | null> => {
    const now = asking.current;
    if (now.isGone) return null;
    const turn = ++now.turn;
    const asked = askedNow();
    now.asked = asked;
    now.isWaiting = true;
    setBusy(true);
    const end = await settled(() => now.load(now.value));
    if (turn !== now.turn) return null;
    now.isWaiting = false;
    setBusy(false);
    if (end.is === 'loaded') Object.assign(now, { isOutdated: false, read: asked });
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

  const reload = async () => {
    setState((now) => (now.is === 'failed' ? PENDING : now));
    await ask();
  };
  useAgain(
    again,
    () => {
      const { isWaiting, asked, read } = asking.current;
      if (isWaiting) return asked;
      return state.is === 'failed' ? null : read;
    },
    reload,
  );

  return {
    state: shown,
    value,
    busy,
    reload,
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
  of: Loading<T>;
  /** Whether a failure offers "আবার চেষ্টা" where a page fills the window, and is opened anew each time. */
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
  const page = useContext(PageContext);
  // Beside a sidebar nobody leaves a page to open it anew: it waits there as it was left.
  const mayRetry = retry || page?.navigator.host != null;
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
            mayRetry && (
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

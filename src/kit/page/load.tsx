import { type ReactNode, useContext, useLayoutEffect, useRef, useState } from 'react';
import { announceChange } from '../../util/changes';
import { errorMessage } from '../../util/failure';
import { isSameThing } from '../../util/same';
import { Value } from '../../util/value';
import { waitingFor } from '../../util/waiting';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { type Again, askedNow, onItsWay } from './again';
import { Anew } from './anew';
import { useAgain } from './comeback';
import { HeardContext } from './held';
import { isOutdated } from './lazy_code';
import { OldContent } from './old_content';
import { PageContext } from './page_context';

type State<T> = { is: 'pending' } | { is: 'failed'; failure: unknown } | { is: 'loaded'; value: T };

/** What `Loaded` shows. */
export interface Loading<T> {
  readonly state: State<T>;
  /** What was loaded; nothing until then, and where it failed. */
  readonly value: T | undefined;
  /** It is being asked for, also where older content still stands. */
  readonly busy: boolean;
  /** Why nothing newer stands there than the `value`; null where nothing newer is missing. */
  readonly failure: unknown;
  /** How many changes had ended when that was asked for which was heard of last, be it a failure. */
  readonly heard: Value<number>;
  /** Asks again. What was loaded stays until the new reply is there, and where none comes. */
  reload(): Promise<void>;
  /** Asks again for somebody who has pulled the page down. */
  pull(): Promise<void>;
  /**
   * What a filter's field runs: another choice is taken over, which loads others, and the same one
   * pressed again asks again.
   */
  choosing<F>(now: F, choose: (next: F) => void): (next: F) => void;
}

export interface Load<T> extends Loading<T> {
  /**
   * For who has decided something about it: asks again and answers what came, which is shown by then. Fails
   * where nothing comes. The row of the press takes no other one from here on.
   */
  newest(): Promise<T>;
  /** Changes what is shown without asking again. */
  change(how: (value: T) => T): void;
}

const PENDING = { is: 'pending' } as const;

/**
 * What a screen loads when it opens, and anew whenever one of `about` changes: everything of the
 * screen that the request is made of. A late reply never takes the place of a newer one, and nothing is
 * asked for a page that is gone. The promises of `reload` and `pull` never fail.
 *
 * It loads anew by itself, the old content standing until then, and on with the reason above it where
 * nothing comes: after every change that is sent from this device, at once where it is in sight, and when
 * somebody comes back to it. So a page does nothing after a change. `again` says where that must not be.
 * `load` hears what is known: of a reply that comes only in part, the rest stays as it was.
 */
export function useLoad<T>(
  load: (known: T | undefined) => Promise<T>,
  about: readonly unknown[],
  { again = 'return' }: { again?: Again } = {},
): Load<T> {
  const [state, setState] = useState<State<T>>(PENDING);
  const [failure, setFailure] = useState<unknown>(null);
  const [busy, setBusy] = useState(true);
  // Of what is never loaded anew nothing newer will be heard.
  const [heard] = useState(() => new Value(again === 'never' ? Infinity : -1));
  const [known, setKnown] = useState(about);
  const isOther = about.some((part, at) => !Object.is(part, known[at]));
  // In the same drawing: nothing is done with what was loaded about something else.
  if (isOther) {
    setKnown(about);
    setState(PENDING);
    setFailure(null);
  }
  const shown = isOther ? PENDING : state;
  const value = shown.is === 'loaded' ? shown.value : undefined;
  const asking = useRef({
    load,
    value,
    /** Aborted when the page is gone, or about something else. */
    wanted: new AbortController(),
    /** The number of the newest request, of the newest that has ended, and of the one whose reply is shown. */
    turn: 0,
    ended: 0,
    shown: 0,
    /** When it was asked for last, and when the content that is shown was asked for. */
    asked: askedNow(),
    read: askedNow(),
  });
  useLayoutEffect(() => {
    Object.assign(asking.current, { load, value });
  });

  const [ask] = useState(() => async (): Promise<State<T>> => {
    const now = asking.current;
    const { signal } = now.wanted;
    if (signal.aborted) return PENDING;
    const turn = ++now.turn;
    const asked = askedNow();
    now.asked = asked;
    setBusy(true);
    const end = await settled(() => waitingFor(signal, () => now.load(now.value)));
    if (signal.aborted) return end;
    const isNewest = turn === now.turn;
    now.ended = Math.max(now.ended, turn);
    if (isNewest) setBusy(false);
    if (end.is === 'loaded' && turn > now.shown) {
      now.shown = turn;
      now.read = asked;
      // Where one that was asked for later has failed already, something newer is still missing.
      if (turn === now.ended) setFailure(null);
      // What has come anew and is the same needs no drawing.
      setState((old) => (old.is === 'loaded' && isSameThing(old.value, end.value) ? old : end));
    } else if (end.is === 'failed' && isNewest) {
      setFailure(end.failure);
      setState((old) => (old.is === 'loaded' ? old : end));
    }
    heard.now = Math.max(heard.now, asked.ended);
    return end;
  });

  useLayoutEffect(() => {
    const now = asking.current;
    now.wanted = new AbortController();
    now.shown = now.turn;
    now.ended = now.turn;
    void ask();
    return () => now.wanted.abort();
    // biome-ignore lint/correctness/useExhaustiveDependencies: whoever loads says what it is about
  }, about);

  const reload = async () => {
    setState((now) => (now.is === 'failed' ? PENDING : now));
    await ask();
  };
  const pull = async () => void (await ask());
  useAgain(
    again,
    () => {
      const { turn, ended, shown, asked, read } = asking.current;
      if (turn > ended) return onItsWay(asked);
      return turn === shown ? read : null;
    },
    // What failed stands there until something better does.
    ask,
  );

  return {
    state: shown,
    value,
    busy,
    failure: shown.is === 'loaded' ? failure : null,
    heard,
    reload,
    pull,
    newest: async () => {
      announceChange();
      const { signal } = asking.current.wanted;
      const end = await ask();
      if (end.is === 'loaded') return end.value;
      // The page has gone, or shows something else by now: what was pressed there still counts.
      if (end.is === 'pending' || signal.aborted) return load(value);
      throw end.failure;
    },
    choosing: (now, choose) => (next) => {
      if (isSameThing(now, next)) void pull();
      else choose(next);
    },
    change: (how) => {
      setState((now) => (now.is === 'loaded' ? { is: 'loaded', value: how(now.value) } : now));
      // What is on its way may have been read before the change.
      const now = asking.current;
      if (now.turn > now.ended) {
        now.shown = now.turn;
        void ask();
      }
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
  const reason = state.is !== 'loaded' && (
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
  if (state.is !== 'loaded') return reason;
  const content = (
    <HeardContext value={of.heard}>
      <OldContent of={of} />
      {children(state.value)}
    </HeardContext>
  );
  return fresh ? <Anew busy={of.busy}>{content}</Anew> : content;
}

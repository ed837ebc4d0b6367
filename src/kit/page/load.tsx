import { type ReactNode, useContext, useLayoutEffect, useRef, useState } from 'react';
import { changes } from '../../util/changes';
import { errorMessage } from '../../util/failure';
import { isSameThing } from '../../util/same';
import { showSnack } from '../layers/messenger';
import { Button, Spinner } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import { type Again, type Asked, askedNow } from './again';
import { Anew } from './anew';
import { useAgain } from './comeback';
import { isOutdated } from './lazy_code';
import { PageContext } from './page_context';
import { Records } from './records';

/** With what was loaded `last` about the same thing, where that is not shown any more. */
type State<T> =
  | { is: 'pending'; last?: T }
  | { is: 'failed'; failure: unknown; last?: T }
  | { is: 'loaded'; value: T };

export const lastOf = <T,>(state: State<T>): T | undefined =>
  state.is === 'loaded' ? state.value : state.last;

/** What `Loaded` shows. */
export interface Loading<T> {
  readonly state: State<T>;
  /** What was loaded; nothing until then, and where it failed. */
  readonly value: T | undefined;
  /** It is being asked for, also where older content still stands. */
  readonly busy: boolean;
  /** When that was asked for which is shown, where it is records that are changed from here. */
  readonly records?: Asked | undefined;
  /** Asks again. What was loaded stays until the new reply is there, and where none comes. */
  reload(): Promise<void>;
  /** The same for who pulled the page down: where no reply comes, they read why. */
  pull(): Promise<void>;
  /**
   * What a filter's field runs: another choice is taken over, which loads others, and the same one
   * pressed again asks again.
   */
  choosing<F>(now: F, choose: (next: F) => void): (next: F) => void;
}

export interface Load<T> extends Loading<T> {
  /** When that was asked for which is shown: for a part of the page that has to wait, see `Records`. */
  readonly read: Asked;
  /** Changes what is shown without asking again. */
  change(how: (value: T) => T): void;
  /** Why nothing newer stands there, where old records are kept; null where it is new. */
  failure: unknown;
}

const PENDING = { is: 'pending' } as const;

interface Options {
  again?: Again;
  /** It holds records that are changed from here: see `useRecords`. */
  isRecords?: boolean;
  /** Where no new ones come, the old ones stay, and the page shows the `failure` above them. */
  keeps?: boolean;
}

/**
 * What a screen loads when it opens, and anew whenever one of `about` changes: everything of the
 * screen that the request is made of. Only the reply to the newest request counts, and nothing is
 * asked for a page that is gone. The promises of `reload` and `pull` never fail.
 *
 * It loads anew by itself, the old content standing until then: after every change that is sent from
 * this device, at once where it is in sight, and when somebody comes back to it. So a page does nothing
 * after a change. `again` says where that must not be. `load` hears what is known: of a reply that comes
 * only in part, the rest stays as it was.
 */
export function useLoad<T>(
  load: (known: T | undefined) => Promise<T>,
  about: readonly unknown[],
  { again = 'return', isRecords = false, keeps = false }: Options = {},
): Load<T> {
  const [state, setState] = useState<State<T>>(PENDING);
  const [failure, setFailure] = useState<unknown>(null);
  const [busy, setBusy] = useState(true);
  const [read, setRead] = useState(askedNow);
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
    turn: 0,
    isGone: false,
    isWaiting: false,
    /** When it was asked for last, and when the content that is shown was asked for. */
    asked: read,
    read,
  });
  useLayoutEffect(() => {
    Object.assign(asking.current, { load, value });
  });

  /** Asks, and answers the failure where older content stands on in spite of it. */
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
    if (end.is === 'loaded') {
      now.read = asked;
      setRead(asked);
      setFailure(null);
    }
    const isOld = now.read.ended !== changes.ended.now;
    if (end.is === 'failed' && keeps && isOld) setFailure(end.failure);
    // Nobody changes records again that were changed since they were loaded.
    const keep = end.is === 'failed' && (keeps || !(isRecords && isOld));
    setState((old) => {
      if (keep && old.is === 'loaded') return old;
      const last = lastOf(old);
      if (end.is !== 'loaded') return { ...end, last };
      // What has come anew and is the same needs no drawing.
      if (last === undefined || !isSameThing(last, end.value)) return end;
      return old.is === 'loaded' ? old : { is: 'loaded', value: last };
    });
    return keep ? { reason: end.failure } : null;
  });

  useLayoutEffect(() => {
    const now = asking.current;
    now.isGone = false;
    void ask();
    return () => {
      now.isGone = true;
      now.turn += 1;
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: whoever loads says what it is about
  }, about);

  const reload = async () => {
    setState((now) => (now.is === 'failed' ? { is: 'pending', last: now.last } : now));
    await ask();
  };
  const pull = async () => {
    const failed = await ask();
    // Without content it stands on the page already.
    if (!failed || state.is !== 'loaded') return;
    if (keeps) setFailure(failed.reason);
    else showSnack(errorMessage(failed.reason));
  };
  useAgain(
    again,
    () => {
      const { isWaiting, asked, read } = asking.current;
      if (isWaiting) return asked;
      return state.is === 'failed' ? null : read;
    },
    // What failed stands there until something better does.
    ask,
  );

  return {
    state: shown,
    value,
    busy,
    read,
    records: isRecords ? read : undefined,
    failure,
    reload,
    pull,
    choosing: (now, choose) => (next) => {
      if (isSameThing(now, next)) void pull();
      else choose(next);
    },
    change: (how) => {
      setState((now) => (now.is === 'loaded' ? { is: 'loaded', value: how(now.value) } : now));
      // What is on its way may have been read before the change.
      if (asking.current.isWaiting) void ask();
    },
  };
}

/**
 * The same for records that are changed from the page, as on every desk of the console. Once something
 * was changed, no press edits or decides anything by the old ones until the new ones are there, and where
 * these don't come, the reason stands in their place, unless the page `keeps` them.
 */
export function useRecords<T>(
  load: (known: T | undefined) => Promise<T>,
  about: readonly unknown[],
  options?: Omit<Options, 'isRecords'>,
): Load<T> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever loads says what it is about
  return useLoad(load, about, { ...options, isRecords: true });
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
  const last = lastOf(state);
  if (reason && (!of.records || last === undefined)) return reason;
  const content = children(last as T);
  const shown = of.records ? (
    <Records asked={of.records} reason={reason}>
      {content}
    </Records>
  ) : (
    content
  );
  return fresh ? <Anew busy={of.busy}>{shown}</Anew> : shown;
}

import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { isSameThing } from '../../util/same';
import { useValue } from '../look/use_value';
import type { Again } from './again';
import { useAgain } from './comeback';
import type { Loading } from './load';
import { PagedList, type PageOfRows, type Rows } from './paged';

/** A list that grows, for `Loaded` and, at the list's end, `PagedFoot`. */
export interface PagedLoad<Row, Reply> extends Loading<Rows<Row, Reply>> {
  /** The next page; `all` goes on to the last one, unless the filters change. */
  more(): Promise<unknown>;
  all(): Promise<void>;
  isAll: boolean;
  /** Why the page that was wanted last did not come; above the failure of a first one older rows may stand. */
  failed: { page: 'first' | 'more'; failure: unknown } | undefined;
}

/**
 * A list that is loaded page by page. Each change of `filters` asks for its first page, the old rows
 * standing until then; later pages go on with what that was loaded with. `reload` asks for it anew.
 */
export function usePaged<Row, Filters extends object, Reply extends PageOfRows<Row>>(
  ask: (page: number, filters: Filters) => Promise<Reply>,
  filters: Filters,
  {
    again = 'return',
    ...of
  }: {
    /** What a row is known by. */
    idOf: (row: Row) => unknown;
    again?: Again;
  },
): PagedLoad<Row, Reply> {
  const asking = { ask, ...of };
  const [list] = useState(() => new PagedList<Row, Filters, Reply>(asking));
  // Whoever reloads after a long request means the filters that stand there by then.
  const latest = useRef(filters);
  useLayoutEffect(() => {
    list.askBy(asking);
    latest.current = filters;
  });
  const { shown, busy, failed, isAll = false } = useValue(list.state);

  const open = async () => void (await list.open(latest.current));
  const asked = JSON.stringify(filters);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the filters themselves are new each time
  useEffect(() => {
    void open();
  }, [asked]);
  useEffect(() => () => list.end(), [list]);
  useAgain(
    again,
    () => list.asked,
    () => list.renew(latest.current),
  );

  return {
    state: shown
      ? { is: 'loaded', value: shown }
      : failed
        ? { is: 'failed', failure: failed.failure }
        : { is: 'pending' },
    value: shown,
    busy: busy !== undefined || !(shown || failed),
    failure: shown && failed?.page === 'first' ? failed.failure : null,
    heard: list.heard,
    // Whoever tries again is far down in the list, and stays there.
    reload: async () => {
      if (failed?.page === 'first') await list.renew(latest.current);
      else await open();
    },
    pull: open,
    choosing: (now, choose) => (next) => {
      if (isSameThing(now, next)) void open();
      else choose(next);
    },
    more: () => list.more(),
    all: () => list.all(),
    isAll,
    failed,
  };
}

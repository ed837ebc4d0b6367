import type { ConsoleGroup } from './pages';

/** Where somebody is in the console, and the way that led there. Pages are told by their numbers. */
export interface Way {
  readonly at: number;
  /** The pages that were left, the last one at the end, each of them once. */
  readonly left: readonly number[];
  /** The page that was open last in each group, by the group's number. */
  readonly lastIn: Readonly<Record<number, number>>;
}

const MOST = 20;

/** At the page that was open when the client was closed, if there is one of that number. */
export function enter(groups: readonly ConsoleGroup[], saved: number | null): Way {
  const known = saved !== null && groupOf(groups, saved);
  return arrive({ left: [], lastIn: {} }, groups, known ? saved : homeOf(groups));
}

export function go(way: Way, groups: readonly ConsoleGroup[], to: number): Way {
  if (to === way.at || !groupOf(groups, to)) return way;
  const left = [...way.left.filter((page) => page !== way.at), way.at].slice(-MOST);
  return arrive({ ...way, left }, groups, to);
}

/**
 * One step back, and from the first step to the console's first page. Null where that is open already. The
 * page that is left is not remembered.
 */
export function back(way: Way, groups: readonly ConsoleGroup[]): Way | null {
  const to = way.left.at(-1) ?? homeOf(groups);
  return to === way.at ? null : arrive({ ...way, left: way.left.slice(0, -1) }, groups, to);
}

/** The page that a group opens: the one last open there, or else its first. */
export const pageIn = (way: Way, group: ConsoleGroup): number =>
  way.lastIn[group.number] ?? group.pages[0]!.number;

export const groupOf = (groups: readonly ConsoleGroup[], page: number): ConsoleGroup | undefined =>
  groups.find(({ pages }) => pages.some(({ number }) => number === page));

const homeOf = (groups: readonly ConsoleGroup[]) => groups[0]!.pages[0]!.number;

function arrive(way: Omit<Way, 'at'>, groups: readonly ConsoleGroup[], at: number): Way {
  return { ...way, at, lastIn: { ...way.lastIn, [groupOf(groups, at)!.number]: at } };
}

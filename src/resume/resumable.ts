import { type ComponentType, createElement, isValidElement, type ReactNode } from 'react';
import { type LazyPage, lazyPage } from '../kit/page/lazy_page';
import { asFlag, asInt, type JsonMap } from '../util/parse';
import { Value } from '../util/value';

/**
 * How a screen is opened again after a restart of the client: what the device keeps of it, and its
 * props from that. A screen without props needs neither.
 */
interface Resumable<P> {
  /** What is kept, as JSON; null where this one is not to be opened again. */
  resumeAs(props: P): JsonMap | null;
  /** Null, or a failure, where it can't be opened. */
  resumeFrom(saved: SavedArgs): P | null;
  /** Whether somebody is sitting the exam that it shows: then no link takes its place. */
  isSat?(props: P): boolean;
}

type ResumableScreen<P> = ComponentType<P> &
  (object extends P ? Partial<Resumable<NoInfer<P>>> : Resumable<NoInfer<P>>);

/** An open page as the device keeps it: the name of its kind, and what its screen says of itself. */
export interface Spot {
  k: string;
  a: JsonMap;
}

interface Kind {
  name: string;
  page: LazyPage<object>;
  /** Once its code has arrived. */
  screen?: ComponentType & Partial<Resumable<object>>;
}

const kinds: Kind[] = [];

/** How many screens have arrived: an open page can say now what is to be kept of it. */
export const arrived = new Value(0);

/** A `lazyPage` that is opened again after a restart. The device keeps it under the name given. */
export function resumablePage<P extends object>(
  name: string,
  load: () => Promise<ResumableScreen<P>>,
): LazyPage<P> {
  const page = lazyPage<P>(async () => {
    const screen = await load();
    kind.screen = screen as Kind['screen'];
    arrived.now += 1;
    return screen;
  });
  const kind: Kind = { name, page: page as LazyPage<object> };
  kinds.push(kind);
  return page;
}

const families: { prefix: string; load: () => Promise<unknown> }[] = [];

/**
 * Pages whose names begin with `prefix` are known only once `load` has brought the part that they belong to.
 */
export function resumableFamily(prefix: string, load: () => Promise<unknown>): void {
  families.push({ prefix, load });
}

const kindOf = (view: ReactNode): Kind | undefined =>
  isValidElement(view) ? kinds.find(({ page }) => page === view.type) : undefined;

/** What a page is called; null for one that is not opened again. */
export const pageName = (view: ReactNode): string | null => kindOf(view)?.name ?? null;

/** What is kept of a page: only what it shows itself counts, not what stands in it. */
export function spotOf(view: ReactNode): Spot | null {
  const kind = kindOf(view);
  if (!kind?.screen || !isValidElement<object>(view)) return null;
  const { resumeAs = () => ({}) } = kind.screen;
  const args = resumeAs(view.props);
  return args && { k: kind.name, a: args };
}

/** The page as it was left; null for a kind that this version doesn't know. */
export async function resumePageFor(name: string, args: JsonMap): Promise<ReactNode> {
  await families.find(({ prefix }) => name.startsWith(prefix))?.load();
  const kind = kinds.find((kind) => kind.name === name);
  if (!kind) return null;
  await kind.page.preload();
  const { resumeFrom = () => ({}) } = kind.screen ?? {};
  const props = resumeFrom(new SavedArgs(args));
  return props && createElement(kind.page, props);
}

/** Whether the page shows an exam that somebody is sitting. */
export const isSat = (view: ReactNode): boolean =>
  isValidElement<object>(view) && kindOf(view)?.screen?.isSat?.(view.props) === true;

/** What was kept of a page. A value that is asked for without another in its place must be there. */
export class SavedArgs {
  readonly #args: JsonMap;

  constructor(args: JsonMap) {
    this.#args = args;
  }

  int<T = never>(key: string, ...otherwise: [] | [T]): number | T {
    return asInt(this.#args[key]) ?? instead(key, otherwise);
  }

  text<T = never>(key: string, ...otherwise: [] | [T]): string | T {
    const value = this.#args[key];
    return typeof value === 'string' ? value : instead(key, otherwise);
  }

  flag(key: string): boolean {
    return asFlag(this.#args[key]);
  }

  value(key: string): unknown {
    return this.#args[key];
  }
}

function instead<T>(key: string, otherwise: [] | [T]): T {
  if (otherwise.length === 0) throw new TypeError(`nothing was kept as "${key}"`);
  return otherwise[0];
}

import type { ReactNode } from 'react';
import { errorMessage } from '../../util/failure';
import { Value } from '../../util/value';
import { footing, showSnack } from '../layers/messenger';
import { type LayerKind, type NavigatorObserver, Route, tellAll } from './route';

/**
 * Pages and what stands over them, as a model without views.
 *
 * A navigator holds a stack of pages. Dialogs, sheets and menus are layers: each belongs to the
 * page that asked for it, hides and returns with it, and goes with it. Every page and layer is
 * closed by its own handle, wherever it stands, never as "the top one".
 */

/** A page in a navigator: what `usePage()` gives to the screen on it. */
export class PageRoute extends Route {
  readonly content: ReactNode;
  readonly navigator: Navigator;
  /** A navigator seen inside this page (the wide shell has one). It is asked first when going back. */
  inner: Navigator | null = null;
  readonly guards: (() => boolean)[] = [];
  /** Takes away why the last attempt failed. */
  #forgetFailure = () => {};

  constructor(content: ReactNode, navigator: Navigator) {
    super('page');
    this.content = content;
    this.navigator = navigator;
  }

  /** Opens a page on the nearest navigator. Resolves with its result, or nothing when just closed. */
  push<R = unknown>(view: ReactNode): Promise<R | undefined> {
    return this.navigator.push<R>(view);
  }

  /** Closes this page, covered or not. The only page of a navigator stays. */
  close(result?: unknown): void {
    const { navigator } = this;
    if (!this.shown || !navigator.canPop) return;
    const rest = navigator.pages.now.filter((page) => page !== this);
    navigator.leave([this], rest, navigator.top === this ? 'popped' : 'removed', result);
  }

  /** Puts another page in this one's place; whoever waits for this one goes on with `result`. */
  replace<R = unknown>(view: ReactNode, result?: unknown): Promise<R | undefined> {
    const { navigator } = this;
    if (!this.shown) return Promise.resolve(undefined);
    const next = new PageRoute(view, navigator);
    const rest = navigator.pages.now.map((page) => (page === this ? next : page));
    navigator.leave([this], rest, next, result);
    return next.closed as Promise<R | undefined>;
  }

  /** A dialog over this page; its promise gives the answer, or nothing when it was dismissed. */
  dialog<R>(content: LayerContent<R>, options?: LayerOptions): Opened<R> {
    return openLayer('dialog', content, options, this);
  }

  sheet<R>(content: LayerContent<R>, options?: LayerOptions): Opened<R> {
    return openLayer('sheet', content, options, this);
  }

  menu<R>(anchor: Element, content: LayerContent<R>, options?: LayerOptions): Opened<R> {
    return openLayer('menu', content, { ...options, anchor }, this);
  }

  /**
   * Does what may fail. The person reads why, until the next attempt on the page, unless the page has
   * gone meanwhile. Answers whether it went well.
   */
  async attempt(work: () => unknown): Promise<boolean> {
    this.#forgetFailure();
    try {
      await work();
      return true;
    } catch (failure) {
      if (this.shown) this.#forgetFailure = showSnack(errorMessage(failure));
      return false;
    }
  }

  /** @internal Shows this navigator's pages inside, until the answered function is called. */
  hold(inner: Navigator): () => void {
    this.inner = inner;
    return () => {
      this.inner = null;
    };
  }

  override end(answer: unknown): void {
    super.end(answer);
    for (const page of this.inner?.pages.now ?? []) page.end(undefined);
  }
}

export class Navigator {
  readonly pages = new Value<readonly PageRoute[]>([]);
  /** The page that this navigator stands in; none for the root. */
  readonly host: PageRoute | null;

  constructor(host: PageRoute | null = null, first?: ReactNode) {
    this.host = host;
    if (first !== undefined) this.pages.now = [new PageRoute(first, this)];
  }

  get top(): PageRoute | null {
    return this.pages.now.at(-1) ?? null;
  }

  get canPop(): boolean {
    return this.pages.now.length > 1;
  }

  push<R = unknown>(view: ReactNode): Promise<R | undefined> {
    // An inner navigator that has ended shows nothing any more.
    if (this.host && !this.top) return Promise.resolve(undefined);
    const covered = topLayer() ?? this.top;
    const page = new PageRoute(view, this);
    this.pages.now = [...this.pages.now, page];
    restage();
    if (covered !== topLayer()) rememberFocus(covered);
    dropCaret();
    this.tell((observer) => observer.pushed?.(page, below(page)));
    return page.closed as Promise<R | undefined>;
  }

  /** Replaces the whole stack by one page. Every page that goes is reported, the top one first. */
  replaceAll<R = unknown>(view: ReactNode): Promise<R | undefined> {
    const page = new PageRoute(view, this);
    this.leave(this.pages.now.toReversed(), [page], 'removed', undefined);
    this.tell((observer) => observer.pushed?.(page, null));
    return page.closed as Promise<R | undefined>;
  }

  /** Brings covered pages to the top, as they were left. */
  raise(covered: readonly PageRoute[]): void {
    const rest = this.pages.now.filter((page) => !covered.includes(page));
    this.pages.now = [...rest, ...covered];
    restage();
  }

  /** One step back: the page's own navigator, its guards, then the page itself. */
  back(): boolean {
    const page = this.top;
    if (!page) return false;
    if (page.inner?.back() || page.guards.toReversed().some((guard) => guard())) return true;
    if (!this.canPop) return false;
    page.close();
    return true;
  }

  /** @internal What showed an inner navigator has gone, and its pages with it. */
  end(): void {
    this.leave(this.pages.now.toReversed(), [], 'removed', undefined);
  }

  /** @internal Pages go, with the layers that stand on them; `rest` stays. */
  leave(
    gone: readonly PageRoute[],
    rest: readonly PageRoute[],
    how: 'popped' | 'removed' | PageRoute,
    result: unknown,
  ): void {
    const layersGone = gone.flatMap(layersOn);
    for (const page of gone) {
      for (const layer of layersOn(page)) tellAll((o) => o.removed?.(layer, below(layer)));
      if (how instanceof PageRoute) this.tell((o) => o.replaced?.(how, page));
      else this.tell((o) => o[how]?.(page, below(page)));
    }
    this.pages.now = rest;
    closeLayers(layersGone, undefined);
    for (const page of gone) page.end(result);
  }

  /** Only the root navigator's pages are observed. */
  private tell(what: (observer: NavigatorObserver) => void): void {
    if (!this.host) tellAll(what);
  }
}

export const rootNavigator = new Navigator();

type LayerContent<T> = (close: (answer?: T) => void) => ReactNode;

interface LayerOptions {
  /**
   * What closes the layer without an answer: a tap outside and the way back (`true`), only the way
   * back (`'back'`), or nothing (`false`, which swallows both).
   */
  dismissible?: boolean | 'back';
  /** Where a menu opens. */
  anchor?: Element;
  /** The most that a sheet takes of the screen's height: 0.9 unless said otherwise. */
  maxHeight?: number;
  /** A sheet that a finger makes higher and lower, between these shares of the screen's height. */
  heights?: { least: number; first: number; most: number };
  /** False for a sheet without the mark that shows that it can be dragged. */
  handle?: boolean;
  /** What a screen reader calls the layer, where it has no title of its own. */
  label?: string;
}

/** The promise of a layer's answer, with the handle that closes this very layer. */
export type Opened<T> = Promise<T | undefined> & { close(answer?: T): void };

/** What the content of a layer says, now, of being dismissed. */
export interface Dismissal {
  /** False keeps it open, as while something is being saved. */
  allowed?: boolean;
  /** What whoever waits for it then gets, as when something was saved already. */
  answer?: unknown;
  /** Asks the person first whether it may go. */
  ask?: () => Promise<boolean>;
}

export class Layer extends Route {
  declare readonly kind: LayerKind;
  readonly dismissals: (() => Dismissal)[] = [];
  readonly content: LayerContent<unknown>;
  readonly options: LayerOptions;
  /** The page that it belongs to; none for a layer that stands above every page. */
  readonly owner: PageRoute | null;

  constructor(
    kind: LayerKind,
    content: LayerContent<unknown>,
    options: LayerOptions,
    owner: PageRoute | null,
  ) {
    super(kind);
    this.content = content;
    this.options = options;
    this.owner = owner;
  }

  /** Somebody tapped beside it or dragged it away, or went back. */
  dismiss(by: 'touch' | 'back'): void {
    const { dismissible = true } = this.options;
    if (dismissible === false || (dismissible === 'back' && by === 'touch')) return;
    const said = this.dismissals.map((say) => say());
    if (said.some(({ allowed }) => allowed === false)) return;
    const close = () => this.close(said.find(({ answer }) => answer !== undefined)?.answer);
    const ask = said.find(({ ask }) => ask)?.ask;
    if (ask) void ask().then((yes) => yes && close());
    else close();
  }

  readonly close = (answer?: unknown): void => {
    if (!this.shown) return;
    const under = below(this);
    closeLayers([this], answer);
    tellAll((observer) => observer.popped?.(this, under));
  };
}

/** One layer as it is to be drawn. */
export interface StagedLayer {
  readonly layer: Layer;
  /** Its page is covered, so it waits unseen with it. */
  readonly hidden: boolean;
  /** It takes the input now. */
  readonly top: boolean;
  /** Gone but for its shade, which still catches taps: a double tap reaches nothing below. */
  readonly leaving: boolean;
}

/** How long a closed layer still stands in the way of a double tap, in milliseconds. */
const FADE = 200;

let layers: readonly Layer[] = [];
let leaving: readonly Layer[] = [];

/** All open layers in drawing order; a new list on every change. */
export const stagedLayers = new Value<readonly StagedLayer[]>([]);

/** A layer takes the input, so no page does. */
export const layered = new Value(false);

/** Shows a layer that stands above every page and outlives them all. */
export function openAboveAll<T>(
  kind: LayerKind,
  content: LayerContent<T>,
  options?: LayerOptions,
): Opened<T> {
  return openLayer(kind, content, options, null);
}

function openLayer<T>(
  kind: LayerKind,
  content: LayerContent<T>,
  options: LayerOptions = {},
  owner: PageRoute | null,
): Opened<T> {
  if (owner && !isAlive(owner)) {
    return Object.assign(Promise.resolve(undefined), { close: () => {} });
  }
  const covered = topLayer() ?? topPage();
  const layer = new Layer(kind, content, options, owner);
  layers = [...layers, layer];
  restage();
  if (topLayer() === layer) rememberFocus(covered);
  tellAll((observer) => observer.pushed?.(layer, below(layer)));
  return Object.assign(layer.closed as Promise<T | undefined>, { close: layer.close });
}

function closeLayers(gone: readonly Layer[], answer: unknown): void {
  const seen = stagedLayers.now.filter(({ layer, hidden }) => !hidden && gone.includes(layer));
  layers = layers.filter((layer) => !gone.includes(layer));
  leaving = [...leaving, ...seen.map(({ layer }) => layer)];
  restage();
  if (seen.length) {
    setTimeout(() => {
      leaving = leaving.filter((layer) => !gone.includes(layer));
      restage();
    }, FADE);
  }
  for (const layer of gone) layer.end(answer);
}

function isAlive(page: PageRoute): boolean {
  const { host } = page.navigator;
  return page.shown && (host === null || isAlive(host));
}

/** On top of its navigator, and so is every page that it stands in. */
export function isUncovered(page: PageRoute): boolean {
  const { host, top } = page.navigator;
  return top === page && (host === null || isUncovered(host));
}

/** The page right above this one, or above one that it stands in; none while a person can see it. */
export function coverOf(page: PageRoute): PageRoute | null {
  const { host, pages } = page.navigator;
  const above = pages.now[pages.now.indexOf(page) + 1];
  return above ?? (host && coverOf(host));
}

/** Calls `changed` whenever another page may cover this one, until the answered function is called. */
export function watchCover(page: PageRoute, changed: () => void): () => void {
  const { host, pages } = page.navigator;
  const ends = [pages.watch(changed), host && watchCover(host, changed)];
  return () => {
    for (const end of ends) end?.();
  };
}

/** Whether the first page is the second one, or stands inside it. */
export function standsOn(owner: PageRoute | null, page: PageRoute): boolean {
  return owner !== null && (owner === page || standsOn(owner.navigator.host, page));
}

/** The layers over a page and over the pages inside it, the last opened first. */
function layersOn(page: PageRoute): readonly Layer[] {
  return layers.filter((layer) => standsOn(layer.owner, page)).toReversed();
}

/** What a person sees under a route of the root navigator, or under a layer. */
function below(route: Route): Route | null {
  const pages = rootNavigator.pages.now;
  const root = pages.find(
    (page) => page === route || (route instanceof Layer && standsOn(route.owner, page)),
  );
  const page = root ?? pages.at(-1);
  if (!page) return null;
  if (page !== route) {
    const over = layersOn(page);
    return over[over.indexOf(route as Layer) + 1] ?? page;
  }
  const under = pages[pages.indexOf(page) - 1];
  return under ? (layersOn(under)[0] ?? under) : null;
}

/** Works out anew what is drawn, after any change of pages or layers. */
function restage(): void {
  footing.now += 1;
  // Most pages come and go without any layer.
  if (!layers.length && !leaving.length && !stagedLayers.now.length) return;
  const seen = (layer: Layer) => layer.owner === null || isUncovered(layer.owner);
  const aboveAll = (layer: Layer) => Number(layer.owner === null);
  const drawn = [...layers, ...leaving].sort((a, b) => aboveAll(a) - aboveAll(b) || a.id - b.id);
  const top = drawn.findLast((layer) => layers.includes(layer) && seen(layer));
  stagedLayers.now = drawn.map((layer) => ({
    layer,
    hidden: layers.includes(layer) && !seen(layer),
    top: layer === top,
    leaving: leaving.includes(layer),
  }));
  layered.now = top !== undefined;
}

/** The layer that takes the input now. */
export function topLayer(): Layer | null {
  return stagedLayers.now.find((staged) => staged.top)?.layer ?? null;
}

/** The page that a person sees, the innermost one where pages stand in pages. */
export function topPage(navigator: Navigator = rootNavigator): PageRoute | null {
  const page = navigator.top;
  return page?.inner ? (topPage(page.inner) ?? page) : page;
}

/**
 * What has just been covered notes where the focus was. When one thing opens as another closes, the
 * focus still stands in that other one, and the older note is the right one. Who clicked does not look
 * for the focus there after the return: `scroll_keys.ts` goes by that.
 */
function rememberFocus(covered: Route | null): void {
  if (typeof document === 'undefined' || !covered || covered.focused?.isConnected) return;
  const { activeElement, body } = document;
  if (activeElement instanceof HTMLElement && activeElement !== body) {
    covered.focused = activeElement;
    activeElement.toggleAttribute('data-clicked', !activeElement.matches(':focus-visible'));
  }
}

/**
 * A tap on words leaves a caret there that nobody sees, and in each frame Chromium looks for the
 * nearest text that could take it: on a covered page there is none, and it walks through all of it.
 */
function dropCaret(): void {
  globalThis.getSelection?.()?.removeAllRanges();
}

/**
 * The one road back, for the bar's arrow, the browser's and the phone's button: the top menu,
 * dialog or sheet, then the page and its guards. False when there is nothing left to go back from.
 */
export function goBack(): boolean {
  const layer = topLayer();
  if (!layer) return rootNavigator.back();
  layer.dismiss('back');
  return true;
}

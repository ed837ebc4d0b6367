export type LayerKind = 'dialog' | 'sheet' | 'menu';

/** Hears what happens to the root navigator. `below` is what a person sees under the route. */
export interface NavigatorObserver {
  pushed?(route: Route, below: Route | null): void;
  popped?(route: Route, below: Route | null): void;
  removed?(route: Route, below: Route | null): void;
  replaced?(route: Route, old: Route): void;
}

let lastId = 0;

/** What a page and a layer have in common: an answer and an end. */
export class Route {
  readonly id = ++lastId;
  readonly kind: 'page' | LayerKind;
  /** Still in the stack, covered or not. */
  shown = true;
  /** What had the focus when something opened above; it gets the focus back. */
  focused: HTMLElement | null = null;
  readonly closed: Promise<unknown>;
  #settle!: (answer: unknown) => void;

  constructor(kind: 'page' | LayerKind) {
    this.kind = kind;
    this.closed = new Promise((settle) => {
      this.#settle = settle;
    });
  }

  /** @internal What had the focus, once: from then on nobody gives it back again. */
  takeFocused(): HTMLElement | null {
    const { focused } = this;
    this.focused = null;
    return focused;
  }

  /** @internal Whoever waits for the route goes on once its end has been drawn. */
  end(answer: unknown): void {
    this.shown = false;
    this.focused = null;
    this.#settle(answer);
  }
}

const observers: NavigatorObserver[] = [];

export function observe(observer: NavigatorObserver): void {
  observers.push(observer);
}

export function tellAll(what: (observer: NavigatorObserver) => void): void {
  for (const observer of observers) what(observer);
}

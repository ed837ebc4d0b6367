import {
  type ComponentType,
  createElement,
  type ElementType,
  type ReactNode,
  useContext,
  useState,
} from 'react';
import { loadCode } from './lazy_code';
import { Loaded, useLoad } from './load';
import { Page } from './page';
import { HostContext, PageContext } from './page_context';

export type LazyPage<P> = ((props: P) => React.ReactNode) & {
  /** Fetches the page's code ahead, where the next tap will need it. */
  preload(): Promise<unknown>;
  /** Whether its code is here. */
  isHere(): boolean;
  /** Says that the code is here already. */
  provide(screen: ComponentType<P>): void;
};

class Code<P> {
  screen: ComponentType<P> | undefined;
  readonly #load: () => Promise<ComponentType<P>>;
  readonly frame: ElementType;

  constructor(load: () => Promise<ComponentType<P>>, frame: ElementType) {
    this.#load = load;
    this.frame = frame;
  }

  readonly fetch = async (): Promise<ComponentType<P>> => {
    this.screen ??= await loadCode(this.#load);
    return this.screen;
  };
}

/** Bar and spinner stand where the page's own will stand; inside another page there is a bar already. */
function ComingPage({ embedded, children }: { embedded?: boolean; children: ReactNode }) {
  const host = useContext(HostContext);
  const route = useContext(PageContext);
  const isInside = host !== null && host === route;
  return (
    <Page fill embedded={embedded || isInside}>
      {children}
    </Page>
  );
}

/**
 * A page whose code is loaded on first use. While it comes, and when it does not, the person has a
 * bar with the way back; the button there tries again. For what a sheet shows, which has a frame
 * already, `frame` is a Fragment.
 */
export function lazyPage<P extends object>(
  load: () => Promise<ComponentType<P>>,
  frame: ElementType = ComingPage,
): LazyPage<P> {
  const code = new Code(load, frame);
  const page = (props: P) => <LazyScreen code={code} props={props} />;
  const provide = (screen: ComponentType<P>) => {
    code.screen = screen;
  };
  const isHere = () => code.screen !== undefined;
  return Object.assign(page, { preload: code.fetch, isHere, provide });
}

interface LazyProps<P> {
  code: Code<P>;
  props: P;
}

function LazyScreen<P extends object>({ code, props }: LazyProps<P>) {
  const [screen] = useState(() => code.screen);
  return screen ? createElement(screen, props) : <ComingScreen code={code} props={props} />;
}

function ComingScreen<P extends object>({ code, props }: LazyProps<P>) {
  const screen = useLoad(code.fetch, [], { again: 'never' });
  if (screen.value) return createElement(screen.value, props);
  return (
    <code.frame {...('embedded' in props && { embedded: props.embedded })}>
      <Loaded of={screen}>{() => null}</Loaded>
    </code.frame>
  );
}

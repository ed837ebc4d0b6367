import './page.css';
import {
  type ReactNode,
  type RefObject,
  useContext,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Value } from '../../util/value';
import { footing } from '../layers/messenger';
import { FormElsewhere, Sending, type Work } from '../look/button';
import { Bar, type BarProps, useHasBar } from './bar';
import { CrashBoundary } from './crash_card';
import { Float } from './float';
import { useFollowEnd } from './follow_end';
import { type Old, OldNotice, OldThingsContext } from './old_content';
import { HostContext, PageContext, PageFormContext } from './page_context';
import { PullMark, usePull } from './pull';
import { ReloadsContext, useReloads } from './reload_button';

interface PageProps extends BarProps {
  children: ReactNode;
  /** Stays below the bar while the content scrolls. */
  head?: ReactNode;
  /** Stays at the foot while the content scrolls. */
  foot?: ReactNode;
  /** Hovers at the lower right, above the foot. The content ends with free room for it. */
  float?: ReactNode;
  /** Pulling the content down runs this; the mark stays until its promise ends. */
  onPull?: () => unknown;
  /** How long a conversation is: the page opens at its end, and goes there when it grows. */
  messages?: number;
  /** The content fills the height and places itself, as a form in the middle of the page does. */
  fill?: boolean;
  /** Nothing of the page around it hovers over it: a document is read to its lower edge. */
  clear?: boolean;
  /** Bar and foot are dark in both schemes, so that nobody takes the page for an ordinary one. */
  dark?: boolean;
}

/** A screen's frame: a bar with the way back, and content that scrolls below it. */
export function Page(props: PageProps) {
  const route = useContext(PageContext);
  const box = useRef<HTMLDivElement>(null);
  const scroller = useRef<HTMLDivElement>(null);
  useHost(box, scroller);
  useFooting(Boolean(props.foot), Boolean(props.float), Boolean(props.clear));
  const pull = usePull(scroller, props.onPull);
  const reloads = useReloads(useHasBar(props), props.onPull);
  useFollowEnd(scroller, props.messages);
  const [old] = useState(() => new Value<readonly Old[]>([]));
  const id = useId();
  const [sending, setSending] = useState<Work>('none');
  /** Around what stands outside the page's form and sends it. */
  const sends = (buttons: ReactNode) => (
    <Sending value={sending}>
      <FormElsewhere value={id}>{buttons}</FormElsewhere>
    </Sending>
  );
  return (
    <div
      ref={box}
      className="k-page"
      data-embedded={props.embedded || undefined}
      data-head={Boolean(props.head) || undefined}
      data-float={Boolean(props.float) || undefined}
      data-foot={Boolean(props.foot) || undefined}
      data-dark={props.dark || undefined}
      data-clear={props.clear || undefined}
    >
      <OldThingsContext value={old}>
        <ReloadsContext value={reloads}>
          {sends(<Bar {...props} />)}
          {props.head}
          <div ref={scroller} className="k-scroll">
            {props.onPull && <PullMark pull={pull} />}
            <div className="k-content" data-fill={props.fill || undefined}>
              <OldNotice of={old} />
              <HostContext value={route}>
                <PageFormContext value={{ id, setSending }}>
                  <CrashBoundary>{props.children}</CrashBoundary>
                </PageFormContext>
              </HostContext>
            </div>
          </div>
        </ReloadsContext>
        {props.float && <Float>{props.float}</Float>}
        {props.foot && <div className="k-foot">{sends(props.foot)}</div>}
      </OldThingsContext>
    </div>
  );
}

/**
 * A page in another one fills it and scrolls by itself, also with a box around it: the other one only
 * holds it.
 */
function useHost(
  box: RefObject<HTMLElement | null>,
  scroller: RefObject<HTMLElement | null>,
): void {
  useLayoutEffect(() => {
    if (scroller.current) nameMain(scroller.current);
    const host = box.current?.parentElement?.closest<HTMLElement>('.k-scroll');
    if (!host) return;
    const count = (change: number) => {
      const inside = Number(host.dataset.holds ?? 0) + change;
      if (inside) host.dataset.holds = String(inside);
      else delete host.dataset.holds;
      nameMain(host);
    };
    count(1);
    return () => count(-1);
  }, [box, scroller]);
}

/** People who hear the page jump to its content, past every bar, menu and sidebar around it. */
function nameMain(scroller: HTMLElement): void {
  if (scroller.dataset.holds) scroller.removeAttribute('role');
  else scroller.setAttribute('role', 'main');
}

/** Messages, and what hovers around it, make room for what the page has at its foot. */
function useFooting(foot: boolean, float: boolean, clear: boolean): void {
  useLayoutEffect(() => {
    if (!foot && !float && !clear) return;
    footing.now += 1;
    return () => {
      footing.now += 1;
    };
  }, [foot, float, clear]);
}

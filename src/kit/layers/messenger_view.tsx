import './messenger.css';
import { useLayoutEffect, useRef } from 'react';
import { useValue } from '../look/use_value';
import { CrashBoundary } from '../page/crash_card';
import { currentSnack, dismissSnack, footing } from './messenger';

export function MessengerView() {
  const snack = useValue(currentSnack);
  const foot = useValue(footing);
  const box = useRef<HTMLDivElement>(null);
  // The buttons and fields at the page's foot may be needed next: the message stays above them.
  // biome-ignore lint/correctness/useExhaustiveDependencies: measured anew with every other foot
  useLayoutEffect(() => {
    if (snack) box.current!.style.setProperty('--foot', `${footOver(box.current!)}px`);
  }, [snack, foot]);
  return (
    <div ref={box} className="k-messenger" role="status">
      {snack && (
        // Messages stand outside of every page: one that can't be drawn would take the client along.
        <CrashBoundary key={snack.id} instead={null}>
          {/* biome-ignore lint/a11y: a message is read, not worked with; a tap only hurries it away */}
          <div className="k-snack" onClick={() => dismissSnack(snack)}>
            {snack.icon}
            <span>{snack.text}</span>
          </div>
        </CrashBoundary>
      )}
    </div>
  );
}

/** How far what stands or hovers at the page's foot reaches up into the box. */
function footOver(box: HTMLElement): number {
  const { bottom } = box.getBoundingClientRect();
  const reaches = [...document.querySelectorAll('.k-foot, .k-part-foot, .k-float > *')]
    .filter((part) => !part.closest('[data-covered], .k-tab-view[inert]'))
    .map((part) => part.getBoundingClientRect())
    // A float that gives way to another page's foot has no height.
    .map(({ top, height }) => (height ? bottom - top : 0));
  return Math.max(0, ...reaches);
}

/**
 * The browser's back button takes the client's own way back: `goBack` takes one step there, and
 * answers false where there is none.
 *
 * The history holds a few numbered entries of this same page in reserve. A press takes us down one
 * or more numbers, and we take as many steps back in the client. Entries are made only inside a
 * person's gesture, since Chromium passes over the others when the real button is pressed, and
 * would leave the client.
 */

const RESERVE = 10;

/**
 * The next gesture fills the reserve up again. Only who presses on and on without one is brought
 * back up by `history.go`, and no sooner than here: a press that meets the return on its way is
 * lost.
 */
const LOW = 3;

interface Entry {
  reserve: number;
  /** How many entries of other pages lie before our first one. */
  before: number;
}

function entryOf(state: unknown): Entry | null {
  return state && typeof state === 'object' && 'reserve' in state ? (state as Entry) : null;
}

export function followBackButton(goBack: () => boolean): void {
  const { before, reserve } = entryOf(history.state) ?? { reserve: 0, before: history.length - 1 };
  let at = reserve;
  history.replaceState({ reserve: at, before }, '');

  const fill = () => {
    if (!navigator.userActivation.isActive) return;
    while (at < RESERVE) history.pushState({ reserve: ++at, before }, '');
  };
  for (const gesture of ['pointerup', 'click', 'keydown']) {
    addEventListener(gesture, fill, { capture: true, passive: true });
  }

  addEventListener('popstate', (event) => {
    const now = entryOf(event.state)?.reserve ?? 0;
    // Here we wait to be left.
    if (at === 0 && now === 0) return;
    let presses = at - now;
    at = now;
    for (; presses > 0; presses--) {
      if (goBack()) continue;
      // Nothing left to go back from: on to where the person came from, or, where there is
      // nothing, to our first entry, from which the next press leaves by itself.
      at = 0;
      const way = before > 0 ? now + 1 : now;
      // No step at all would load the page anew.
      if (way > 0) history.go(-way);
      return;
    }
    if (now <= LOW) history.go(RESERVE - now);
  });
}

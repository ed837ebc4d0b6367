import { useEffect } from 'react';
import { AppApi } from '../api/app_calls';
import { showLockedMessage } from '../kit/layers/locked_notice';
import { useValue } from '../kit/look/use_value';
import { topPage } from '../kit/page/navigator';
import { asFlag, asInt, asList, asMap, type JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { forOthersToo } from '../util/waiting';

export type LockedFeature = 'subjects' | 'store' | 'exam_types';

/** What the administrators have locked; null until the first answer, or failure. */
const locks = new Value<JsonMap | null>(null);
let asked: Promise<void> | null = null;

async function ask(): Promise<void> {
  // A failure leaves what was known.
  locks.now = await forOthersToo(AppApi.appLocks).catch(() => locks.now ?? {});
  asked = null;
}

/**
 * The parts of the client that the administrators have locked. They stay in sight, and a tap on one
 * answers with `showLockedMessage`; only the AI tutor is hidden unless it is known to be open.
 */
export const HiddenFeatures = {
  /** Runs the callback once the locks are known, or can't be read. They are asked for once a run. */
  ensureLoaded(callback: () => void = () => {}): void {
    if (locks.now) callback();
    else void HiddenFeatures.reload().then(callback);
  },

  /** Asks again; who waits for a running request joins it. */
  reload: (): Promise<void> => {
    asked ??= ask();
    return asked;
  },

  /** Whether the AI tutor is shown. To draw by it, `useTutorVisible`. */
  visible: (): boolean => isTutorOpen(locks.now),
  locked: (key: LockedFeature): boolean => asFlag(asMap(locks.now?.features)[key]),
  /** To draw by it, `useTrackLocks`. */
  trackLocked: (trackId: number | null): boolean => lockedTracks(locks.now).includes(trackId),
};

const isTutorOpen = (known: JsonMap | null) => asMap(known?.features).ai_tutor === false;
const lockedTracks = (known: JsonMap | null) => asList(known?.tracks).map(asInt);

/**
 * Opens what can be locked, or tells that it is. The locks may come late on a thin line: who has
 * gone elsewhere by then stays there.
 */
export function openUnlessLocked(name: string, isLocked: () => boolean, open: () => void): void {
  const here = topPage();
  HiddenFeatures.ensureLoaded(() => {
    if (topPage() !== here) return;
    if (isLocked()) showLockedMessage(name);
    else open();
  });
}

/**
 * Only listens: the home asks for the locks once its first requests have answered. Who may be drawn
 * without the home runs `ensureLoaded`. Undefined until they are known.
 */
export function useTutorVisible(): boolean | undefined {
  const known = useValue(locks);
  return known ? isTutorOpen(known) : undefined;
}

/** The ids of the tracks that are locked. */
export function useTrackLocks(): readonly unknown[] {
  useEffect(() => HiddenFeatures.ensureLoaded(), []);
  return lockedTracks(useValue(locks));
}

import { useEffect } from 'react';
import { StudentApi } from '../api/student_calls';
import { showLockedMessage } from '../kit/layers/locked_notice';
import { useValue } from '../kit/look/use_value';
import { topPage } from '../kit/page/navigator';
import { asFlag, asInt, asList, asMap, type JsonMap } from '../util/parse';
import { Value } from '../util/value';

export type LockedFeature = 'subjects' | 'store' | 'exam_types';

/** What the administrators have locked; null until the first answer, or failure. */
let locks: JsonMap | null = null;
const tutorIsOpen = new Value(false);
let asked: Promise<void> | null = null;

async function ask(): Promise<void> {
  // A failure leaves what was known.
  locks = await StudentApi.appLocks().catch(() => locks ?? {});
  tutorIsOpen.now = asMap(locks.features).ai_tutor === false;
  asked = null;
}

/**
 * The parts of the client that the administrators have locked. They stay in sight, and a tap on one
 * answers with `showLockedMessage`; only the AI tutor is hidden unless it is known to be open.
 */
export const HiddenFeatures = {
  /** Runs the callback once the locks are known, or can't be read. They are asked for once a run. */
  ensureLoaded(callback: () => void = () => {}): void {
    if (locks) callback();
    else void HiddenFeatures.reload().then(callback);
  },

  /** Asks again; who waits for a running request joins it. */
  reload: (): Promise<void> => {
    asked ??= ask();
    return asked;
  },

  /** Whether the AI tutor is shown. To draw by it, `useTutorVisible`. */
  visible: (): boolean => tutorIsOpen.now,
  locked: (key: LockedFeature): boolean => asFlag(asMap(locks?.features)[key]),
  trackLocked: (trackId: unknown): boolean =>
    asList(locks?.tracks).some((id) => asInt(id) === asInt(trackId)),
};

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

export function useTutorVisible(): boolean {
  useEffect(() => HiddenFeatures.ensureLoaded(), []);
  return useValue(tutorIsOpen);
}

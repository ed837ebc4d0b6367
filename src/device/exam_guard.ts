import { keepAwake } from './awake';

const CHANNEL = 'kelvano/exam_guard';

/** The window event that a native call arrives as. A test in a browser may dispatch one too. */
export const examGuardCall = (method: string): Event =>
  Object.assign(new Event(CHANNEL), { method });

/**
 * What the phone notices while an exam runs: the native side calls "onScreenCapture",
 * "onScreenRecord" and "onExternalDisplay". Heard until the returned function is called. Meanwhile
 * the screen stays on: one that goes dark over a long question would count as leaving the exam.
 */
export function onExamGuardCall(hear: (method: string) => void): () => void {
  const listen = (event: Event) => hear(String((event as { method?: unknown }).method));
  window.addEventListener(CHANNEL, listen);
  const letSleep = keepAwake();
  return () => {
    window.removeEventListener(CHANNEL, listen);
    letSleep();
  };
}

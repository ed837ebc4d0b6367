import { useEffect, useEffectEvent, useRef } from 'react';
import { steadyNow } from '../../device/steady_clock';
import { useInSight } from '../../kit/page/in_sight';
import { asMap, asText } from '../../util/parse';
import { readSpan } from '../../util/span';

/** Over how many milliseconds requests are spread: thousands wait for the same exam. */
const SPREAD = 5000;
/**
 * The pause between two looks, in milliseconds, where the time can't be read, or has passed and nothing has
 * changed.
 */
const PAUSE = 60_000;

/**
 * How long it is, in milliseconds, until one of these exams may have begun. The words of a countdown may
 * be at zero up to a minute before that: then the next look comes a minute after the last one.
 */
export function soonestOf(exams: unknown, sinceLook: number): number {
  const all = Array.isArray(exams) ? exams : [exams];
  const waits = all.map(asMap).map(({ state, countdown }) => {
    if (state !== 'UPCOMING' || countdown == null) return Infinity;
    return (readSpan(asText(countdown)) ?? PAUSE) || Math.max(0, PAUSE - sinceLook);
  });
  return Math.min(...waits, Infinity);
}

/**
 * Loads anew when the exam begins, or one of several, so that whoever waits on the page gets in. Only the
 * text of its countdown tells when that is. `exams` is as the backend sent it; out of sight nobody asks.
 */
export function useExamStart(exams: unknown, load: () => unknown, shown = true): void {
  const inSight = useInSight(shown);
  const due = useRef(Infinity);
  /** When it was asked last because an exam was to begin. */
  const looked = useRef(-Infinity);
  const reload = useEffectEvent(load);
  useEffect(() => {
    const now = steadyNow();
    due.current = now + soonestOf(exams, now - looked.current) + Math.random() * SPREAD;
  }, [exams]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: with others the time is another
  useEffect(() => {
    if (!inSight) return;
    let timer: ReturnType<typeof setTimeout>;
    const look = async () => {
      if (steadyNow() >= due.current) {
        looked.current = steadyNow();
        due.current = looked.current + PAUSE;
        await reload();
      }
      wait();
    };
    // A browser's timers hold no more than some weeks.
    const wait = () => {
      if (isHere) timer = setTimeout(look, Math.min(due.current - steadyNow(), PAUSE * 60));
    };
    let isHere = true;
    wait();
    return () => {
      isHere = false;
      clearTimeout(timer);
    };
  }, [inSight, exams]);
}

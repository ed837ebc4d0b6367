/*
 * Keeps the screen on while at least one caller needs it.
 */
import { registerPlugin } from '@capacitor/core';

const awake = registerPlugin<{ keep(screen: { on: boolean }): Promise<void> }>('Awake');

const needs = new Set<object>();

export function keepAwake(): () => void {
  // A new object for each call, so two callers count separately and releasing twice does no harm.
  const need = {};
  needs.add(need);
  void awake.keep({ on: true });
  return () => {
    needs.delete(need);
    if (needs.size === 0) void awake.keep({ on: false });
  };
}

/*
 * Turns each navigator event into a breadcrumb and stores the same route name in `AppTrace.route`.
 */
import { AppTrace } from '../api/app_trace';
import { PageRoute } from '../kit/page/navigator';
import type { NavigatorObserver, Route } from '../kit/page/route';
import { pageName } from '../resume/resumable';

function nameOf(route: Route | null): string {
  if (!route) return 'none';
  // A page without a name falls back to its kind, so its content stays out of the trace.
  return (route instanceof PageRoute && pageName(route.content)) || route.kind;
}

function noted(verb: string, route: Route | null): void {
  AppTrace.route = nameOf(route);
  AppTrace.crumb(`${verb} ${AppTrace.route}`);
}

/** Page changes become breadcrumbs of failure reports. */
export const traceObserver: NavigatorObserver = {
  pushed: (route) => noted('push', route),
  // Names the route that is bared, not the one that went; with nothing below it reads `none`.
  popped: (_, below) => noted('pop→', below),
  removed: (_, below) => noted('remove→', below),
  replaced: (route) => noted('replace', route),
};

import { AppTrace } from '../api/app_trace';
import type { NavigatorObserver, Route } from '../kit/page/route';

function noted(verb: string, route: Route | null): void {
  AppTrace.route = route?.kind ?? 'none';
  AppTrace.crumb(`${verb} ${AppTrace.route}`);
}

/** Page changes become breadcrumbs of failure reports. */
export const traceObserver: NavigatorObserver = {
  pushed: (route) => noted('push', route),
  popped: (_, below) => noted('pop→', below),
  removed: (_, below) => noted('remove→', below),
  replaced: (route) => noted('replace', route),
};

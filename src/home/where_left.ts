import { ResumeSpot } from '../resume/resume_spot';
import { HOME } from './first_place';
import type { Place } from './places';
import { TABS } from './tabs';

/** Where the home begins. */
interface Start {
  /** In its wide form, also where the window is narrow. */
  isShell: boolean;
  tab: number;
  /** The place beside the sidebar, and the number of the one that was left, if one was. */
  place: Place;
  left: number | null;
}

/**
 * What was open in the home when the client was closed opens again in any width: a phone's tab beside
 * the sidebar, and what stood there over a narrow window.
 */
export function whereLeft(isWide: boolean, places: readonly Place[]): Start {
  const wasWide = ResumeSpot.savedTab('wide');
  const tab = ResumeSpot.savedTab('home') ?? 0;
  const shell = ResumeSpot.savedTab('shell');
  const left = (wasWide === 0 && TABS[tab]?.shell) || shell;
  const place = places.find(({ shell }) => shell === left) ?? HOME;
  if (isWide || (wasWide === 1 && place !== HOME)) return { isShell: true, tab: 0, place, left };
  const known = tab in TABS ? tab : 0;
  // A desk is known only when the backend has said whose it is: the phone's home opens it then.
  return { isShell: false, tab: known, place: HOME, left: wasWide === 1 ? left : null };
}

import { ResumeSpot } from '../trail/resume_spot';
import { HOME } from './first_place';
import type { Place } from './places';
import { TABS } from './tabs';

/** Where the home begins. */
interface Left {
  /** In its wide form, also where the window is narrow. */
  isShell: boolean;
  tab: number;
  /** The number of the place that was open beside the sidebar; null when none was. */
  shell: number | null;
  place: Place;
}

/**
 * What was open in the home when the client was closed. In another width it opens all the same: a
 * phone's tab beside the sidebar, and what stood there over the narrow window.
 */
export function whereLeft(isWide: boolean, places: readonly Place[]): Left {
  const form = ResumeSpot.savedTab('form');
  const tab = ResumeSpot.savedTab('home') ?? 0;
  const left = ResumeSpot.savedTab('shell');
  const shell = (form === 0 && TABS[tab]?.shell) || left;
  const place = places.find((place) => place.shell === shell) ?? HOME;
  if (isWide || (form === 1 && place !== HOME)) return { isShell: true, tab: 0, shell, place };
  return {
    isShell: false,
    tab: tab in TABS ? tab : 0,
    shell: form === 1 ? shell : null,
    place: HOME,
  };
}

import { isValidElement, useContext } from 'react';
import type { Navigator, PageRoute } from '../kit/page/navigator';
import { BesideContext, PlaceContext, useBackGuard, usePage } from '../kit/page/page_context';
import { leavePages } from '../kit/page/unsaved';
import { HOME } from './first_place';
import type { Place } from './places';

/** A place of the wide home: beside the sidebar, or over a narrow window like a page on a phone. */
export function PlaceView({ place }: { place: Place }) {
  const isBeside = useContext(BesideContext);
  return (
    <PlaceContext value={isBeside}>
      {/* Before the place, whose own guards of the way back are then asked first. */}
      <WayHome />
      {place.view(isBeside)}
    </PlaceContext>
  );
}

/** Without a sidebar the way back leads home, and the other places stay as they were left. */
function WayHome() {
  const page = usePage();
  const isBeside = useContext(BesideContext);
  useBackGuard(() => {
    if (isBeside || isAt(page, HOME)) return false;
    showPlace(page.navigator, HOME);
    page.close();
    return true;
  });
  return null;
}

function placeOf({ content }: PageRoute): Place | undefined {
  const known = isValidElement<{ place: Place }>(content) && content.type === PlaceView;
  return known ? content.props.place : undefined;
}

/** Whether the page is the place's own, not one that it opened. */
export const isAt = (page: PageRoute | undefined, place: Place): boolean =>
  page !== undefined && placeOf(page) === place;

/** The place that is open, also while a page that it opened covers it. */
export const placeIn = (pages: readonly PageRoute[]): Place | undefined =>
  pages.map(placeOf).findLast((place) => place);

/**
 * Shows a place with the pages that it opened, as they were left. A second press on the one that is
 * open leads back to its own page.
 */
export function showPlace(navigator: Navigator, place: Place): void {
  const pages = navigator.pages.now;
  const at = pages.findIndex((page) => placeOf(page) === place);
  if (at < 0) {
    void navigator.push(<PlaceView place={place} />);
    return;
  }
  const next = pages.findIndex((page, index) => index > at && placeOf(page));
  const [first, ...opened] = pages.slice(at, next < 0 ? undefined : next);
  if (next >= 0) navigator.raise([first!, ...opened]);
  else {
    leavePages(opened, () => {
      for (const page of opened.toReversed()) page.close();
    });
  }
}

import { isValidElement } from 'react';
import type { Navigator, PageRoute } from '../kit/page/navigator';
import { PlaceContext } from '../kit/page/page_context';
import { leavePages } from '../kit/page/unsaved';
import type { Place } from './places';

/** A place as it stands beside the sidebar. */
export const PlaceView = ({ place }: { place: Place }) => (
  <PlaceContext value={true}>{place.view(true)}</PlaceContext>
);

function placeOf({ content }: PageRoute): Place | undefined {
  const known = isValidElement<{ place: Place }>(content) && content.type === PlaceView;
  return known ? content.props.place : undefined;
}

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

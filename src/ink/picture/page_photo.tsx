/*
 * Holds the photo cache's last answer together with the address and attempt it belongs to, and
 * from that shows a spinner, a retry button or the picture. A press on the button, or the browser
 * coming back online after a failure, raises the attempt count, which runs the loading effect
 * again.
 */
import { useEffect, useId, useLayoutEffect, useReducer, useState } from 'react';
import { Spinner } from '../../kit/look/button';
import { photoOf, readyPhoto } from './photo_cache';

interface Seen {
  url: string;
  tries: number;
  /** None when the photo could not be had. */
  src: string | null;
}

/** The photo of a page, stretched over the picture. */
export function PagePhoto({ url, enhance }: { url: string; enhance: boolean }) {
  const filter = useId();
  const [seen, setSeen] = useState<Seen | null>(null);
  const [tries, tryAgain] = useReducer((before: number) => before + 1, 0);
  useLayoutEffect(() => {
    let isOff = false;
    const show = (src: string | null) => {
      if (!isOff) setSeen({ url, tries, src });
    };
    const src = readyPhoto(url);
    // Without a frame in between, when it is there.
    if (src) show(src);
    // Asked for a ready photo too, which moves it to the end of the cache as the one used last.
    photoOf(url).then(show, () => show(null));
    return () => {
      isOff = true;
    };
  }, [url, tries]);

  // An answer for an earlier address or attempt counts as none, so the spinner shows rather than
  // the former page's photo.
  const now = seen?.url === url && seen.tries === tries ? seen : null;
  const hasFailed = now?.src === null;
  useEffect(() => {
    if (!hasFailed) return;
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
  }, [hasFailed]);

  if (!now) {
    return (
      <div className="page-photo-none">
        <Spinner />
      </div>
    );
  }
  if (now.src === null) {
    return (
      <button type="button" className="page-photo-none" onClick={tryAgain}>
        ছবিটি আনা যায়নি — আবার চেষ্টা করুন।
      </button>
    );
  }
  return (
    <>
      {enhance && <Contrast id={filter} />}
      <img
        className="page-photo"
        src={now.src}
        alt=""
        draggable={false}
        style={{ filter: enhance ? `url(#${CSS.escape(filter)})` : undefined }}
      />
    </>
  );
}

/**
 * One row for red, green and blue alike, hence grey. The weights add up to 1.5: a middle 0.5
 * becomes 0.75 - 0.42 = 0.33, while white reaches 1.08 and is cut to 1.
 */
const GREY = '0.4485 0.8805 0.171 0 -0.42157';

/** In grey, with white paper and dark pencil. */
function Contrast({ id }: { id: string }) {
  return (
    <svg className="page-photo-filter" aria-hidden>
      <filter id={id} colorInterpolationFilters="sRGB" x="0" y="0" width="1" height="1">
        <feColorMatrix values={`${GREY} ${GREY} ${GREY} 0 0 0 1 0`} />
      </filter>
    </svg>
  );
}

/*
 * Shows a small picture of a payment's screenshot, which is fetched once the button comes near the
 * view and opens whole when pressed. The load yields null until then, and the fetched image is
 * held until it is replaced or the component goes away. A failed fetch and a picture the browser
 * can't draw are treated alike: the next press loads again.
 */
import './screenshot_thumb.css';
import { ImageOff } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { Api } from '../../../api/api';
import { type LoadedImage, loadImage } from '../../../api/images';
import { Spinner, usePress } from '../../../kit/look/button';
import { useNear } from '../../../kit/look/use_near';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { openPicture } from '../../../widgets/pictures/picture_dialog';

const LABEL = 'পেমেন্টের স্ক্রিনশট';

/** The picture of a payment. It opens whole by a press; one that didn't come is asked for again. */
export function ScreenshotThumb({ id }: { id: number }) {
  const page = usePage();
  const button = useRef<HTMLButtonElement>(null);
  const isNear = useNear(button);
  // Keeps the promise of the latest load, so that a press can wait for a picture that has not
  // arrived yet.
  const coming = useRef<Promise<LoadedImage | null>>(null);
  const picture = useLoad(
    () => {
      // While the button is far away the load succeeds with null, which shows the spinner and not
      // a failure. When isNear turns true the dependencies change and the real fetch starts.
      coming.current = isNear ? loadImage(Api.I.purchaseScreenshotUrl(id)) : Promise.resolve(null);
      return coming.current;
    },
    [id, isNear],
    { again: 'never' },
  );
  const image = picture.state.is === 'loaded' ? picture.state.value : null;
  // The cleanup releases the image it was made for, both when another takes its place and on
  // unmount.
  useEffect(() => () => image?.release(), [image]);
  // Holds the src that failed, not a mere flag, so a reloaded picture with another src is not
  // taken for broken.
  const [broken, setBroken] = useState<string | null>(null);
  const hasFailed = picture.state.is === 'failed' || (image !== null && image.src === broken);
  const [, press] = usePress(async () => {
    if (hasFailed) return picture.reload();
    // On a slow line the press waits for the picture, and then opens it.
    const whole = await coming.current?.catch(() => null);
    // A failed load became null above, and so opens nothing. The ref is null once the button has
    // gone, so no dialog opens for a card that left while the press was waiting.
    if (whole && button.current) await openPicture(page, whole.src, LABEL);
  });
  return (
    <button ref={button} type="button" className="screenshot-thumb" onClick={press}>
      <span>
        {hasFailed && <ImageOff size={22} />}
        {!hasFailed && !image && <Spinner size={20} />}
        {!hasFailed && image && (
          <img src={image.src} alt="" decoding="async" onError={() => setBroken(image.src)} />
        )}
      </span>
      {`${LABEL} — দেখতে ট্যাপ করুন`}
    </button>
  );
}

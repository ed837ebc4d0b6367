import { Value } from '../../util/value';
import './hand_font.css';

export const HAND_FONT = 'KhataHand, NotoSansBengali, sans-serif';

/** Whether labels are written by hand yet: from then on they are of another width. */
export const handFontReady = new Value(false);

let loading: Promise<void> | undefined;

async function load(): Promise<void> {
  try {
    const faces = await document.fonts.load('16px KhataHand', '৫5');
    handFontReady.now = faces.length > 0;
  } catch {
    // Labels stay in the font that is there.
  }
}

/** Loads the handwriting once. Nobody needs to wait for it: labels follow `handFontReady`. */
export function ensureHandFont(): Promise<void> {
  loading ??= load();
  return loading;
}

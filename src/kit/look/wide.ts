import { useMedia } from './use_media';

const WIDE = '(min-width: 720px)';

/** Whether the window has room for a wide layout now. */
export const isWide = (): boolean => matchMedia(WIDE).matches;

/** Whether the window is wide, for drawing by it: the screen follows when the window changes. */
export const useIsWide = (): boolean => useMedia(WIDE);

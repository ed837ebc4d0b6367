import { useMedia } from '../../kit/look/use_media';

/** Whether the window has room for a rail with two tools beside each other. */
export const useRoomy = (): boolean => useMedia('(min-width: 600px)');

/*
 * Gets photos from the phone's native side as paths, and wraps them so that the bytes are loaded
 * only on `read`. Taking, choosing and asking for lost ones all pass through `photosAt`, which
 * remembers what was handed out.
 */
import { Capacitor, registerPlugin } from '@capacitor/core';
import type { camera as inBrowser, Photo } from './camera';
import { smallPhoto } from './small_photo';

/** Each answers with where the photos stand on the phone. */
interface PhotoPicker {
  take(options: { owner: string }): Promise<{ photos: string[] }>;
  choose(options: { owner: string; several: boolean }): Promise<{ photos: string[] }>;
  waiting(options: { owner: string }): Promise<{ photos: string[] }>;
  drop(options: { photo: string }): Promise<void>;
}

const picker = registerPlugin<PhotoPicker>('PhotoPicker');

/** What this run of the client has got already. */
const received = new Set<string>();

/**
 * Leaves out paths that this run already gave to a caller, so `lost` brings only what an earlier
 * run left behind. The set is empty after a restart.
 */
function photosAt({ photos }: { photos: string[] }): Photo[] {
  const fresh = photos.filter((path) => !received.has(path));
  return fresh.map((path) => {
    received.add(path);
    return {
      read: async () => {
        const reply = await fetch(Capacitor.convertFileSrc(path));
        if (!reply.ok) throw new Error(`No photo at ${path}`);
        // "/photos/1-7/1.jpg" gives the name "1.jpg".
        return smallPhoto(await reply.blob(), path.split('/').at(-1) ?? '');
      },
      drop: () => void picker.drop({ photo: path }).catch(() => {}),
    };
  });
}

export const camera: typeof inBrowser = {
  alwaysAnswers: true,
  take: async ({ owner }) => photosAt(await picker.take({ owner })),
  choose: async ({ owner, several = false }) => photosAt(await picker.choose({ owner, several })),
  lost: async ({ owner }) => photosAt(await picker.waiting({ owner })),
};

/*
 * Plays the device for unit tests: a store of photos and notes in memory, a bare browser page, and
 * photos made from plain content. The state belongs to one call of `phoneMemory`, so whatever is
 * built twice on the same result finds the earlier photos and notes again, as after a restart.
 */
import { vi } from 'vitest';
import type { Photo } from '../../device/camera';
import type { WaitingPhoto } from '../../device/waiting_photos';

interface Kept extends WaitingPhoto {
  gone: () => void;
}

/** For unit tests: what a device keeps of photos, also when the client is ended. */
export function phoneMemory() {
  let kept: Kept[] = [];
  let last = 0;
  const texts = new Map<string, string>();
  const memory = {
    /** No room for another photo. */
    isFull: false,
    photos: {
      of: async (owner: string): Promise<WaitingPhoto[]> =>
        kept.filter((photo) => photo.owner === owner),
      add: async (photo: Pick<WaitingPhoto, 'owner' | 'place' | 'file'>, gone: () => void) => {
        last += 1;
        const isKept = !memory.isFull;
        // A photo without room is listed all the same, but with `isKept` false.
        kept = [...kept, { ...photo, id: last, isKept, gone }];
        // Each photo's `gone` is called once: here if it was kept, otherwise when it is dropped.
        if (isKept) gone();
      },
      drop: async ({ id }: Pick<WaitingPhoto, 'id'>) => {
        for (const photo of kept) if (photo.id === id && !photo.isKept) photo.gone();
        kept = kept.filter((photo) => photo.id !== id);
      },
    },
    texts: {
      read: async (key: string) => texts.get(key) ?? null,
      keys: async (start: string) => [...texts.keys()].filter((key) => key.startsWith(start)),
      write: (key: string, text: string) => void texts.set(key, text),
      remove: (key: string) => void texts.delete(key),
    },
  };
  return memory;
}

/** The steady clock looks whether the page is seen. */
export function stubPage(): void {
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
}

export const photoOf = (content: BlobPart, name: string, drop = () => {}): Photo => ({
  read: async () => new File([content], name),
  drop,
});

import { diskStore } from './disk_store';

/** A photo that has not arrived yet where it belongs. */
export interface WaitingPhoto {
  /** Grows with every photo. */
  readonly id: number;
  readonly owner: string;
  /** Which of its owner's places it is for; null where it is for none of them. */
  readonly place: number | null;
  readonly file: File;
  /** False where the device had no room for it: then it goes when the client ends. */
  readonly isKept: boolean;
}

interface Unkept extends WaitingPhoto {
  gone: () => void;
}

type NewPhoto = Pick<WaitingPhoto, 'owner' | 'place' | 'file'>;

const onDisk = diskStore('photos', 'waiting', { keyPath: 'id', autoIncrement: true });
const unkept: Unkept[] = [];
/** A full disk may refuse even to forget. */
const dropped = new Set<number>();
let lastId = 0;

/** Photos that stay on the device until they are dropped, also when the client is ended. */
export const waitingPhotos = {
  /** An owner's photos, in the order in which they came. */
  async of(owner: string): Promise<WaitingPhoto[]> {
    const all = await onDisk<WaitingPhoto[]>('readonly', (photos) => photos.getAll()).catch(
      () => [],
    );
    lastId = Math.max(lastId, all.at(-1)?.id ?? 0);
    const kept = all.map((photo) => ({ ...photo, isKept: true }));
    return [...kept, ...unkept]
      .filter((photo) => photo.owner === owner && !dropped.has(photo.id))
      .toSorted((a, b) => a.id - b.id);
  },

  /** Never fails. `gone` is called when nobody needs another copy any more. */
  async add(photo: NewPhoto, gone: () => void): Promise<void> {
    try {
      lastId = Number(await onDisk('readwrite', (photos) => photos.add(photo)));
      gone();
    } catch {
      // One that couldn't be kept comes behind the last one that was, and before the next.
      lastId += 0.001;
      unkept.push({ ...photo, id: lastId, isKept: false, gone });
    }
  },

  /** Never fails. */
  async drop({ id }: Pick<WaitingPhoto, 'id'>): Promise<void> {
    dropped.add(id);
    const at = unkept.findIndex((photo) => photo.id === id);
    if (at >= 0) unkept.splice(at, 1)[0]?.gone();
    else await onDisk('readwrite', (photos) => photos.delete(id)).catch(() => {});
  },
};

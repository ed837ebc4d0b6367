import { type Plugin, registerPlugin } from '@capacitor/core';
import type { Download, KeptFile } from './kept_files';

/** Tells how far a download is by the event "progress", with the number that it was given. */
interface KeptFiles extends Plugin {
  /** Its size; 0 where there is none. */
  find(file: { name: string }): Promise<{ size: number }>;
  read(part: { name: string; from: number; to: number }): Promise<{ piece: string }>;
  download(file: { id: number; url: string; name: string }): Promise<{ size: number }>;
  cancel(download: { id: number }): Promise<void>;
  remove(file: { name: string }): Promise<void>;
}

const files = registerPlugin<KeptFiles>('KeptFiles');

interface Progress {
  id: number;
  received: number;
  total: number;
}

const running = new Map<number, Download['onProgress']>();
let lastId = 0;

void files.addListener('progress', ({ id, received, total }: Progress) => {
  running.get(id)?.(received, total);
});

export const keptFiles = {
  async find(name: string): Promise<KeptFile | null> {
    const { size } = await files.find({ name });
    return size > 0 ? kept(name, size) : null;
  },

  async download(url: string, name: string, { signal, onProgress }: Download): Promise<KeptFile> {
    signal.throwIfAborted();
    const id = ++lastId;
    const cancel = () => void files.cancel({ id });
    running.set(id, onProgress);
    signal.addEventListener('abort', cancel);
    try {
      return kept(name, (await files.download({ id, url, name })).size);
    } finally {
      running.delete(id);
      signal.removeEventListener('abort', cancel);
    }
  },

  remove: (name: string): Promise<void> => files.remove({ name }),
};

const kept = (name: string, size: number): KeptFile => ({
  size,
  read: async (from, to) => {
    const { piece } = await files.read({ name, from, to });
    return Uint8Array.from(atob(piece), (letter) => letter.charCodeAt(0)).buffer;
  },
});

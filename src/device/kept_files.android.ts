import { Capacitor, type Plugin, registerPlugin } from '@capacitor/core';
import type { Download, KeptFile } from './kept_files';

/** Tells how far a download is by the event "progress", with the number that it was given. */
interface KeptFiles extends Plugin {
  /** Where it is; nothing where there is none. */
  find(file: { name: string }): Promise<{ path?: string }>;
  download(file: { id: number; url: string; name: string }): Promise<{ path: string }>;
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
    const { path } = await files.find({ name });
    return path ? kept(path) : null;
  },

  async download(url: string, name: string, { signal, onProgress }: Download): Promise<KeptFile> {
    signal.throwIfAborted();
    const id = ++lastId;
    const cancel = () => void files.cancel({ id });
    running.set(id, onProgress);
    signal.addEventListener('abort', cancel);
    try {
      return kept((await files.download({ id, url, name })).path);
    } finally {
      running.delete(id);
      signal.removeEventListener('abort', cancel);
    }
  },

  remove: (name: string): Promise<void> => files.remove({ name }),
};

/** The app serves the phone's files to its own page. */
const kept = (path: string): KeptFile => ({
  arrayBuffer: async () => (await fetch(Capacitor.convertFileSrc(path))).arrayBuffer(),
});

import { Capacitor, type Plugin, registerPlugin } from '@capacitor/core';
import { type Download, fetchFile } from './incoming_file';
import type { KeptFile } from './kept_files';

/** Tells how far a download is by the event "progress", with the number that it was given. */
interface KeptFiles extends Plugin {
  /** Where it is; nothing where there is none. */
  find(file: { name: string }): Promise<{ path?: string }>;
  /**
   * Where it is now; with `newer` nothing, unless the server has one. The code of a failure is "FULL" where
   * the phone has no room for it.
   */
  download(file: {
    id: number;
    url: string;
    name: string;
    newer: boolean;
  }): Promise<{ path?: string }>;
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

  download: async (url: string, name: string, download: Download): Promise<KeptFile> =>
    (await fetched(url, name, download, false))!,

  renew: (url: string, name: string, download: Download): Promise<KeptFile | null> =>
    fetched(url, name, download, true),

  remove: (name: string): Promise<void> => files.remove({ name }),
};

async function fetched(
  url: string,
  name: string,
  download: Download,
  newer: boolean,
): Promise<KeptFile | null> {
  const { signal, onProgress } = download;
  signal.throwIfAborted();
  const id = ++lastId;
  const cancel = () => void files.cancel({ id });
  running.set(id, onProgress);
  signal.addEventListener('abort', cancel);
  try {
    const { path } = await files.download({ id, url, name, newer });
    return path ? kept(path) : null;
  } catch (failure) {
    if ((failure as { code?: string }).code !== 'FULL') throw failure;
    return fetchFile(url, {}, download, ({ body }) => new Response(body).blob());
  } finally {
    running.delete(id);
    signal.removeEventListener('abort', cancel);
  }
}

/** The app serves the phone's files to its own page. */
const kept = (path: string): KeptFile => ({
  arrayBuffer: async () => (await fetch(Capacitor.convertFileSrc(path))).arrayBuffer(),
});

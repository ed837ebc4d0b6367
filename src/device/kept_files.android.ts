import { Capacitor, type Plugin, registerPlugin } from '@capacitor/core';
import { type Download, fetchFile } from './incoming_file';
import type { KeptFile } from './kept_files';

/** Where it is. An answer without anything in it arrives as undefined. */
type Place = { path?: string } | undefined;

/** Tells how far a download is by the event "progress", with the number that it was given. */
interface KeptFiles extends Plugin {
  /** Nothing where there is none. */
  find(file: { name: string }): Promise<Place>;
  /**
   * With `newer` nothing, unless the server has one. The code of a failure is "FULL" where the phone has
   * no room for it.
   */
  download(file: { id: number; url: string; name: string; newer: boolean }): Promise<Place>;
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
  find: async (name: string): Promise<KeptFile | null> => kept(await files.find({ name })),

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
    return kept(await files.download({ id, url, name, newer }));
  } catch (failure) {
    if ((failure as { code?: string }).code !== 'FULL') throw failure;
    return fetchFile(url, {}, download, ({ body }) => new Response(body).blob());
  } finally {
    running.delete(id);
    signal.removeEventListener('abort', cancel);
  }
}

/** The app serves the phone's files to its own page. */
function kept(place: Place): KeptFile | null {
  const path = place?.path;
  if (!path) return null;
  return { arrayBuffer: async () => (await fetch(Capacitor.convertFileSrc(path))).arrayBuffer() };
}

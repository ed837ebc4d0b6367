import type { Download } from '../../device/kept_files';

/** A file that is being looked up or fetched, for all who wait for it. */
interface Coming<T> {
  file: Promise<T>;
  line: AbortController;
  hearers: Set<Download['onProgress']>;
  /** What they heard last. */
  told: [received: number, total: number];
}

/**
 * Who asks for a file that is on its way waits for the same, which ends early only when the last of them
 * has left.
 */
export class SharedDownloads<T> {
  readonly #coming = new Map<string, Coming<T>>();

  async get(
    name: string,
    { signal, onProgress }: Download,
    fetch: (download: Download) => Promise<T>,
  ): Promise<T> {
    signal.throwIfAborted();
    const now = this.#coming.get(name);
    const { file, line, hearers, told } =
      now && !now.line.signal.aborted ? now : this.#ask(name, fetch, now);
    const leave = () => {
      hearers.delete(onProgress);
      if (hearers.size === 0) line.abort(signal.reason);
    };
    hearers.add(onProgress);
    signal.addEventListener('abort', leave);
    if (told[0] > 0) onProgress(...told);
    try {
      return await file;
    } finally {
      hearers.delete(onProgress);
      signal.removeEventListener('abort', leave);
    }
  }

  #ask(
    name: string,
    fetch: (download: Download) => Promise<T>,
    before: Coming<T> | undefined,
  ): Coming<T> {
    const line = new AbortController();
    const hearers: Coming<T>['hearers'] = new Set();
    const told: Coming<T>['told'] = [0, 0];
    const onProgress: Download['onProgress'] = (...now) => {
      told.splice(0, 2, ...now);
      for (const hear of [...hearers]) hear(...now);
    };
    const find = async () => {
      // Whoever was left alone with it may still be putting it away.
      await before?.file.catch(() => {});
      return fetch({ signal: line.signal, onProgress });
    };
    const asked = { file: find(), line, hearers, told };
    this.#coming.set(name, asked);
    const end = () => {
      if (this.#coming.get(name) === asked) this.#coming.delete(name);
    };
    asked.file.then(end, end);
    return asked;
  }
}

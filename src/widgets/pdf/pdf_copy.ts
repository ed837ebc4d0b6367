import { type Download, type KeptFile, keptFiles } from '../../device/kept_files';

/** A file that is being looked up or fetched, for all who wait for it. */
interface Coming {
  file: Promise<KeptFile>;
  line: AbortController;
  hearers: Set<Download['onProgress']>;
  /** What they heard last. */
  told: [received: number, total: number];
}

const coming = new Map<string, Coming>();

/**
 * The device's own copy of the file at an address; fetched first where there is none. Who asks for one
 * that is on its way waits for the same, which ends early only when the last of them has left.
 */
export async function localCopy(url: string, download: Download): Promise<KeptFile> {
  const { signal, onProgress } = download;
  const name = await nameOf(url);
  signal.throwIfAborted();
  const now = coming.get(name);
  const { file, line, hearers, told } = now && !now.line.signal.aborted ? now : ask(url, name, now);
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

/** For a copy that is of no use: the next one who asks has it fetched anew. */
export async function dropCopy(url: string): Promise<void> {
  await keptFiles.remove(await nameOf(url));
}

function ask(url: string, name: string, before: Coming | undefined): Coming {
  const line = new AbortController();
  const hearers: Coming['hearers'] = new Set();
  const told: Coming['told'] = [0, 0];
  const onProgress: Download['onProgress'] = (...now) => {
    told.splice(0, 2, ...now);
    for (const hear of [...hearers]) hear(...now);
  };
  const find = async () => {
    // Whoever was left alone with it may still be putting it away.
    await before?.file.catch(() => {});
    const kept = await keptFiles.find(name);
    return kept ?? keptFiles.download(url, name, { signal: line.signal, onProgress });
  };
  const asked = { file: find(), line, hearers, told };
  coming.set(name, asked);
  const end = () => {
    if (coming.get(name) === asked) coming.delete(name);
  };
  asked.file.then(end, end);
  return asked;
}

/** Every address has a name of its own, the same at every start. */
async function nameOf(url: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(url));
  const digits = Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0'));
  return `${digits.join('')}.pdf`;
}

import { type Download, type KeptFile, keptFiles } from '../../device/kept_files';
import { SharedDownloads } from './shared_downloads';

interface Copy {
  file: KeptFile;
  /** It was there already: the server may have a newer one by now. */
  wasKept: boolean;
}

const copies = new SharedDownloads<Copy>();
const newer = new SharedDownloads<KeptFile | null>();

/** The device's own copy of the file at an address; fetched first where there is none. */
export async function localCopy(url: string, download: Download): Promise<Copy> {
  const name = await nameOf(url);
  return copies.get(name, download, async (line) => {
    const kept = await keptFiles.find(name);
    return { file: kept ?? (await keptFiles.download(url, name, line)), wasKept: kept !== null };
  });
}

/** The file that has taken the place of a kept one on the server, and from now on here; else nothing. */
export async function newerCopy(url: string, download: Download): Promise<KeptFile | null> {
  const name = await nameOf(url);
  return newer.get(name, download, (line) => keptFiles.renew(url, name, line));
}

/** For a copy that is of no use: the next one who asks has it fetched anew. */
export async function dropCopy(url: string): Promise<void> {
  await keptFiles.remove(await nameOf(url));
}

/** Every address has a name of its own, the same at every start. */
async function nameOf(url: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(url));
  const digits = Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0'));
  return `${digits.join('')}.pdf`;
}

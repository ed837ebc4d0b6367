import { type LoadedImage, loadImage } from '../../api/images';

/** So many photos are held: those of a long script. */
const HELD = 40;

interface Photo {
  src: string;
  /** Keeps the browser from fetching it anew. */
  image: HTMLImageElement;
  release: LoadedImage['release'];
}

/** The one used last stands at the end. */
const photos = new Map<string, Promise<Photo>>();
const ready = new Map<string, string>();

async function load(url: string): Promise<Photo> {
  const { src, release } = await loadImage(url);
  const image = new Image();
  image.src = src;
  try {
    await image.decode();
  } catch (error) {
    release();
    throw error;
  }
  return { src, image, release };
}

function forget(url: string): void {
  const photo = photos.get(url);
  photos.delete(url);
  ready.delete(url);
  photo?.then(({ release }) => release()).catch(() => {});
}

/** The source of a photo that is there already. */
export const readyPhoto = (url: string): string | null => ready.get(url) ?? null;

/** The source of a page's photo, once it can be shown. One that failed is fetched anew next time. */
export async function photoOf(url: string): Promise<string> {
  const photo = photos.get(url) ?? load(url);
  photos.delete(url);
  photos.set(url, photo);
  for (const old of [...photos.keys()].slice(0, -HELD)) forget(old);
  try {
    const { src } = await photo;
    if (photos.get(url) === photo) ready.set(url, src);
    return src;
  } catch (error) {
    if (photos.get(url) === photo) forget(url);
    throw error;
  }
}

async function loadInTurn(urls: readonly string[], goesOn: () => boolean): Promise<void> {
  for (const url of urls) {
    if (!goesOn()) return;
    await photoOf(url).catch(() => {});
  }
}

let run = 0;

/** Fetches a script's photos before they are asked for, in place of those of an earlier script. */
export function loadPhotosAhead(urls: readonly string[]): Promise<void> {
  run += 1;
  const own = run;
  return loadInTurn(urls, () => own === run);
}

/** Fetches the photos beside the one that is shown, once that is there. */
export const loadPhotosAround = (urls: readonly string[], at: number): Promise<void> =>
  loadInTurn(
    [at, at + 1, at - 1].flatMap((near) => urls[near] ?? []),
    () => true,
  );

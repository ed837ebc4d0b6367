import { type LoadedImage, loadImage } from '../../api/images';

/** How many photos are kept: enough for a long script. */
const HELD = 40;

interface Photo {
  src: string;
  /** Held so that the browser doesn't fetch the photo anew. */
  image: HTMLImageElement;
  release: LoadedImage['release'];
}

/** The photos by address, the one used last at the end. */
const photos = new Map<string, Promise<Photo>>();
/** The sources of those that have been loaded, for who can't wait for a promise. */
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

/** The source of a photo that has been loaded; null for any other. */
export const readyPhoto = (url: string): string | null => ready.get(url) ?? null;

/** Loads a page's photo and answers its source. A photo that failed is fetched anew the next time. */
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

/** Loads photos that will be wanted soon, one after the other. The next call stops this one. */
export function loadPhotosAhead(urls: readonly string[]): Promise<void> {
  run += 1;
  const own = run;
  return loadInTurn(urls, () => own === run);
}

/** Loads the photo that is shown, then those of the next page and the one before. */
export const loadPhotosAround = (urls: readonly string[], at: number): Promise<void> =>
  loadInTurn(
    [at, at + 1, at - 1].flatMap((near) => urls[near] ?? []),
    () => true,
  );

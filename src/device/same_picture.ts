/** Pictures are compared at this size, in pixels each way: lines of writing can still be told apart. */
const SIDE = 160;

/** How far, of 255, the greys of two pictures may be apart on average when one is the other compressed anew. */
const ALIKE = 2;

/** Longer than this nobody waits for the picture, in milliseconds. */
const LIMIT = 15_000;

/**
 * Whether the picture at this address is this photo, be it that the backend has compressed it anew. Null
 * where nobody can tell.
 */
export async function isSamePicture(address: string, photo: Blob): Promise<boolean | null> {
  try {
    const reply = await fetch(address, { signal: AbortSignal.timeout(LIMIT) });
    if (!reply.ok) return null;
    const [one, other] = await Promise.all([reply.blob(), photo].map(look));
    if (Math.abs(one!.shape / other!.shape - 1) > 0.01) return false;
    const apart = one!.greys.reduce((sum, grey, at) => sum + Math.abs(grey - other!.greys[at]!), 0);
    return apart / one!.greys.length < ALIKE;
  } catch {
    return null;
  }
}

async function look(picture: Blob | Promise<Blob>) {
  const whole = await createImageBitmap(await picture);
  const shape = whole.width / whole.height;
  const context = new OffscreenCanvas(SIDE, SIDE).getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(whole, 0, 0, SIDE, SIDE);
  whole.close();
  const { data } = context.getImageData(0, 0, SIDE, SIDE);
  return { shape, greys: data.filter((_, at) => at % 4 === 1) };
}

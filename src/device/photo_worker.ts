/** Photos of paper are read well at this size. */
const LONGEST = 1600;
const QUALITY = 0.72;

/** Turned upright as the photo itself says, and never enlarged. */
async function shrink(photo: Blob): Promise<Blob> {
  const whole = await createImageBitmap(photo);
  const scale = Math.min(1, LONGEST / Math.max(whole.width, whole.height));
  const [width, height] = [whole.width, whole.height].map((side) =>
    Math.max(1, Math.round(side * scale)),
  ) as [number, number];
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  // What is transparent is paper.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(whole, 0, 0, width, height);
  whole.close();
  return canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
}

self.onmessage = async ({ data }: MessageEvent<Blob>) =>
  self.postMessage(await shrink(data).catch(() => null));

/** Kept, so that the browser holds on to them until they are shown. */
const images = new Map<string, HTMLImageElement>();

/** Fetches an image ahead, after what the person waits for. Answers whether it can be drawn. */
export function warmImage(address: string): Promise<boolean> {
  const image = images.get(address) ?? new Image();
  if (!image.src) {
    image.fetchPriority = 'low';
    image.src = address;
    images.set(address, image);
  }
  return image.decode().then(
    () => true,
    () => false,
  );
}

import PhotoWorker from './photo_worker?worker&inline';

/**
 * A photo as a JPEG of at most 1600 by 1600 pixels, upright. One that the browser can't read stays
 * as it is: the backend may know its kind.
 */
export async function smallPhoto(photo: Blob, name: string): Promise<File> {
  const small = await shrink(photo);
  return small
    ? new File([small], name.replace(/(\.\w+)?$/, '.jpg'), { type: small.type })
    : new File([photo], name, { type: photo.type });
}

/** In a worker of its own, which takes the memory for the whole photo with it. */
function shrink(photo: Blob): Promise<Blob | null> {
  const worker = new PhotoWorker();
  return new Promise<Blob | null>((resolve) => {
    worker.onmessage = ({ data }: MessageEvent<Blob | null>) => resolve(data);
    worker.onerror = () => resolve(null);
    worker.postMessage(photo);
  }).finally(() => worker.terminate());
}

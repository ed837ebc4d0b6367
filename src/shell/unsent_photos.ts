import { photosWait } from '../written/photos/photos_wait';

/** What a student photographed before a restart, and has not arrived, goes out whatever page is opened. */
export async function sendUnsentPhotos(): Promise<void> {
  if (!(await photosWait())) return;
  const { takeUpPhotos } = await import('../written/photos/outboxes');
  await takeUpPhotos();
}

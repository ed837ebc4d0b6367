import { loadCode } from '../../kit/page/lazy_code';
import workerFile from './pdf_worker.ts?worker&url';

export const loadLibrary = () => loadCode(() => import('./pdf_library'));

/** The library's other half, on a thread of its own. */
export const startWorker = () => new Worker(workerFile, { type: 'module' });

/** The worker's file is on its way, or has come. */
let isFetched = false;

/** Where PDFs are chosen, one is opened next: on a thin line its first page would wait for the code. */
export function fetchPdfCode(): void {
  loadLibrary().catch(() => {});
  if (isFetched) return;
  isFetched = true;
  fetch(workerFile, { priority: 'low' })
    .then((file) => file.arrayBuffer())
    .catch(() => {
      isFetched = false;
    });
}

import type { Download } from '../../device/kept_files';
import { withLimit } from '../../util/failure';
import { loadLibrary, startWorker } from './pdf_code';
import { dropCopy, localCopy } from './pdf_copy';
import { type OpenPdf, PdfPinchView } from './pdf_pinch_view';

/**
 * The one way in which a PDF is shown inside a page. It fills the box that its caller gives it. The
 * file is fetched once, and read from the device from then on; its address gets no sign-in token.
 */
export const inlinePdfView = (url: string) => (
  <PdfPinchView key={url} opener={(download) => openCopy(url, download)} />
);

async function openCopy(url: string, download: Download): Promise<OpenPdf> {
  // Both halves of the library come while the file does.
  const worker = startWorker();
  const lost = new Promise<never>((_, reject) => {
    worker.onerror = () => reject(new Error('no worker'));
  });
  try {
    const reading = localCopy(url, download).then((file) => file.arrayBuffer());
    const all = Promise.all([loadLibrary(), reading]);
    const [{ openPdf }, data] = await Promise.race([all, lost]);
    const opening = openPdf(data, worker).catch(async (failure) => {
      // A network that wants a sign-in first answers with its own page: that must not stay.
      await dropCopy(url).catch(() => {});
      throw failure;
    });
    const document = await Promise.race([opening, lost]);
    const close = () => {
      // It puts its fonts away before.
      const ended = withLimit(document.loadingTask.destroy(), 5000).catch(() => {});
      void ended.then(() => worker.terminate());
    };
    return { document, close };
  } catch (failure) {
    worker.terminate();
    throw failure;
  }
}

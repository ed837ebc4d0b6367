import type { Download } from '../../device/kept_files';
import { loadCode } from '../../kit/page/lazy_code';
import { dropCopy, localCopy } from './pdf_copy';
import type { PdfDocument } from './pdf_library';
import { PdfPinchView } from './pdf_pinch_view';

/**
 * The one way in which a PDF is shown inside a page. It fills the box that its caller gives it. The
 * file is fetched once, and read from the device from then on; its address gets no sign-in token.
 */
export const inlinePdfView = (url: string) => (
  <PdfPinchView key={url} opener={(download) => openCopy(url, download)} />
);

async function openCopy(url: string, download: Download): Promise<PdfDocument> {
  const [{ openPdf }, file] = await Promise.all([loadLibrary(), localCopy(url, download)]);
  try {
    return await openPdf(file);
  } catch (failure) {
    // A network that wants a sign-in first answers with its own page: that must not stay.
    await dropCopy(url).catch(() => {});
    throw failure;
  }
}

/** It comes while the file does. */
const loadLibrary = () =>
  loadCode(async () => {
    const library = await import('./pdf_library');
    await library.bringWorker();
    return library;
  });

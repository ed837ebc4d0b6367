import type { KeptFile } from '../../device/kept_files';
import { withLimit } from '../../util/failure';
import { OpeningPdf, type OpenPdf } from './opening_pdf';
import { loadLibrary, startWorker } from './pdf_code';
import { dropCopy, localCopy, newerCopy } from './pdf_copy';

/**
 * The one way in which a PDF is shown inside a page. It fills the box that its caller gives it. The
 * file is fetched once, and read from the device from then on, until the server has a newer one; its
 * address gets no sign-in token.
 */
export const inlinePdfView = (url: string) => (
  <OpeningPdf
    key={url}
    opener={async (download, show) => {
      let isOld = false;
      const copy = localCopy(url, download).then(({ file, wasKept }) => {
        isOld = wasKept;
        return file;
      });
      show(await openFile(copy, url));
      // Nobody waits for a newer one.
      const quiet = { ...download, onProgress: () => {} };
      const newer = isOld && (await newerCopy(url, quiet).catch(() => null));
      if (newer) show(await openFile(Promise.resolve(newer), url));
    }}
  />
);

async function openFile(file: Promise<KeptFile>, url: string): Promise<OpenPdf> {
  // Both halves of the library come while the file does.
  const worker = startWorker();
  const lost = new Promise<never>((_, reject) => {
    worker.onerror = () => reject(new Error('no worker'));
  });
  try {
    const reading = file.then((file) => file.arrayBuffer());
    const all = Promise.all([loadLibrary(), reading]);
    const [{ openPdf }, data] = await Promise.race([all, lost]);
    const opening = openPdf(data, worker).catch(async (failure) => {
      // A network that wants a sign-in first answers with its own page: that must not stay.
      await dropCopy(url).catch(() => {});
      throw failure;
    });
    const document = await Promise.race([opening, lost]);
    const close = () => {
      // The library first gives back the document's fonts, for which it needs its other half.
      const ended = withLimit(document.loadingTask.destroy(), 5000).catch(() => {});
      void ended.then(() => worker.terminate());
    };
    return { document, close };
  } catch (failure) {
    worker.terminate();
    throw failure;
  }
}

import workerFile from '../../src/widgets/pdf/pdf_worker.ts?worker&url';

/** How long the library alone takes, from its loading until a file's first page is drawn so wide. */
const millisecondsFor = async (file: string, width: number): Promise<number> => {
  const data = await (await fetch(file)).arrayBuffer();
  const start = performance.now();
  const { getDocument, GlobalWorkerOptions } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  GlobalWorkerOptions.workerSrc = workerFile;
  const page = await (await getDocument({ data }).promise).getPage(1);
  const viewport = page.getViewport({ scale: width / page.getViewport({ scale: 1 }).width });
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: viewport.width, height: viewport.height });
  await page.render({ canvas, viewport }).promise;
  document.body.append(canvas);
  return performance.now() - start;
};

Object.assign(window, { millisecondsFor });

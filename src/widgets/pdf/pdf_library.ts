import {
  getDocument,
  type PDFDocumentProxy,
  PDFWorker,
  version,
} from 'pdfjs-dist/legacy/build/pdf.mjs';

export type PdfDocument = PDFDocumentProxy;

/** What documents ask for that don't bring their own; the build puts it there. */
const SUPPLIES = new URL(`${import.meta.env.BASE_URL}assets/pdf-${version}/`, location.href).href;

/**
 * Opens a file with the library's other half, which the caller has started. It wants the file whole: it
 * looks at every page's entry first, and these stand all over it.
 */
export async function openPdf(data: ArrayBuffer, port: Worker): Promise<PdfDocument> {
  const document = await getDocument({
    data,
    worker: PDFWorker.create({ port }),
    isEvalSupported: false,
    cMapUrl: `${SUPPLIES}cmaps/`,
    standardFontDataUrl: `${SUPPLIES}standard_fonts/`,
    wasmUrl: `${SUPPLIES}wasm/`,
    iccUrl: `${SUPPLIES}iccs/`,
  }).promise;
  // Asked for at once, while the view makes room for it.
  void document.getPage(1).catch(() => {});
  return document;
}

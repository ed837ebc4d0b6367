import {
  getDocument,
  type PDFDocumentProxy,
  PDFWorker,
  version,
} from 'pdfjs-dist/legacy/build/pdf.mjs';
import type { KeptFile } from '../../device/kept_files';

export type PdfDocument = PDFDocumentProxy;

/** What documents ask for that don't bring their own; the build puts it there. */
const SUPPLIES = new URL(`${import.meta.env.BASE_URL}assets/pdf-${version}/`, location.href).href;

/** Reads a file with the library's other half, which the caller has started. */
export async function openPdf(file: KeptFile, port: Worker): Promise<PdfDocument> {
  return getDocument({
    // Whole: the library looks at every page's entry first, and these stand all over the file.
    data: await file.arrayBuffer(),
    worker: PDFWorker.create({ port }),
    isEvalSupported: false,
    cMapUrl: `${SUPPLIES}cmaps/`,
    standardFontDataUrl: `${SUPPLIES}standard_fonts/`,
    wasmUrl: `${SUPPLIES}wasm/`,
    iccUrl: `${SUPPLIES}iccs/`,
  }).promise;
}

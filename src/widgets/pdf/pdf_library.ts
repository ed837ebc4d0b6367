import {
  GlobalWorkerOptions,
  getDocument,
  PDFDataRangeTransport,
  type PDFDocumentProxy,
  version,
} from 'pdfjs-dist/legacy/build/pdf.mjs';
import type { KeptFile } from '../../device/kept_files';
import { fetchFile } from '../../kit/page/careful_import';
import workerFile from './pdf_worker.ts?worker&url';

export type PdfDocument = PDFDocumentProxy;

/** So much is read at a time. */
const PIECE = 256 * 1024;

/** What documents ask for that don't bring their own; the build puts it there. */
const SUPPLIES = new URL(`${import.meta.env.BASE_URL}assets/pdf-${version}/`, location.href).href;

GlobalWorkerOptions.workerSrc = workerFile;
let worker: Promise<void> | undefined;

/** A browser starts no worker whose file was lost on the way, and never asks for it again. */
export async function bringWorker(): Promise<void> {
  worker ??= fetchFile(new URL(workerFile, location.href).href);
  try {
    await worker;
  } catch (failure) {
    worker = undefined;
    throw failure;
  }
}

/** Only what is looked at is read from the file. */
export async function openPdf(file: KeptFile): Promise<PdfDocument> {
  const reading = new Reading(file);
  const task = getDocument({
    range: reading,
    rangeChunkSize: PIECE,
    disableAutoFetch: true,
    disableStream: true,
    isEvalSupported: false,
    cMapUrl: `${SUPPLIES}cmaps/`,
    standardFontDataUrl: `${SUPPLIES}standard_fonts/`,
    wasmUrl: `${SUPPLIES}wasm/`,
    iccUrl: `${SUPPLIES}iccs/`,
  });
  try {
    return await Promise.race([task.promise, reading.failed]);
  } catch (failure) {
    void task.destroy();
    throw failure;
  }
}

class Reading extends PDFDataRangeTransport {
  readonly failed: Promise<never>;
  #fail = (_reason: unknown): void => {};

  constructor(private readonly file: KeptFile) {
    super(file.size, null);
    this.failed = new Promise((_, reject) => {
      this.#fail = reject;
    });
    // Later on there is nobody to hear of it.
    this.failed.catch(() => {});
  }

  override requestDataRange(from: number, to: number): void {
    this.file
      .read(from, to)
      .then((piece) => this.onDataRange(from, new Uint8Array(piece)), this.#fail);
  }
}

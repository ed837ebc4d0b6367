/** The library's other half reads files on a thread of its own. */
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';

import './pdf_view.css';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Download } from '../../device/kept_files';
import { Column } from '../../kit/look/layout';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { pdfMb } from './file_size';
import type { PdfDocument } from './pdf_library';
import { PdfPages } from './pdf_pages';

export interface OpenPdf {
  document: PdfDocument;
  /** Frees what it takes. Whoever asked for it does so in the end. */
  close(): void;
}

/** Shows the document as soon as it is there, and again where a newer one has taken its place. */
type PdfOpener = (download: Download, show: (pdf: OpenPdf) => void) => Promise<void>;

/** A document's pages, once `opener` has it. It asks once, for as long as it is shown. */
export function OpeningPdf({ opener }: { opener: PdfOpener }) {
  const [document, setDocument] = useState<PdfDocument | null>(null);
  const [failed, setFailed] = useState(false);
  const [[received, total], setProgress] = useState([0, 0]);
  const open = useEffectEvent((signal: AbortSignal, show: (pdf: OpenPdf) => void) =>
    opener({ signal, onProgress: (...now) => setProgress(now) }, show),
  );

  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    let shown: OpenPdf | null = null;
    const show = (pdf: OpenPdf) => {
      // It may have opened only after the view has gone.
      if (signal.aborted) return pdf.close();
      const before = shown;
      shown = pdf;
      setDocument(pdf.document);
      before?.close();
    };
    open(signal, show).catch(() => !signal.aborted && !shown && setFailed(true));
    return () => {
      leaving.abort();
      shown?.close();
    };
  }, []);

  return (
    <div className="pdf-view">
      {document ? (
        <PdfPages document={document} />
      ) : (
        <div className="pdf-waiting">
          {failed ? (
            <Text align="center" color="muted">
              পিডিএফটি খোলা গেল না। ইন্টারনেট দেখে আবার চেষ্টা করুন।
            </Text>
          ) : (
            <Column gap={12} align="center" width="100%" maxWidth={320}>
              <ProgressBar value={total > 0 ? received / total : null} label="পিডিএফ নামছে" />
              <Text note align="center">
                {total > 0 ? `${pdfMb(received)} / ${pdfMb(total)} নামছে…` : 'পিডিএফ নামছে…'}
              </Text>
            </Column>
          )}
        </div>
      )}
    </div>
  );
}

/*
 * Shows one PDF in a page of the client and reports the reading to the backend. The document comes
 * as the list had it and isn't loaded again: its title heads the page, its id gives the file's
 * address, and its flags decide between a download button and a label with a lock. The button goes
 * through `downloadDocument`, which tests the same flags once more and counts the download.
 */
import { Download, Lock } from 'lucide-react';
import { useEffect } from 'react';
import { Api } from '../api/api';
import { DocumentApi } from '../api/document_calls';
import { IconButton } from '../kit/look/button';
import { Box, Column } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { asRecords, asText, type RecordMap } from '../util/parse';
import { inlinePdfView } from '../widgets/pdf/inline_pdf_view';
import { canDownloadDoc, downloadDocument } from './open_document';

interface Props {
  /** As the lists have it. */
  doc: RecordMap;
}

/** One PDF of the library, read inside the client. Every opening counts as a reading. */
export function PdfReaderScreen({ doc }: Props) {
  const { id } = doc;
  // Bound to the id, so that rendering the page again doesn't count as another reading.
  useEffect(() => {
    void DocumentApi.docHit(id, 'view');
  }, [id]);
  return (
    <Page
      title={asText(doc.title)}
      fill
      clear
      actions={
        canDownloadDoc(doc) ? (
          <IconButton
            icon={<Download />}
            label="ডাউনলোড"
            onPress={async () => downloadDocument(doc)}
          />
        ) : (
          <Box margin={[0, 8]}>
            <Pill icon={<Lock size={13} />}>শুধু পড়া যাবে</Pill>
          </Box>
        )
      }
    >
      <Column grow background="nav">
        {inlinePdfView(Api.I.docFileUrl(id))}
      </Column>
    </Page>
  );
}

// The whole document is saved, not just its id, because title and flags are read from it and
// nothing here could load them.
PdfReaderScreen.resumeAs = ({ doc }: Props) => ({ doc });
PdfReaderScreen.resumeFrom = (saved: SavedArgs) => {
  // Put into a list to pass through `asRecords`. Where no record comes out of it, the answer is
  // null in place of props.
  const [doc] = asRecords([saved.value('doc')]);
  return doc ? { doc } : null;
};

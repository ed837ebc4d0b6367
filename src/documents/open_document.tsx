import { Api } from '../api/api';
import { DocumentApi } from '../api/document_calls';
import { openOutside } from '../device/links';
import { outsideAddress } from '../device/outside_address';
import { showSnack } from '../kit/layers/messenger';
import type { PageRoute } from '../kit/page/navigator';
import { DocumentViewScreen, PdfReaderScreen } from '../pages';
import { asFlag, asText, type RecordMap } from '../util/parse';

/**
 * What a tap on a document's card or row does: a PDF opens in the client's own reader. The promise ends
 * when the person is back.
 */
export async function openPdfDocument(page: PageRoute, document: RecordMap): Promise<void> {
  const isHere = document.kind === 'pdf' && asFlag(document.has_file);
  if (isHere) await page.push(<PdfReaderScreen doc={document} />);
  else await openDocument(page, document);
}

/** Texts and pictures have a page of their own; links and files of other kinds open outside. */
async function openDocument(page: PageRoute, document: RecordMap): Promise<void> {
  const { id, kind } = document;
  if (kind === 'text' || kind === 'image') {
    await page.push(<DocumentViewScreen id={id} title={asText(document.title)} />);
    return;
  }
  const file = asFlag(document.has_file) ? Api.I.docFileUrl(id) : '';
  const address = kind === 'link' ? asText(document.url) : file;
  if (address === '') showSnack('ফাইলটি এখনো যোগ করা হয়নি');
  else if (!opened(address)) showSnack('খোলা যায়নি');
}

export const canDownloadDoc = (document: RecordMap): boolean =>
  asFlag(document.has_file) && document.is_downloadable !== false;

/** The browser, or the phone, loads the file. It is counted as soon as it is asked to. */
export function downloadDocument(document: RecordMap): void {
  const { id } = document;
  if (!asFlag(document.has_file)) {
    showSnack('এই আইটেমে ডাউনলোডযোগ্য ফাইল নেই');
  } else if (document.is_downloadable === false) {
    showSnack('এই ফাইলটি শুধু পড়ার জন্য — ডাউনলোড করা যাবে না');
  } else {
    void DocumentApi.docHit(id, 'download');
    const address = Api.I.docFileUrl(id, { download: true });
    if (!opened(address)) showSnack('ডাউনলোড শুরু করা গেল না');
  }
}

/** An address that leads nowhere is the library's fault: who looks after it hears of it. */
function opened(address: string): boolean {
  if (outsideAddress(address) === null) reportError(new TypeError(`no address: ${address}`));
  return openOutside(address);
}

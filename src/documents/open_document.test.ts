/*
 * Checks where a tap on a document leads, what is said when it leads nowhere, and which downloads
 * are counted. The page, the window, the error report and the backend's counter are replaced by
 * fakes that note what reaches them. The tests share these notes, so they are emptied before each
 * one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../api/api';
import { currentSnack } from '../kit/layers/messenger';
import type { PageRoute } from '../kit/page/navigator';
import { DocumentViewScreen, PdfReaderScreen } from '../pages';
import { canDownloadDoc, downloadDocument, openPdfDocument } from './open_document';

/**
 * A browser gives back the new window, or null where it opened none. The fake opens one unless a
 * test says otherwise.
 */
const open = vi.fn((_url: string): object | null => ({}));
vi.stubGlobal('window', { open });
const reportError = vi.fn();
vi.stubGlobal('reportError', reportError);

const hits: string[] = [];
// Vitest moves this call above the imports. That works with `hits` because it is only read when
// `docHit` runs, long after it is set.
vi.mock('../api/document_calls', () => ({
  DocumentApi: { docHit: async (id: number, action: string) => void hits.push(`${action} ${id}`) },
}));

let pushed: unknown;
/**
 * Notes only which component was pushed, which is enough to tell the pages apart.
 */
const page = {
  push: async (view: { type: unknown }) => {
    pushed = view.type;
  },
} as unknown as PageRoute;

const said = () => currentSnack.now?.text;

beforeEach(() => {
  currentSnack.now = null;
  pushed = undefined;
  hits.length = 0;
  // Forgets the calls of the fakes, on which `lastCall` and the counts below depend.
  vi.clearAllMocks();
});

const file = Api.I.docFileUrl(4);

test.each<[what: string, document: object, opens: unknown]>([
  ['a PDF', { kind: 'pdf', has_file: true }, PdfReaderScreen],
  ['a PDF without its file', { kind: 'pdf', has_file: false }, 'ফাইলটি এখনো যোগ করা হয়নি'],
  ['a text', { kind: 'text' }, DocumentViewScreen],
  ['a picture', { kind: 'image', has_file: true }, DocumentViewScreen],
  ['a link', { kind: 'link', url: 'https://example.com/a' }, 'https://example.com/a'],
  ['a link to nowhere', { kind: 'link', has_file: true }, 'ফাইলটি এখনো যোগ করা হয়নি'],
  ['another file', { kind: 'zip', has_file: true }, file],
])('%s opens where it belongs', async (_, document, opens) => {
  await openPdfDocument(page, { id: 4, ...document });
  // The first trace that is found is compared: the page pushed, else the address opened, else the
  // text said. A PDF without its file leaves only the text, a link only its address.
  expect(pushed ?? open.mock.lastCall?.[0] ?? said()).toBe(opens);
});

test.each(['exa mple', 'javascript:alert(1)'])(
  '%j is no address: the student reads it, and so do we',
  async (url) => {
    await openPdfDocument(page, { id: 4, kind: 'link', url });
    expect(said()).toBe('খোলা যায়নি');
    // Told once to whoever looks after the library, besides the text that the person reads.
    expect(reportError).toHaveBeenCalledOnce();
    expect(open).not.toHaveBeenCalled();
  },
);

test('a download is counted, also where nothing opens; only what may be downloaded is', () => {
  const whole = { id: 4, has_file: true };
  expect(canDownloadDoc(whole)).toBe(true);
  downloadDocument(whole);
  expect(open).toHaveBeenLastCalledWith(`${file}?dl=1`, '_blank');
  // Holds for the next call only: this download opens nothing, yet it is the second of the two
  // hits below.
  open.mockReturnValueOnce(null);
  downloadDocument(whole);
  expect(said()).toBe('ডাউনলোড শুরু করা গেল না');
  expect(hits).toEqual(['download 4', 'download 4']);

  const readOnly = { ...whole, is_downloadable: false };
  // The number 1 isn't taken for a flag that is set, so this document counts as one without a
  // file.
  const missing = { ...whole, has_file: 1 };
  expect([readOnly, missing].map(canDownloadDoc)).toEqual([false, false]);
  downloadDocument(readOnly);
  expect(said()).toBe('এই ফাইলটি শুধু পড়ার জন্য — ডাউনলোড করা যাবে না');
  downloadDocument(missing);
  expect(said()).toBe('এই আইটেমে ডাউনলোডযোগ্য ফাইল নেই');
  // Still the two from before: a download that is refused never reaches the counter.
  expect(hits).toHaveLength(2);
});

/*
 * Checks the sorting of picked files, their titles, the progress fraction and whole runs of a
 * batch. The runs go through the real calls on a scripted API, whose answers are used up in order,
 * so a request more or less shifts all that follow. Both the final state and the requests that
 * went out are compared.
 */
import { expect, test, vi } from 'vitest';
import { documentsDeskCalls } from '../../../api/desks/documents_calls';
import { scripted } from '../../../api/scripted';
import { fraction, PdfBatch } from './pdf_batch';
import { sorted, titleOf } from './picked_files';

/**
 * The content stays three bytes; an own `size` property hides the real one, so limits can be
 * tested without large files.
 */
function fileOf(name: string, size = 3): File {
  const file = new File(['abc'], name);
  return Object.defineProperty(file, 'size', { value: size });
}

test('only PDFs that hold something, and not too much, go up', async () => {
  // With a limit of 4, the 3 bytes of a.PDF fit and the 5 of d.pdf don't.
  const files = [fileOf('a.PDF'), fileOf('b.txt'), fileOf('c.pdf', 0), fileOf('d.pdf', 5)];
  const { batch, tooLarge, unfit } = await sorted(files, 4);
  const names = [batch, tooLarge, unfit].map((some) => some.map(({ name }) => name));
  expect(names).toEqual([['a.PDF'], ['d.pdf'], ['b.txt', 'c.pdf']]);
});

test.each([
  ['Bank_Job_2023.PDF', 'Bank Job 2023'],
  ['.pdf', '.pdf'],
  ['_.pdf', '_.pdf'],
])('%s is called %s', (name, title) => expect(titleOf(name)).toBe(title));

test('the bar runs through all files, each with an equal share', () => {
  const progress = { index: 1, count: 4, name: '', sent: 5, size: 10 };
  // One file is done and half of the second: (1 + 5 / 10) / 4 = 0.375.
  expect(fraction(progress)).toBe(0.375);
  expect(fraction({ ...progress, size: 0 })).toBe(0.25);
  expect(fraction({ ...progress, count: 0 })).toBe(0);
});

test('one that fails stops none of the others, and alone is sent again', async () => {
  // The three answers that one file needs: a token, the received bytes, the saved document.
  const good = [{ json: { token: 'T' } }, { json: { received: 3 } }, { json: {} }];
  const full = { status: 422, json: { message: 'জায়গা নেই।' } };
  // The first run takes seven answers: three for a, the refusal for b's first request, three for
  // c. The rest is for the second run.
  const { api, sent, requests } = scripted(...good, full, ...good, { json: [] }, ...good);
  const folder = { id: 5, category: 'misc', documents: [] };
  const files = ['a.pdf', 'b.pdf', 'c.pdf'].map((name) => fileOf(name));
  const batch = new PdfBatch(files, folder, false, documentsDeskCalls(api));
  await batch.run();
  expect(batch.state.now).toEqual({
    added: 2,
    failed: [{ name: 'b.pdf', why: 'জায়গা নেই।' }],
  });
  // A function, so that it also sees the requests of the second run. Uploads go to other paths,
  // and a list request ends in its query.
  const saved = () => requests.filter(({ url }) => url.endsWith('/documents'));
  expect(JSON.parse(String(saved()[0]!.body))).toEqual({
    category: 'misc',
    folder_id: 5,
    title: 'a',
    description: '',
    kind: 'pdf',
    mime: 'application/pdf',
    upload_token: 'T',
    is_visible: true,
    is_downloadable: false,
  });
  // On a good line nobody asks for the list.
  expect(sent.some((line) => line.startsWith('GET'))).toBe(false);
  // Only b is left to send.
  await batch.run();
  expect(batch.state.now).toEqual({ added: 3, failed: [] });
  expect(saved().map(({ body }) => JSON.parse(String(body)).title)).toEqual(['a', 'c', 'b']);
});

test('a document that was lost on its way is looked for, and its file doesn’t go up twice', async () => {
  vi.useFakeTimers();
  const none = { json: [] };
  const { api, sent } = scripted(
    { json: { token: 'T' } },
    { json: { received: 3 } },
    { failed: 'connectionError' },
    none,
    none,
    { json: {} },
  );
  const folder = { id: 5, category: 'misc', documents: [] };
  const batch = new PdfBatch([fileOf('a.pdf')], folder, true, documentsDeskCalls(api));
  // Not awaited yet: the run waits between tries, and those waits end only when the fake clock
  // moves on.
  const end = batch.run();
  await vi.advanceTimersByTimeAsync(5000);
  await end;
  vi.useRealTimers();
  expect(batch.state.now).toEqual({ added: 1, failed: [] });
  // Each line is cut to method and path. Both lists came back empty, so the document is sent
  // again, with the token it already has.
  expect(sent.map((line) => line.split(' ').slice(0, 2).join(' '))).toEqual([
    'POST /admin/doc-uploads',
    'POST /admin/doc-uploads/T',
    'POST /admin/documents',
    ...Array(2).fill('GET /admin/documents?category=misc'),
    'POST /admin/documents',
  ]);
});

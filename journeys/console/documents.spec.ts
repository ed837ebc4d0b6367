/*
 * Drives the administrator's document library in a browser and checks the outcome both on the page
 * and in `world`, the backend's data, which a test can read and change directly. Faults, held
 * requests and routes are set up before the press that meets them, since a later one would miss
 * the call. Where an answer is lost after the work is done, the records are counted afterwards, so
 * that sending again can't double them. Two of the tests also look at the outcome as a student.
 */
import { writeFile } from 'node:fs/promises';
import type { FileChooser, Page } from '@playwright/test';
import { pdfFile } from '../../backend/documents/pdf_file';
import { stay } from '../clock';
import { openDesk } from '../desks';
import { expect, holdBack, message, openAs, slowLine, test } from '../kelvano';

const MB = 1024 * 1024;
/**
 * The dot after the slash demands something behind it, so this matches calls about an upload that
 * has begun, and not the call that begins one.
 */
const CHUNK = /^POST \/admin\/doc-uploads\/./;

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** A PDF that can be read, with `bytes` more in it that nobody sees. */
function heavyPdf(bytes: number, ...lines: string[]): Buffer {
  const pdf = Buffer.from(pdfFile([lines]));
  // The cross-reference table starts here. Filling put in front of it leaves the objects before it
  // at their old byte offsets, so the table's entries stay true.
  const end = pdf.lastIndexOf('xref\n0 ');
  // A line is 1 + 62 + 1 = 64 bytes, and % opens a comment in a PDF. `bytes` must be a multiple of
  // 64, as 30 MB is. Otherwise the last comment has no line break and swallows the word xref.
  const filling = Buffer.alloc(bytes, `%${'.'.repeat(62)}\n`);
  const rest = pdf.subarray(end).toString('latin1');
  // The pointer to the table has to move with it: a table at byte 1000 behind 30 MB of filling is
  // now at 1000 + 31457280 = 31458280. Reading and writing as latin1 keeps one character for each
  // byte, so nothing else changes.
  const moved = rest.replace(/(startxref\n)\d+/, `$1${end + filling.length}`);
  return Buffer.concat([pdf.subarray(0, end), filling, Buffer.from(moved, 'latin1')]);
}

async function openLibrary(page: Page): Promise<void> {
  await openDesk(page, 'ডকুমেন্টস');
  // The list counts as loaded once this button has its bracket, and nothing is pressed before
  // that.
  await expect(button(page, /^সব \(/)).toBeVisible();
}

async function choose(page: Page, field: string, entry: string | RegExp): Promise<void> {
  await button(page, field).click();
  await page.getByRole('menuitemradio', { name: entry }).click();
}

async function pick(page: Page, name: string, files: Parameters<FileChooser['setFiles']>[0]) {
  // The wait starts before the click and is awaited after it. Begun later, it could miss the event
  // and hang.
  const chooser = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await chooser).setFiles(files);
}

test('a large PDF gets through a bad line, and a student reads it', async ({
  page,
  context,
  browser,
  backend: { world },
}, info) => {
  const file = info.outputPath('সংবিধান.pdf');
  await writeFile(file, heavyPdf(30 * MB, 'সংবিধান', 'প্রথম ভাগ'));
  const before = world.documents.length;
  await openLibrary(page);
  await button(page, 'নতুন ডকুমেন্ট').click();
  const form = page.getByRole('dialog');
  await choose(page, 'ক্যাটাগরি', 'সাম্প্রতিক');
  await form.getByLabel('শিরোনাম').fill('সংবিধান, পুরোটা');
  await pick(page, 'PDF বেছে নিন', file);
  await expect(form.getByText('৩০ MB • সর্বোচ্চ ২০০ MB')).toBeVisible();

  // The second piece never arrives, nor does the answer to the fourth, and the fifth finds no line.
  const tried = new Set<number>();
  await page.route(/\/doc-uploads\/./, async (route) => {
    // The offset is a form field near the start of the body, so 200 bytes are enough and the
    // megabytes behind them are not turned into text.
    const body = route.request().postDataBuffer()?.toString('latin1', 0, 200) ?? '';
    // Offset 0 is piece 1, and offset 16 MB is 1 + 16 / 4 = piece 5. A request without an offset
    // gives NaN, which equals none of the numbers below, so it goes through.
    const piece = 1 + Number(/"offset"\s+(\d+)/.exec(body)?.[1]) / (4 * MB);
    const isFirst = !tried.has(piece);
    tried.add(piece);
    // The server takes the fourth piece here, before the abort below tells the page that the line
    // broke.
    if (isFirst && piece === 4) await route.fetch();
    if (isFirst && piece === 5) await context.setOffline(true);
    await (isFirst && [2, 4].includes(piece) ? route.abort('connectionreset') : route.continue());
  });
  await form.getByRole('button', { name: 'সংরক্ষণ' }).click();
  await expect(form.getByText('ইন্টারনেট নেই')).toBeVisible();
  // Pieces 1 to 4 have arrived, which makes 4 × 4 = 16 MB. The fourth counts once, although its
  // first answer was lost.
  await expect(form.getByText('১৬ MB / ৩০ MB পাঠানো হয়েছে')).toBeVisible();
  await stay(page, 3000);
  // Nothing is pressed after this, so the upload has to go on by itself and close the form when it
  // ends.
  await context.setOffline(false);
  await expect(form).toBeHidden();
  await expect(at(page, `document-${world.documents.at(-1)!.id}`)).toContainText('সংবিধান, পুরোটা');
  expect(world.documents).toHaveLength(before + 1);
  // A finished upload leaves no entry behind among those under way.
  expect(world.docUploads).toHaveLength(0);

  const student = await openAs(browser, 'student', ['docs', { cat: 'recent' }]);
  await button(student, 'সংবিধান, পুরোটা').click();
  const drawn = student.getByRole('img', { name: 'পাতা ১', exact: true }).locator('canvas');
  await expect(drawn).toBeVisible();
});

test('forty PDFs go into a folder, and those that failed are named and sent again', async ({
  page,
  backend: { world, faults },
}) => {
  await openLibrary(page);
  await button(page, /^বিবিধ PDF/).click();
  await at(page, 'folder-5').getByRole('button', { name: 'সাধারণ জ্ঞান' }).click();
  await expect(page.getByText('ফাইল (1)')).toBeVisible();

  const pdf = Buffer.from(pdfFile([['পাতা']]));
  const files = Array.from({ length: 40 }, (_, number) => ({
    name: `Model_Test_${number + 1}.pdf`,
    mimeType: 'application/pdf',
    buffer: pdf,
  }));
  const note = { name: 'notes.txt', mimeType: 'text/plain', buffer: Buffer.from('n') };
  // Neither this nor the note is uploaded: 42 files are chosen, the dialog offers 40, and its
  // report names these two as left out.
  const empty = { name: 'empty.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(0) };
  // Of three files one is refused, one can't be sent, and of one the last answer is lost.
  faults.next('POST /admin/doc-uploads', { times: 2 });
  // The entry before this one carries no failure and uses up two calls, so the refusal meets the
  // third file, which the report must name along with this message.
  faults.next('POST /admin/doc-uploads', { status: 500, reply: { message: 'একটু পরে।' } });
  faults.next(CHUNK, { times: 5 });
  // Five pieces pass first. Three failures in a row then use up the tries of one file, and with
  // the refused one that leaves 40 - 2 = 38.
  faults.next(CHUNK, { status: 503, times: 3 });
  faults.next('POST /admin/documents', { times: 10 });
  // The document is made but the page doesn't hear of it. The file must still count as added, and
  // once.
  faults.next('POST /admin/documents', { cut: 'reply' });
  const dialog = page.getByRole('dialog');
  await pick(page, 'PDF আপলোড করুন', [...files, note, empty]);
  await expect(dialog.getByText('40 টি ফাইল আপলোড হবে।')).toBeVisible();
  // Holding the first call keeps the counter at 1 of 40 while the test tries to close the dialog.
  const begin = await holdBack(page, 'POST /admin/doc-uploads');
  await dialog.getByRole('button', { name: 'শুধু ভিউ' }).click();
  await expect(dialog.getByText('১ / ৪০ টি ফাইল')).toBeVisible();
  // Nothing closes it while it runs.
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await expect(dialog.getByText('১ / ৪০ টি ফাইল')).toBeVisible();
  begin();
  await expect(dialog.getByText(/^38 টি ফাইল যোগ হয়েছে • শুধু ভিউ • 2 টি ব্যর্থ/)).toBeVisible();
  await expect(dialog.getByText('Model_Test_3.pdf')).toBeVisible();
  await expect(dialog.getByText('একটু পরে।')).toBeVisible();
  await expect(dialog.getByText('বাদ: notes.txt, empty.pdf')).toBeVisible();
  // It stays until it is read.
  await page.mouse.click(5, 5);
  // A function and not a list, as it is read again after the second round. The prefix leaves out
  // documents that were there before.
  const sent = () => world.documents.filter(({ title }) => title.startsWith('Model Test'));
  expect(sent()).toHaveLength(38);
  await dialog.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(dialog.getByText(/^40 টি ফাইল যোগ হয়েছে/)).toBeVisible();
  // Forty different titles show that none is missing, and the length below shows that none is
  // there twice.
  expect(new Set(sent().map(({ title }) => title)).size).toBe(40);
  expect(sent()).toHaveLength(40);
  expect(sent()[0]).toMatchObject({ folderId: 5, category: 'misc', isDownloadable: false });
  await dialog.getByRole('button', { name: 'ঠিক আছে' }).click();
  // The folder held one file at the start, so 1 + 40 = 41.
  await expect(page.getByText('ফাইল (41)')).toBeVisible();
});

test('folders and switches reach students, and what was sent once is there once', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openLibrary(page);
  await button(page, /^বিগত প্রশ্ন \(/).click();
  await choose(page, 'পরীক্ষার তাক', /^বিসিএস প্রিলিমিনারি/);
  const form = page.getByRole('dialog');
  const save = form.getByRole('button', { name: 'সংরক্ষণ' });
  await button(page, 'নতুন ফোল্ডার').click();
  await form.getByLabel('ফোল্ডারের নাম').fill('লিখিত নোট');
  // The folder is made and its answer lost, and the button is pressed twice as well. Either could
  // make a second folder, which the count below rules out.
  faults.next('POST /admin/doc-folders', { cut: 'reply' });
  await save.dblclick();
  await expect(form).toBeHidden();
  const folder = world.docFolders.at(-1)!;
  expect(folder).toMatchObject({ name: 'লিখিত নোট', trackId: 3 });
  expect(world.docFolders.filter(({ name }) => name === folder.name)).toHaveLength(1);

  await at(page, `folder-${folder.id}`).getByRole('button', { name: 'এই ফোল্ডারে PDF যোগ' }).click();
  await expect(form.getByRole('button', { name: 'ফোল্ডার' })).toContainText('লিখিত নোট');
  await form.getByLabel('শিরোনাম').fill('ছবির নোট');
  // The type is left empty, so the form can't rely on it to accept the file.
  await pick(page, 'PDF বেছে নিন', { name: 'a.pdf', mimeType: '', buffer: Buffer.from('%PDF') });
  await expect(form.getByText('a.pdf')).toBeVisible();
  // Another kind drops the chosen PDF, so saving must ask for a file again. The title typed before
  // stays and names the post further down.
  await choose(page, 'ধরন', 'ছবি');
  await expect(form.getByText('কোনো ফাইল বাছা হয়নি')).toBeVisible();
  await save.click();
  await expect(message(page)).toHaveText('ফাইল বেছে নিন');
  await pick(page, 'ছবি বেছে নিন', { name: 'a.gif', mimeType: '', buffer: Buffer.from('GIF') });
  await expect(message(page)).toContainText('PNG, JPG');
  await choose(page, 'ধরন', 'লেখা পোস্ট');
  await form.getByLabel('পোস্টের লেখা').fill('পরীক্ষার আগের রাতে পড়ুন।');
  // Closed while it is being saved, it tells from the page how it ended.
  faults.next('POST /admin/documents', { cut: 'reply' });
  const goOn = await holdBack(page, 'POST /admin/documents');
  await save.click();
  // The form is closed only when the save is known to be running. Closed earlier, it would test an
  // ordinary cancel.
  await expect(save).toHaveAttribute('aria-busy', 'true');
  await page.mouse.click(5, 200);
  await expect(form).toBeHidden();
  goOn();
  await expect(message(page)).toContainText('"ছবির নোট" সংরক্ষণ হয়েছে');
  const row = page.locator('[data-key^="document-"]').filter({ hasText: 'ছবির নোট' });
  // One row, although the answer to the first save was lost.
  await expect(row).toHaveCount(1);

  const student = await openAs(browser, 'student', ['folder', { id: folder.id, name: 'নোট' }]);
  await expect(student.getByText('ছবির নোট')).toBeVisible();
  await row.getByRole('button', { name: 'লুকান' }).click();
  // The row must say hidden before the student reloads, or the reload could overtake the change.
  await expect(row).toContainText('লুকানো');
  await student.reload();
  await expect(student.getByText('এই ফোল্ডারে এখনো কিছু নেই')).toBeVisible();

  await at(page, `folder-${folder.id}`).getByRole('button', { name: 'মুছুন' }).click();
  await form.getByRole('button', { name: 'মুছুন' }).click();
  await expect(at(page, `folder-${folder.id}`)).toHaveCount(0);
  // Deleting the folder keeps the document, which merely loses its folder.
  await expect(row).not.toContainText('📁');
  expect(world.documents.at(-1)).toMatchObject({ title: 'ছবির নোট', folderId: null });
});

test('a document changed over a slow line and opened again at once is the new one, and keeps what a colleague changed', async ({
  page,
  backend: { world },
}) => {
  await openLibrary(page);
  // This is the backend's own object and not a copy, so it can be changed below as a colleague
  // would and compared at the end.
  const [document] = world.documents;
  const form = page.getByRole('dialog');
  const edit = at(page, `document-${document!.id}`).getByRole('button', { name: 'সম্পাদনা' });
  const change = async (label: string, value: string) => {
    await form.getByLabel(label).fill(value);
    await form.getByRole('button', { name: 'সংরক্ষণ' }).click();
    await expect(form).toBeHidden();
  };
  // Slowed down after the library has loaded, so that the delay falls on the saves and what is
  // read after them.
  await slowLine(page);
  await edit.click();
  await change('শিরোনাম', 'নতুন নাম');
  // Opened again with no wait for the list, which may still hold the old title. The form must show
  // the new one all the same.
  await edit.click();
  await expect(form.getByLabel('শিরোনাম')).toHaveValue('নতুন নাম');
  // Changed while the form is open with the older state. Saving the description must not write
  // that state back.
  document!.isVisible = false;
  await change('সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)', 'বিবরণ');
  expect(document).toMatchObject({ title: 'নতুন নাম', description: 'বিবরণ', isVisible: false });
});

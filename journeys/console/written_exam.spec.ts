/*
 * Tests exams written on paper from the administrator's side: setting the rules, splitting the
 * marking between teachers, publishing results and exporting marks. Exams, scripts and teachers
 * are mostly laid into the world by helpers; the page is then driven as the administrator, and in
 * the longest test a student and two teachers join in sessions of their own. Many tests lose,
 * delay or refuse answers, or change records behind the page's back, and then compare the page,
 * the requests sent and the world. Objects taken from the world are live, so later checks read
 * their current state.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { pdfFile } from '../../backend/documents/pdf_file';
import {
  addChecking,
  addExam,
  addPages,
  addScript,
  addWrittenExam,
  DEMO_MOBILES,
  expect,
  holdBack,
  holdBackAfter,
  openAs,
  personByContact,
  test,
  upToDate,
} from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
/** The cards of this page have messages of their own. */
const snack = (page: Page) => page.locator('.k-snack');
/**
 * The exact match matters: the name of the confirming button for publishing is contained in that
 * of the button which opens the question, and a loose match would find both.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** A teacher marks their part of the one script that waits. */
async function markPart(teacher: Page, marks: string) {
  await press(teacher, 'খাতা দেখা শুরু করুন');
  // The photo has to be there before marks are typed, as that shows the script itself has been
  // opened.
  await expect(teacher.locator('.page-photo')).toBeVisible();
  await at(teacher, 'total-field').fill(marks);
  await at(teacher, 'total-field').press('Enter');
  // With a single script in the queue, handing in its marks must empty the queue, so this text
  // marks the end of the save.
  await expect(teacher.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
}

test('from a PDF to the published result, with two teachers and two parts @core', async ({
  page,
  browser,
  backend: { world },
}) => {
  const idOf = (who: keyof typeof DEMO_MOBILES) => personByContact(world, DEMO_MOBILES[who])!.id;
  const exam = addExam(world, { title: 'মডেল টেস্ট ০৯', parts: [], durationMins: 60 });
  // Browsers on phones know no dialog for saving.
  await page.addInitScript(() => delete (window as Partial<Window>).showSaveFilePicker);
  // Opened after the init script is registered, because such a script applies to pages loaded from
  // then on, the later reload included.
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await page.getByRole('radio', { name: 'লিখিত' }).click();
  await press(page, 'হ্যাঁ, বদলান');
  const asked = page.waitForEvent('filechooser');
  await press(page, 'ফাইল দিন');
  const buffer = Buffer.from(pdfFile([['Write an essay.']]));
  await (await asked).setFiles({ name: 'paper.pdf', mimeType: 'application/pdf', buffer });
  await expect(snack(page)).toContainText('প্রশ্নপত্র উঠেছে');

  // One part is this teacher's, the other that one's; nobody sees marks before they are published.
  await at(page, 'rules-autopublish').click();
  await expect(page.getByText('বন্ধ — "ফল প্রকাশ করুন" চাপলে তবে')).toBeVisible();
  await at(page, 'rules-two-teachers-open').click();
  const sheet = page.getByRole('dialog');
  // Typed in Bengali digits. The exam is worth 100, so 40 for the general part must leave 60 for
  // the other one.
  await at(page, 'parts-general-marks').fill('৪০');
  await expect(sheet.getByText('বিষয়ভিত্তিক অংশ: 60 নম্বর')).toBeVisible();
  await sheet.locator(`[data-key="part-general-${idOf('teacher')}"]`).click();
  await sheet.locator(`[data-key="part-subjective-${idOf('second teacher')}"]`).click();
  await sheet.locator('[data-key="parts-save"]').click();
  await expect(snack(page)).toHaveText('খাতা এখন দুই অংশে দেখা হবে।');
  await expect(sheet).toBeHidden();

  const student = await openAs(browser, 'student', ['written', { id: exam.id }]);
  await press(student, 'পরীক্ষা শুরু করুন');
  await expect(at(student, 'paper-submit')).toBeVisible();
  // The pages are put into the world without an upload. This works because the student has started
  // by now, which created the script that is last in the list; the reload makes the page see them.
  addPages(world, world.scripts.at(-1)!, 2);
  await student.reload();
  await press(student, 'খাতা জমা দিন (2 টি ছবি)');
  await expect(snack(student)).toContainText('খাতা জমা হয়েছে।');

  // The cast keeps the pair a tuple; without it TypeScript would infer an array whose elements may
  // be either type.
  const checker = ['checker', { id: exam.id }] as [string, object];
  await markPart(await openAs(browser, 'teacher', checker), '৩০');
  await markPart(await openAs(browser, 'second teacher', checker), '41.5');
  // Both parts are in: 30 + 41.5 = 71.5. One mark was typed in Bengali digits and the other with a
  // decimal point, and both have to be read as numbers.
  expect(world.scripts.at(-1)).toMatchObject({ awardedMarks: 71.5, status: 'CHECKED' });

  await page.reload();
  await expect(page.getByText('জমা 1 টি খাতা · দেখা শেষ 1 · বাকি 0 · ফল প্রকাশ 0')).toBeVisible();
  // The wait starts before the press, since the download could otherwise begin unheard.
  const download = page.waitForEvent('download');
  await press(page, 'মার্কশিট নামান (Excel)');
  await expect(snack(page)).toHaveText('মার্কশিট নামানো হয়েছে — Excel-এ খুলুন।');
  const saved = await download;
  expect(saved.suggestedFilename()).toBe(`marksheet-${exam.id}.csv`);
  const sheetText = await readFile(await saved.path(), 'utf8');
  // The byte order mark at the start lets Excel recognise UTF-8, without which Bengali names would
  // be garbled. The row then gives both parts, their sum and the full marks: 30, 41.5, 71.5, 100.
  expect(sheetText).toMatch(/^\uFEFFক্রম,নাম,.*\r\n1,তানিয়া রহমান,.*,30,41.5,71.5,100,/);

  await press(page, 'ফল প্রকাশ করুন');
  await press(page, 'প্রকাশ করুন');
  await expect(snack(page)).toHaveText('1 টি খাতার ফল প্রকাশ হয়েছে।');
  await student.reload();
  await expect(student.getByText('71.5 / 100')).toBeVisible();
  await at(page, 'merit-publish-now').click();
  // The exam's time is still running, so the dialog has to say so, but the list can be published
  // by confirming.
  await expect(page.getByRole('dialog')).toContainText('পরীক্ষার সময় এখনো শেষ হয়নি');
  await at(page, 'merit-publish-confirm').click();
  await expect(at(page, 'merit-published')).toBeVisible();
});

test('a rule is saved once, also when its answer is lost, and what others change comes in', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const teacher = personByContact(world, DEMO_MOBILES.teacher)!;
  const exam = addWrittenExam(world, { title: 'রচনা' }, { graceMins: 25 });
  const path = `/admin/written/${exam.id}`;
  const sent: string[] = [];
  // Collects whatever is not a plain read, cut down to what follows the exam's path. A PUT to the
  // exam itself leaves nothing between the method and the body, which is why the expected line
  // below has two spaces.
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (request.method() !== 'GET' && pathname.includes(path)) {
      sent.push(`${request.method()} ${pathname.split(path)[1]} ${request.postData()}`);
    }
  });
  backend.faults.next(path, { status: 500, reply: { message: 'পরে চেষ্টা করুন।' } });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: 'রচনা' }]);
  await press(page, 'আবার চেষ্টা');

  // The stored value has a chip of its own; the chosen one sends nothing.
  const rules = at(page, 'written-rules');
  // This value is already stored. The list of requests further down proves that pressing it sent
  // nothing.
  await at(page, 'rules-grace-25').click();
  backend.faults.next(`PUT ${path}`, { cut: 'reply' });
  await at(page, 'rules-grace-30').click();
  await expect(rules.getByText('খাতা জমার সময় এখন ৩০ মিনিট।')).toBeVisible();
  // The value 25 had a chip because it was stored. Once 30 has taken its place the chip must go,
  // which also shows that the page read the rule again after losing the answer.
  await expect(at(page, 'rules-grace-25'), 'no longer stored').toHaveCount(0);

  // The second half of a double press takes nobody out again.
  const letGo = await holdBack(page, `${path}/assign`);
  const chip = at(page, `rules-teacher-${teacher.id}`);
  // The answer to the first click is held back, so the second arrives while the teacher is still
  // being added. Were it taken as a press of its own, it would remove the teacher again.
  await chip.dblclick();
  letGo();
  await expect(rules.getByText('শিক্ষক বাছা হয়েছে — বাছা সবাই')).toBeVisible();
  await expect(chip).toHaveAttribute('aria-pressed', 'true');
  // The whole list is compared: one PUT despite the lost reply and one POST despite two clicks.
  expect(sent).toEqual([
    'PUT  {"mode":"WRITTEN","upload_grace_mins":30}',
    `POST /assign {"checker_id":${teacher.id}}`,
  ]);

  // Somebody else changes the exam; what stands unsaved in the card of the parts stays.
  await at(page, 'parts-switch').click();
  await at(page, 'parts-general-marks').fill('১২');
  const part = world.writtenParts.at(-1)!;
  part.mode = 'MIXED';
  // The rules are sent together with the mode. If the page sent the mode it had loaded, WRITTEN
  // would overwrite the MIXED that was set a moment ago.
  await at(page, 'rules-pages-100').click();
  await expect(rules.getByText('একটা খাতায় এখন সর্বোচ্চ ১০০ পাতা।')).toBeVisible();
  expect(part).toMatchObject({ mode: 'MIXED', maxPages: 100 });
  await expect(at(page, 'parts-general-marks')).toHaveValue('১২');
  // Leaving has to be questioned because the 12 is typed but not saved; staying keeps the card for
  // the next steps.
  await press(page, 'ফিরে যান');
  await press(page, 'পাতায় থাকুন');
  const parts = at(page, 'written-parts-card');
  // The general part must be worth less than the whole exam, or nothing would remain for the other
  // part. At 100 of 100 the page refuses.
  await at(page, 'parts-general-marks').fill('100');
  await at(page, 'parts-save').click();
  await expect(parts.getByRole('alert')).toContainText('সাধারণ অংশের নম্বর ০-এর বেশি আর 100-এর কম');
  await parts.getByRole('button', { name: 'বাতিল' }).click();
  await expect(at(page, 'parts-save')).toHaveCount(0);
  // The third request is the rule about pages. Neither the refused marks nor the cancelled card
  // has sent anything.
  expect(sent).toHaveLength(3);
});

test('scripts with a teacher’s name on them are shared out evenly again', async ({
  page,
  backend: { world },
}) => {
  const [first, second] = world.people.filter(({ isChecker }) => isChecker);
  const exam = addWrittenExam(world, { title: 'রচনা' });
  // All scripts go to the one teacher named here and are not open to others, so there is something
  // to share out later.
  const checking = addChecking(world, exam, { checkerIds: [first!.id], isShared: false });
  for (const id of [1, 2, 6, 7]) {
    addScript(world, exam, id, { pages: 1, status: 'SUBMITTED', submittedAt: id });
  }
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await expect(page.getByText(`• ${first!.name} — 4 টি খাতা · বাকি 4`)).toBeVisible();
  const evenOut = page.getByRole('button', { name: 'বাকি খাতা আবার সমান ভাগ' });
  // With a single teacher there is nobody to share with, so the button must not be offered.
  await expect(evenOut).toHaveCount(0);
  checking.checkerIds.push(second!.id);
  await page.reload();
  await evenOut.click();
  await press(page, 'ভাগ করুন');
  // Four waiting scripts between two teachers make two each, so two change hands and the other two
  // stay where they were.
  await expect(snack(page)).toHaveText('2 টি খাতা নতুন করে ভাগ হয়েছে।');
  await expect(page.getByText(`• ${second!.name} — 2 টি খাতা · বাকি 2`)).toBeVisible();
});

test('an exam without minutes for photos gets a fixed end, which minutes take the place of', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' }, { graceMins: null, personalClock: false });
  const part = world.writtenParts.at(-1)!;
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await expect(page.getByText('পরীক্ষার সময় শেষ হওয়ার ৩০ মিনিট পর')).toBeVisible();
  await page.getByText('বদলান', { exact: true }).click();
  await press(page, 'ঠিক আছে');
  // The wait is set up just before the second confirmation, which is the press that sends the
  // request.
  const sent = page.waitForRequest((request) => request.method() === 'PUT');
  await press(page, 'ঠিক আছে');
  // The day depends on when the test runs, so just its form is checked, while the time must be
  // 23:59. The comparison is exact, so a field for minutes in the body would fail it.
  expect((await sent).postDataJSON()).toEqual({
    mode: 'WRITTEN',
    upload_deadline: expect.stringMatching(/^\d{4}-\d\d-\d\dT23:59:00\.000$/),
    checking_deadline: null,
  });
  await expect(page.getByText(/^খাতা জমার শেষ সময়: \d{4}-\d\d-\d\d 23:59$/)).toBeVisible();

  // Students have it until it is taken away, also once there are minutes. None was chosen until then.
  const graces = page.locator('[data-key^=rules-grace-]');
  await expect(graces).toHaveCount(7);
  // Joins both conditions on one element: no chip may look chosen while the exam has no minutes.
  await expect(graces.and(page.locator('[aria-pressed=true]'))).toHaveCount(0);
  await at(page, 'rules-grace-10').click();
  await expect(page.getByText('যতক্ষণ আছে, মিনিটের হিসাব খাটে না।')).toBeVisible();
  await press(page, 'নির্দিষ্ট সময় তুলে দিন');
  await expect(page.getByText('এখন মিনিটের হিসাব।')).toBeVisible();
  // The 10 chosen earlier was stored beside the fixed end and takes effect once that is removed.
  expect(part).toMatchObject({ graceMins: 10, uploadDeadline: null });
});

test('results are out where the backend says so or its records do, and nowhere else', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  // Marked scripts must wait for the button in this test; published at once, they would leave
  // nothing to press for.
  addChecking(world, exam, { publishesAtOnce: false });
  const script = addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  const path = `POST /admin/written/${exam.id}/publish`;
  // Takes the type of the fault from the helper's own signature, so the two cannot drift apart.
  const publish = async (fault: Parameters<typeof faults.next>[1], told: string) => {
    faults.next(path, fault);
    await press(page, 'ফল প্রকাশ করুন');
    await press(page, 'প্রকাশ করুন');
    await expect(snack(page)).toContainText(told);
    // Clicked to clear it away, so that the message of one round is not read as that of the next.
    await snack(page).click();
  };
  await publish({ status: 503, reply: { message: 'পরে চেষ্টা করুন।' } }, 'পরে চেষ্টা করুন।');
  // A clear refusal is shown in the backend's own words, and the script stays unpublished.
  await publish({ status: 409, reply: { message: 'এখন নয়।' } }, 'এখন নয়।');
  // Another result has come out since the page was loaded: that was not this press.
  addScript(world, exam, 2, { pages: 1, status: 'PUBLISHED', submittedAt: 1, publishedAt: 2 });
  // There is now one published result more than when the page was loaded. Whoever judged by that
  // number alone would report success for a press that failed.
  await publish({ status: 503, reply: { message: 'পরে চেষ্টা করুন।' } }, 'পরে চেষ্টা করুন।');
  Object.assign(script, { status: 'CHECKED', awardedMarks: 60 });
  // Here the request itself is lost, so the script is still CHECKED, and the page has to report a
  // failed connection.
  await publish({ cut: true }, 'সংযোগ করা যায়নি');
  expect(script.status).toBe('CHECKED');
  // The backend has published but its answer is lost, so the page must find out from the records.
  // It reports 1 and not 2, because the other student's result was out before.
  await publish({ cut: 'reply' }, '1 টি খাতার ফল প্রকাশ হয়েছে।');
  expect(script.status).toBe('PUBLISHED');
});

test('the rules follow what is saved above them in the exam’s editor', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  await openAs(page, 'administrator', ['admin.examedit', { id: exam.id }]);
  const rules = at(page, 'written-rules');
  await expect(rules).toContainText('প্রত্যেকের নিজের ঘড়ি (৬০ মিনিট)');
  await page.getByLabel('সময় (মিনিট)', { exact: true }).fill('৯০');
  await press(page, 'সেটিংস সংরক্ষণ');
  // Changes from 60 to 90 minutes without a reload: the card below has to follow the form above
  // it.
  await expect(rules).toContainText('প্রত্যেকের নিজের ঘড়ি (৯০ মিনিট)');
});

test('what was typed is there again with a line, though nothing could be saved or read', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  const general = at(page, 'parts-general-marks');
  await at(page, 'parts-switch').click();
  await general.fill('35');
  // Nothing is sent onto what can't be read.
  faults.next(/\/admin\/written/, { cut: true, times: 3 });
  await at(page, 'parts-save').click();
  const card = at(page, 'written-parts-card');
  await expect(card.getByRole('alert')).toContainText('সংযোগ করা যায়নি');
  // The failure must not reset the field to what is stored, and the field has to stay in view next
  // to the message.
  await expect(general).toHaveValue('35');
  await expect(general).toBeInViewport();
  // Pressed again without typing anything: the kept 35 is enough for the save to succeed.
  await at(page, 'parts-save').click();
  await expect(snack(page)).toHaveText('খাতা এখন দুই অংশে দেখা হবে।');
});

test('marks that are typed while a part’s teacher is being saved take nobody out', async ({
  page,
  backend: { world },
}) => {
  const teacher = personByContact(world, DEMO_MOBILES.teacher)!;
  const exam = addWrittenExam(world, { title: 'রচনা' });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  const save = async () => {
    await at(page, 'parts-save').click();
    // The button exists only while something is unsaved, so its absence means that the save is
    // complete.
    await expect(at(page, 'parts-save')).toHaveCount(0);
  };
  const checker = at(page, `part-general-${teacher.id}`);
  await at(page, 'parts-switch').click();
  await save();
  await checker.click();
  const path = `/admin/written/${exam.id}`;
  // The save runs inside the helper, and the release comes after the 40 has been typed. The typing
  // thus falls between the save and the answer that is held back.
  const letGo = await holdBackAfter(page, `PUT ${path}/parts`, path, save);
  await at(page, 'parts-general-marks').fill('40');
  letGo();
  await expect(checker).toHaveAttribute('aria-pressed', 'true');
  // This save sends the marks typed meanwhile. It must carry the teacher along, or the choice made
  // just before would be undone.
  await save();
  // The last check has to see the state after all reading has finished, not the one the page
  // assumed while saving.
  await upToDate(page);
  await expect(checker).toHaveAttribute('aria-pressed', 'true');
});

test('who changes what the parts are worth hears that marks were given to them meanwhile', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  const checking = addChecking(world, exam, { generalMarks: 40 });
  addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  await at(page, 'parts-general-marks').fill('12');
  const piece = world.pieces.find(({ part }) => part === 'general')!;
  // Set after the page was loaded, so the page cannot know that the general part already has 30
  // marks. Saving 12 as its worth would leave a script with more marks than the part allows.
  piece.marks = 30;
  await at(page, 'parts-save').click();
  const card = at(page, 'written-parts-card');
  await expect(card.getByRole('alert')).toContainText('অংশে নম্বর দেওয়া হয়ে গেছে');
  // The worth of the part is still 40: the refusal has to come before anything is stored.
  expect(checking.generalMarks).toBe(40);
});

test('who leaves while the answer key goes up is asked first', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
  // Held back before the file is chosen, so the upload is still running when the administrator
  // tries to leave.
  const letGo = await holdBack(page, `/admin/written/${exam.id}/paper`);
  const asked = page.waitForEvent('filechooser');
  await at(page, 'rules-answer-key-add').click();
  const buffer = Buffer.from(pdfFile([['The answers.']]));
  await (await asked).setFiles({ name: 'key.pdf', mimeType: 'application/pdf', buffer });
  await expect(at(page, 'rules-answer-key-add')).toHaveText('উঠছে…');
  await press(page, 'ফিরে যান');
  // Choosing to wait keeps the page and the upload alive; the answer is released afterwards and
  // the file has to arrive as usual.
  await press(page, 'অপেক্ষা করুন');
  letGo();
  await expect(page.getByText('১ টি ফাইল উত্তরপত্রে যোগ হয়েছে')).toBeVisible();
  expect(world.paperFiles.at(-1)).toMatchObject({ examId: exam.id, role: 'ANSWER' });
});

/*
 * Checks, form by form, that saving a whole record doesn't undo what somebody else changed in it
 * meanwhile. `FORMS` says how to open a form, what to type and which other fields a colleague
 * changes; the loop at the end makes one test of each entry. `open` hands back a function that
 * reads the record in `world`, and the test uses it both to write the colleague's change behind
 * the page's back and to look at the outcome. The form must have loaded before that change is
 * made, or there would be nothing to lose.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  addChecking,
  addExam,
  addWrittenExam,
  type Backend,
  DEMO_COURSES,
  DEMO_MOBILES,
  expect,
  openAs,
  personByContact,
  test,
  upToDate,
} from '../kelvano';

type World = Backend['world'];

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
/**
 * Asks for no more than `getByRole`, so a page and a single row both fit. The exact name keeps
 * longer names that contain it out.
 */
const button = (on: Pick<Page, 'getByRole'>, name: string) =>
  on.getByRole('button', { name, exact: true });

/** A form that sends a whole record, and two people who change different things of it. */
interface Form {
  /** Shows it, with the record in its fields, and answers where the world has that. */
  open: (page: Page, world: World) => Promise<() => object>;
  /** What is typed into the form, by the field's label. */
  typed: readonly [label: string, text: string];
  /** What becomes of it. */
  stored: Record<string, unknown>;
  /** What a colleague has changed meanwhile. */
  theirs: Record<string, unknown>;
  /** The key of the button that saves it, where that isn't the form's own. */
  save?: string;
}

/** One that a button in a desk's row opens. */
const inDesk =
  (desk: string, row: string, find: (world: World) => object): Form['open'] =>
  async (page, world) => {
    await openDesk(page, desk);
    // With an empty row the first edit button on the whole page is pressed, so `find` has to
    // return the record that the desk lists first.
    await button(row ? at(page, row) : page, 'সম্পাদনা')
      .first()
      .click();
    // Looks the record up at every call, so it would also be found if the backend had put a new
    // object in its place.
    return () => find(world);
  };

/**
 * Takes the first record of the demo course; the data must hold one, as the `!` merely quiets the
 * compiler.
 */
const own = <R extends { courseId: number }>(records: R[]): R =>
  records.find(({ courseId }) => courseId === DEMO_COURSES.primary)!;

/** One that stands on the page of a course, behind these presses. */
const inCourse =
  <R extends { id: number }>(
    find: (world: World) => R,
    row: string,
    ...presses: string[]
  ): Form['open'] =>
  async (page, world) => {
    // Found before the page opens, because its id is part of the row's key: a material with id 4
    // is looked for as `material-4`.
    const record = find(world);
    await openAs(page, 'administrator', ['admin.course', { id: DEMO_COURSES.primary }]);
    // The first press is a button in the row. A second one, if given, is an entry of the menu
    // which that button opens, as with "আরও" and then "নাম বদলান".
    const [first, entry] = presses;
    await button(at(page, `${row}-${record.id}`), first!)
      .first()
      .click();
    if (entry) await page.getByRole('menuitemradio', { name: entry }).click();
    return () => record;
  };

const courseOf = ({ courses }: World) => courses.find(({ id }) => id === DEMO_COURSES.primary)!;

/**
 * In an entry, `stored` and `theirs` must name different fields, since both have to hold at the
 * end. The values in `theirs` should differ from what the record has at first, or a lost change
 * would go unnoticed.
 */
const FORMS: Record<string, Form> = {
  'a plan': {
    open: inDesk('প্ল্যান', '', ({ plans }) => plans[0]!),
    typed: ['সংক্ষিপ্ত বিবরণ', 'নতুন'],
    stored: { description: 'নতুন' },
    theirs: { price: 999 },
  },
  'a folder of the library': {
    open: async (page, { docFolders }) => {
      const folder = docFolders.find(({ category }) => category === 'misc')!;
      await openDesk(page, 'ডকুমেন্টস');
      // A pattern, because the name goes on with a bracket whose content the test leaves open.
      await page.getByRole('button', { name: /^বিবিধ PDF \(/ }).click();
      await button(at(page, `folder-${folder.id}`), 'সম্পাদনা').click();
      return () => folder;
    },
    typed: ['বিবরণ (ঐচ্ছিক)', 'নতুন'],
    stored: { description: 'নতুন' },
    theirs: { isVisible: false },
  },
  'a document of the library': {
    open: inDesk('ডকুমেন্টস', 'document-1', ({ documents }) => documents[0]!),
    typed: ['সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)', 'নতুন'],
    stored: { description: 'নতুন' },
    theirs: { title: 'নাম', isVisible: false },
  },
  'an item of the store': {
    open: inDesk('স্টোর', '', ({ storeItems }) => storeItems[0]!),
    typed: ['লেখক', 'রহিমা'],
    stored: { author: 'রহিমা' },
    theirs: { price: 999, isActive: false },
  },
  'an offer': {
    open: async (page, { offers }) => {
      await openDesk(page, 'ফ্রি পরীক্ষার অফার');
      await at(page, `offer-edit-${offers[0]!.id}`).click();
      return () => offers[0]!;
    },
    typed: ['গিফট', 'দুটি বই'],
    stored: { gift: 'দুটি বই' },
    theirs: { goal: 80, status: 'CANCELLED' },
  },
  'a promotion': {
    open: inDesk('বিজ্ঞাপন', 'promo-1', ({ promos }) => promos.find(({ id }) => id === 1)!),
    typed: ['শিরোনাম (ঐচ্ছিক)', 'নতুন'],
    stored: { title: 'নতুন' },
    theirs: { isActive: false, body: 'লেখা' },
  },
  'the numbers that people pay to': {
    // Nothing to press here: the form stands open on the settings desk. The two entries after this
    // one use the same desk, and the label of the typed field tells the forms apart.
    open: async (page, { payment }) => {
      await openDesk(page, 'সেটিংস');
      return () => payment;
    },
    typed: ['নগদ নম্বর (ঐচ্ছিক)', '01722222222'],
    stored: { nagad: '01722222222' },
    theirs: { bkash: '01711111111' },
  },
  'the account that mail goes out from': {
    // The port is typed as text and has to be stored as the number 465.
    open: async (page, { mail }) => {
      await openDesk(page, 'সেটিংস');
      return () => mail;
    },
    typed: ['পোর্ট', '465'],
    stored: { port: 465 },
    theirs: { host: 'smtp.example.org' },
  },
  'the gateway of text messages': {
    open: async (page, { smsGateway }) => {
      await openDesk(page, 'সেটিংস');
      return () => smsGateway;
    },
    typed: ['Sender ID (ঐচ্ছিক)', 'KELVANO'],
    stored: { senderId: 'KELVANO' },
    theirs: { rate: 0.7 },
  },
  'a course': {
    open: async (page, world) => {
      await openAs(page, 'administrator', ['admin.course', { id: DEMO_COURSES.primary }]);
      await button(page, 'কোর্স সম্পাদনা').click();
      return () => courseOf(world);
    },
    typed: ['কার্ডের রিবন', 'সেরা'],
    stored: { badge: 'সেরা' },
    theirs: { price: 950, bundleOf: [DEMO_COURSES.free] },
  },
  'a course’s file': {
    open: inCourse(({ materials }) => own(materials), 'material', 'আরও', 'নাম বদলান'),
    typed: ['সংক্ষিপ্ত বিবরণ (ঐচ্ছিক)', 'নতুন'],
    stored: { description: 'নতুন' },
    theirs: { title: 'নাম', folderId: null },
  },
  'a course’s folder': {
    open: inCourse(({ materialFolders }) => own(materialFolders), 'folder', 'ফোল্ডার', 'নাম বদলান'),
    typed: ['বিবরণ (ঐচ্ছিক)', 'নতুন'],
    stored: { description: 'নতুন' },
    theirs: { name: 'নাম' },
  },
  'a part of a syllabus': {
    open: inCourse(({ syllabusParts }) => own(syllabusParts), 'syllabus-part', 'সম্পাদনা'),
    typed: ['ক্রম', '7'],
    stored: { sortOrder: 7 },
    theirs: { title: 'নাম', detailsHtml: '<p>সন্ধি</p>', isVisible: false },
  },
  'a correction': {
    open: inCourse(({ corrections }) => own(corrections), 'correction', 'সম্পাদনা'),
    typed: ['শিরোনাম', 'নতুন'],
    stored: { title: 'নতুন' },
    theirs: { body: 'লেখা', isVisible: false },
  },
  'an exam’s settings': {
    open: async (page, world) => {
      // Starts at 60 minutes, so the colleague's 90 is a real change.
      const exam = addExam(world, { durationMins: 60 });
      await openAs(page, 'administrator', ['admin.examedit', { id: exam.id }]);
      return () => exam;
    },
    typed: ['সিলেবাস (ঐচ্ছিক)', 'সন্ধি'],
    stored: { syllabus: 'সন্ধি' },
    theirs: { durationMins: 90, isVisible: false },
  },
  'the parts of a written exam': {
    open: async (page, world) => {
      const exam = addWrittenExam(world);
      // Starts at 40 marks, so the 12 typed later can't be there already.
      const checking = addChecking(world, exam, { generalMarks: 40 });
      await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
      return () => checking;
    },
    typed: ['সাধারণ অংশের নম্বর', '12'],
    stored: { generalMarks: 12 },
    theirs: { partCheckerIds: { general: [3], subjective: [] } },
    save: 'parts-save',
  },
  'a written question': {
    open: async (page, world) => {
      const exam = addWrittenExam(world, {}, { questions: [{ prompt: 'রচনা', marks: 20 }] });
      await openAs(page, 'administrator', ['admin.written', { id: exam.id, title: null }]);
      // The edit button is pressed once the question is on the page, and the first one found
      // belongs to it, as the exam has no other question.
      await page.getByText('1. রচনা').waitFor();
      await button(page, 'বদলান').first().click();
      return () => world.writtenParts.at(-1)!.questions[0]!;
    },
    typed: ['প্রশ্ন', 'সারাংশ'],
    stored: { prompt: 'সারাংশ' },
    theirs: { marks: 15, modelAnswer: 'উত্তর' },
  },
  'a student’s own data': {
    open: async (page, world) => {
      await openAs(page, 'student', ['profile']);
      return () => personByContact(world, DEMO_MOBILES.student)!;
    },
    typed: ['নাম', 'তানিয়া'],
    stored: { name: 'তানিয়া' },
    theirs: { email: 'notun@example.com', targetTrackId: 3 },
  },
};

/**
 * A text made up for this test, so finding it on the page proves that the server's own message was
 * passed on.
 */
const REASON = 'এখন নয়।';

for (const [name, form] of Object.entries(FORMS)) {
  test(`${name}: what two people change at once is both stored`, async ({
    page,
    backend: { world, faults },
  }) => {
    // `record` is a function, not the record itself; it is called anew for each look.
    const record = await form.open(page, world);
    const [label, text] = form.typed;
    const field = page.getByLabel(label, { exact: true }).filter({ visible: true });
    // Field ready, page up to date, then the colleague's change: in another order the form could
    // load the new values, and the test would pass without proving anything.
    await expect(field).toBeEnabled();
    await upToDate(page);
    Object.assign(record(), form.theirs);
    await field.fill(text);

    // Gathers what would write to the server. Plain reads don't count, nor do the page's error
    // reports, which may go out when a request fails.
    const sent: string[] = [];
    page.on('request', (request) => {
      const isReport = request.url().endsWith('/client-errors');
      if (request.method() !== 'GET' && !isReport) sent.push(request.url());
    });
    // Several forms can stand on one page, so the button is taken from the form that holds the
    // typed field, unless the entry names a key.
    const save = form.save
      ? at(page, form.save)
      : page.locator('form', { has: field }).locator('[type=submit]').first();
    // Nothing goes out by what nobody knows, and the form says why.
    faults.next(/^GET/, { status: 500, reply: { message: REASON } });
    // Saving begins by reading the record again. That read is the one that fails here, so the save
    // has to stop before it writes.
    await save.click();
    // It stays there when the message has gone.
    const lasting = page.locator(':not([role=status] *)');
    await expect(page.getByText(REASON).and(lasting).first()).toBeVisible();
    // Nothing was written, the colleague's change still stands, and the typed text is kept for
    // another try.
    expect(sent).toEqual([]);
    expect(record()).toMatchObject(form.theirs);
    await expect(field).toHaveValue(text);

    // The failure was good for one read, so the same press now gets through without anything being
    // typed again.
    await save.click();
    // Polled, because the record changes some time after the press. For the plan this waits for
    // the price 999 and the description "নতুন" together; a form that sent its old price back would
    // never get there.
    await expect.poll(record).toMatchObject({ ...form.theirs, ...form.stored });
  });
}

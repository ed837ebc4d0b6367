/*
 * Builds the course side of a demo world: six courses with syllabus parts, folders, materials, a
 * correction, and one approved purchase with its seat. demoCourses makes the empty lists and hands
 * them to helpers that fill them in place through addCourse, add and addSeat. The order of those
 * helpers matters, because DEMO_COURSES names the courses by fixed ids. Times are offsets from the
 * given now, so both offers are still open at that moment and the purchase lies behind it.
 */
import { DEMO_MOBILES } from '../accounts/people';
import { storedPdf } from '../documents/pdf_file';
import { DAY } from '../labels';
import { add } from '../records';
import type { World } from '../world';
import { addCourse } from './courses';
import { weekPicture } from './demo_files';
import { addSeat } from './seats';
import type { CourseWorld } from './world';

/** The demo courses by the names that exams and journeys call them. */
export const DEMO_COURSES = { bcs: 1, bankMcq: 2, bankWritten: 3, bank: 4, primary: 5, free: 6 };

/** One with everything, a package of two plans, one that the first student owns, and a free one. */
export function demoCourses(now: number): CourseWorld {
  const courses: CourseWorld = {
    courses: [],
    syllabusParts: [],
    materialFolders: [],
    materials: [],
    corrections: [],
    coursePurchases: [],
    seats: [],
  };
  // Courses need nothing else of the world.
  const world = courses as World;
  // Courses must be added in the order of DEMO_COURSES: this one is 1, the plans and their package
  // 2 to 4, the owned one 5 and the free one 6. A course put in between would shift the ids that
  // follow.
  addBcs(world, now);
  addBankPlans(world, now);
  addOwned(world, now);
  // A price of 0 makes hasCourse true for everybody, so this one needs no purchase or seat.
  addCourse(world, {
    title: 'পরীক্ষার হলে যাওয়ার আগে',
    description: 'ফরম পূরণ থেকে OMR শিট পর্যন্ত: নতুনদের জন্য ছোট একটি ফ্রি কোর্স।',
    price: 0,
  });
  return courses;
}

/**
 * Group tiers give the total and not the price of each seat: 2 seats cost 2100 instead of 2400,
 * and 5 cost 4500 instead of 6000. The tier of one repeats the price.
 */
function addBcs(world: World, now: number): void {
  const { id: courseId } = addCourse(world, {
    title: 'বিসিএস প্রিলিমিনারি — সম্পূর্ণ প্রস্তুতি',
    description: 'চার মাসের রুটিন ধরে প্রতি সপ্তাহে দুটি মডেল টেস্ট, সঙ্গে লেকচার-শিট ও সমাধান।',
    trackId: 3,
    price: 1200,
    comparePrice: 1600,
    groupTiers: [
      { seats: 1, price: 1200 },
      { seats: 2, price: 2100 },
      { seats: 5, price: 4500 },
    ],
    groupOfferEndsAt: now + 3 * DAY,
    routine: {
      type: 'image',
      file: weekPicture(['শনিবার — বাংলা', 'সোমবার — ইংরেজি', 'বুধবার — গণিত', 'শুক্রবার — মডেল টেস্ট']),
    },
    syllabus: {
      type: 'html',
      html: `<p>২০০ নম্বর, সময় <b>২ ঘণ্টা</b>। প্রতি ভুল উত্তরে ০.৫০ নম্বর কাটা যায়।</p>
<table><tr><th>বিষয়</th><th>নম্বর</th></tr>
<tr><td>বাংলা ভাষা ও সাহিত্য</td><td>৩৫</td></tr>
<tr><td>ইংরেজি ভাষা ও সাহিত্য</td><td>৩৫</td></tr>
<tr><td>সাধারণ জ্ঞান</td><td>৫০</td></tr>
<tr><td>গাণিতিক যুক্তি</td><td>১৫</td></tr></table>`,
    },
  });
  addParts(world, courseId, [
    ['বাংলা ব্যাকরণ', 'ধ্বনি ও বর্ণ, সন্ধি, সমাস, কারক ও বিভক্তি, বানান ও বাক্যশুদ্ধি।'],
    ['বাংলা সাহিত্য', 'প্রাচীন ও মধ্যযুগ; আধুনিক যুগের কবি, লেখক ও তাঁদের প্রধান রচনা।'],
    ['গাণিতিক যুক্তি', 'শতকরা, লাভ-ক্ষতি, অনুপাত, বীজগণিতের সূত্র, সম্ভাবনা ও জ্যামিতি।'],
  ]);
}

/**
 * The plans come first because the package lists their ids in bundleOf. Bought apart they cost 700
 * + 800 = 1500, together 1200.
 */
function addBankPlans(world: World, now: number): void {
  const mcq = addCourse(world, {
    title: 'ব্যাংক সিনিয়র অফিসার — MCQ',
    description: '✓ ৪০টি মডেল টেস্ট\n✓ প্রতিটি প্রশ্নের ব্যাখ্যা\n✓ মেধা তালিকা',
    trackId: 2,
    price: 700,
    planPart: 'MCQ',
  });
  addParts(world, mcq.id, [
    ['English', 'Grammar, vocabulary, analogy, sentence completion.'],
    ['গণিত', 'সময় ও কাজ, নৌকা ও স্রোত, সুদকষা, মিশ্রণ।'],
    ['কম্পিউটার ও তথ্যপ্রযুক্তি', ''],
  ]);
  const written = addCourse(world, {
    title: 'ব্যাংক সিনিয়র অফিসার — লিখিত',
    description: '✓ ১২টি লিখিত পরীক্ষা\n✓ শিক্ষক খাতা দেখে দেবেন',
    price: 800,
    planPart: 'WRITTEN',
    syllabus: {
      type: 'pdf',
      file: storedPdf(['সিনিয়র অফিসার: লিখিত', 'রচনা: ৫০', 'অনুবাদ: ৫০', 'গণিত: ১০০']),
    },
  });
  // It has no planPart, being the whole; exams put into either plan are sent here by examHome.
  addCourse(world, {
    title: 'ব্যাংক সিনিয়র অফিসার — কম্বাইন্ড',
    description: '✓ প্রিলি ও লিখিত একসাথে\n✓ ৪০টি মডেল টেস্ট ও ১২টি লিখিত পরীক্ষা\n✓ একটাই মেধা তালিকা',
    price: 1200,
    bundleOf: [mcq.id, written.id],
    groupTiers: [
      { seats: 1, price: 1200 },
      { seats: 2, price: 2200 },
      { seats: 3, price: 3000 },
    ],
    groupOfferEndsAt: now + 20 * DAY,
  });
}

/** The one whose page is full: files, corrections, exams taken. */
function addOwned(world: World, now: number): void {
  const { id: courseId, price } = addCourse(world, {
    title: 'প্রাথমিক শিক্ষক নিয়োগ — মডেল টেস্ট',
    description: 'আগের বছরের প্রশ্নের ধাঁচে সাপ্তাহিক পরীক্ষা।',
    trackId: 7,
    price: 400,
    badge: 'নতুন ব্যাচ',
  });
  addParts(world, courseId, [['সাধারণ জ্ঞান', 'বাংলাদেশ ও আন্তর্জাতিক বিষয়াবলি, সাম্প্রতিক ঘটনা।']]);

  const addFolder = (name: string, description: string) =>
    add(world.materialFolders, { courseId, name, description, planPart: null, isVisible: true }).id;
  const sheets = addFolder('লেকচার-শিট', 'পরীক্ষার আগের রাতে পড়ার জন্য');
  const papers = addFolder('আগের বছরের প্রশ্ন', '');
  // Spread first in each material, so that a folderId or url given after it wins; the link gives
  // no folder and stays outside them.
  const material = { courseId, description: '', url: '', folderId: null, isVisible: true };
  add(world.materials, {
    ...material,
    folderId: sheets,
    title: 'গণিতের সূত্র এক পাতায়',
    kind: 'pdf',
    file: storedPdf(['গণিতের নিয়ম', 'লাভের হার = লাভ ÷ কেনা দাম × ১০০', 'গড় = মোট ÷ কতটি']),
    key: 'f1c7a2',
  });
  add(world.materials, {
    ...material,
    folderId: sheets,
    title: 'সপ্তাহের পড়ার ছক',
    kind: 'image',
    file: weekPicture(['রবিবার — সন্ধি ও সমাস', 'মঙ্গলবার — শতকরা']),
    key: '0b93de',
  });
  add(world.materials, {
    ...material,
    folderId: papers,
    title: '২০২৩ সালের প্রশ্ন (প্রথম ধাপ)',
    kind: 'pdf',
    file: storedPdf(['নিয়োগ ২০২৩', '১. কোন বানানটি সঠিক?', '২. ১৫ ও ২০ এর ল.সা.গু. কত?']),
    key: '77e40c',
  });
  add(world.materials, {
    ...material,
    title: 'অধিদপ্তরের বিজ্ঞপ্তি',
    kind: 'link',
    url: 'https://example.com/notice',
    key: 'a5d218',
  });
  // The backslash is doubled in the source so that the text itself holds a single one before pi.
  add(world.corrections, {
    courseId,
    examId: null,
    title: '১২ নম্বর প্রশ্নের সঠিক উত্তর “গ”',
    body: 'বৃত্তের ক্ষেত্রফল $\\pi r^2$, তাই উত্তর **গ**। সবার নম্বর নতুন করে হিসাব করা হয়েছে।',
    isVisible: true,
    at: now - 2 * DAY,
  });

  // Written as already approved, without decidePurchase, so the seat has to be added by hand
  // below. All three amounts equal the price, 400.
  const bought = add(world.coursePurchases, {
    courseId,
    personId: 1,
    status: 'APPROVED',
    method: 'bkash',
    amount: price,
    expectedAmount: price,
    receivedAmount: price,
    senderNumber: DEMO_MOBILES.student,
    txnId: 'CK51HX90QA',
    note: '',
    screenshot: '',
    screenshotMime: '',
    seats: 1,
    at: now - 30 * DAY,
  });
  // ownsCourse looks for a seat of the purchase and not at the purchase's status; without this one
  // the student would have paid and still find the course locked.
  addSeat(world, {
    purchaseId: bought.id,
    courseId,
    seatNo: 1,
    mobile: DEMO_MOBILES.student,
    status: 'ACTIVE',
  });
}

function addParts(world: World, courseId: number, parts: [title: string, details: string][]): void {
  for (const [index, [title, details]] of parts.entries()) {
    // Places count from 1 in the order given: three parts get 1, 2 and 3.
    const order = { sortOrder: index + 1, isVisible: true };
    add(world.syllabusParts, { courseId, title, details, detailsHtml: '', ...order });
  }
}

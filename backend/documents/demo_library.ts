/*
 * Builds the folders and documents of a demo library. Every creation time is counted back from the
 * `now` that is passed in, so the documents have the same ages whenever they are built. Documents
 * point to folders by bare id, so the two lists must be kept in step: folders 1, 3, 4 and 5 are
 * used, and folder 2 stays empty. The page texts and the drawing are constants set below the
 * functions, so `demoDocuments` can run only once the module has loaded.
 */
import { DAY, HOUR } from '../labels';
import { type DocFolder, type LibraryDocument, libraryDocument, storedFile } from './library';
import { type PdfPage, storedPdf } from './pdf_file';
import { scan } from './scan';

/**
 * Each argument is one page, which keeps the recorded count equal to what the file was built from.
 * Document 1 passes a text page, four scans and a closing page, so it records 6. Scans must
 * therefore be spread, not passed as one array. The result is meant to be spread into a document,
 * and `as const` keeps the kind a literal type there.
 */
const pdf = (...pages: PdfPage[]) => ({
  kind: 'pdf' as const,
  file: storedPdf(...pages),
  pages: pages.length,
});

/**
 * A function rather than a constant, so each call gives new objects and a change to one set does
 * not reach another. The category of a folder matches that of the documents placed in it; keep
 * that when adding to either list.
 */
export const demoFolders = (): DocFolder[] => [
  {
    id: 1,
    name: 'বিসিএস ৪০ থেকে ৪৫',
    description: 'প্রশ্ন, উত্তর আর ব্যাখ্যা',
    category: 'previous',
    trackId: 3,
    isVisible: true,
  },
  {
    id: 2,
    name: 'বিসিএস ৩৫ থেকে ৩৯',
    description: '',
    category: 'previous',
    trackId: 3,
    isVisible: true,
  },
  {
    id: 3,
    name: 'সহকারী পরিচালক: আগের সব প্রশ্ন',
    description: 'স্ক্যান করা মূল প্রশ্নপত্র',
    category: 'previous',
    trackId: 1,
    isVisible: true,
  },
  {
    id: 4,
    name: 'ব্যাংক নিয়োগ পরীক্ষার সমাধান',
    description: '',
    category: 'job_solution',
    trackId: 2,
    isVisible: true,
  },
  {
    id: 5,
    name: 'সাধারণ জ্ঞান',
    description: 'মাসের খবর এক জায়গায়',
    category: 'misc',
    trackId: null,
    isVisible: true,
  },
];

/** Every kind of document, and every way in which one may be read. */
export function demoDocuments(now: number): LibraryDocument[] {
  // Seven documents with ids 20 to 26, clear of the ids 1 to 11 written out below. The length is
  // tied to the digits in the next line, two for each entry.
  const bcs = Array.from({ length: 7 }, (_, at) => {
    // Cuts two Bengali digits for each index: 0 gives ৩৯, 1 gives ৪০ and 6 gives ৪৫. Each digit is
    // one UTF-16 unit, so slicing by position works. An eighth entry would get an empty number
    // unless the string grew too.
    const number = '৩৯৪০৪১৪২৪৩৪৪৪৫'.slice(2 * at, 2 * at + 2);
    // The figures come from the index, not from chance, so they are the same on each run. Index 3
    // gives 111 % 90 = 21 views, 33 % 30 = 3 downloads and an age of 87 days. Odd indexes have a
    // description, even ones an empty one.
    return libraryDocument({
      id: 20 + at,
      ...pdf([`বিসিএস ${number}`, ...QUESTIONS], scan(20 + at)),
      title: `${number}তম বিসিএস প্রিলিমিনারি`,
      description: at % 2 ? 'ব্যাখ্যাসহ সমাধান' : '',
      category: 'previous',
      folderId: 1,
      views: (at * 37) % 90,
      downloads: (at * 11) % 30,
      createdAt: now - (90 - at) * DAY,
    });
  });
  // The cases to keep when editing: document 6 is a PDF without a file or pages, 2 and 9 may not
  // be downloaded, and 1 to 7 name no folder. Kinds other than PDF appear once each, in 3, 4, 5
  // and 7. The list is not in order of age throughout: 9 is 30 days old, 10 only 11.
  return [
    libraryDocument({
      id: 1,
      ...pdf(['বাংলা ভাষা ও বানান', ...QUESTIONS], ...[1, 2, 3, 4].map((number) => scan(number)), [
        'শেষ পাতা',
        'এবার একটা মডেল পরীক্ষা দিন।',
      ]),
      title: 'বাংলা বানান: এক নজরে সব নিয়ম',
      description: 'পরীক্ষার আগের রাতে একবার দেখে নিন',
      views: 128,
      downloads: 41,
      createdAt: now - 3 * HOUR,
    }),
    libraryDocument({
      id: 2,
      ...pdf(scan(9)),
      title: 'প্রশ্নপত্রের মূল কপি',
      isDownloadable: false,
      views: 12,
      createdAt: now - 2 * DAY,
    }),
    libraryDocument({
      id: 3,
      kind: 'text',
      title: 'ভাইভায় যে দশটি প্রশ্ন প্রায়ই আসে',
      description: 'নিজের ভাষায় গুছিয়ে উত্তর তৈরি রাখুন',
      body: `১. নিজের সম্পর্কে বলুন।
২. এই চাকরি কেন করতে চান?
৩. আপনার জেলার তিনজন বিখ্যাত মানুষের নাম বলুন।

উত্তর ছোট রাখুন। না জানলে বিনয়ের সঙ্গে বলুন, জানা নেই।`,
      createdAt: now - 3 * DAY,
    }),
    libraryDocument({
      id: 4,
      kind: 'image',
      title: 'ক্ষেত্রফল: তিনটি ছবি',
      body: 'ত্রিভুজে ভূমি ও উচ্চতা, বর্গে বাহু, বৃত্তে ব্যাসার্ধ জানলেই হিসাব হয়।',
      file: storedFile('image/svg+xml', () => new TextEncoder().encode(SHAPES)),
      createdAt: now - 4 * DAY,
    }),
    libraryDocument({
      id: 5,
      kind: 'link',
      title: 'নিয়োগ বিজ্ঞপ্তির ওয়েবসাইট',
      url: 'https://example.com/notices',
      createdAt: now - 5 * DAY,
    }),
    libraryDocument({
      id: 6,
      kind: 'pdf',
      title: 'আগামী মাসের রুটিন',
      description: 'ফাইল শীঘ্রই যোগ হবে',
      createdAt: now - 6 * DAY,
    }),
    libraryDocument({
      id: 7,
      kind: 'file',
      title: 'শব্দভান্ডার তালিকা',
      category: 'misc',
      file: storedFile('text/csv', () => new TextEncoder().encode('অনল,আগুন\nসলিল,পানি\n')),
      createdAt: now - 8 * DAY,
    }),
    libraryDocument({
      id: 8,
      ...pdf(['সাধারণ জ্ঞান', 'দেশের খবর', 'বিদেশের খবর', 'খেলার খবর'], scan(8)),
      title: 'সাধারণ জ্ঞান: গত মাস',
      category: 'misc',
      folderId: 5,
      views: 64,
      createdAt: now - 9 * DAY,
    }),
    libraryDocument({
      id: 9,
      ...pdf(scan(91), scan(92)),
      title: 'সহকারী পরিচালক ২০২৩',
      category: 'previous',
      folderId: 3,
      isDownloadable: false,
      views: 33,
      createdAt: now - 30 * DAY,
    }),
    libraryDocument({
      id: 10,
      ...pdf(['সিনিয়র অফিসার ২০২৪', ...QUESTIONS], scan(10)),
      title: 'সিনিয়র অফিসার ২০২৪: পূর্ণ সমাধান',
      description: 'প্রতিটি উত্তরের ব্যাখ্যাসহ',
      category: 'job_solution',
      folderId: 4,
      views: 87,
      downloads: 20,
      createdAt: now - 11 * DAY,
    }),
    libraryDocument({
      id: 11,
      ...pdf(['অফিসার ক্যাশ ২০২৩', ...QUESTIONS]),
      title: 'অফিসার (ক্যাশ) ২০২৩: পূর্ণ সমাধান',
      category: 'job_solution',
      folderId: 4,
      views: 45,
      createdAt: now - 40 * DAY,
    }),
    ...bcs,
  ];
}

/** Without letters that melt into one. */
const QUESTIONS = [
  '১। কোন বানানটি সঠিক',
  '     ক  সমীচীন        খ  সমিচীন        গ  সমীচিন',
  '২। আকাশ মানে কোনটি',
  '     ক  গগন        খ  সলিল        গ  অনল',
  '৩। শীতের মাস কোনটি',
  '     ক  আষাঢ়        খ  মাঘ        গ  বৈশাখ',
  'সমাধান দেখে মিলিয়ে নিন। ভুল হলে আবার পড়ুন।',
];

/** Without words: a picture has only the fonts of the device. */
const SHAPES = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 460" width="800" height="460">
  <rect width="800" height="460" fill="#e6f1ed"/>
  <g fill="#0f6a49" fill-opacity=".25" stroke="#0f6a49" stroke-width="6" stroke-linejoin="round">
    <path d="M60 340 240 340 150 120Z"/><rect x="310" y="140" width="200" height="200"/>
    <circle cx="660" cy="240" r="104"/>
  </g>
  <g stroke="#b8892b" stroke-width="5" stroke-dasharray="12 9"><path d="M150 120V340M310 380H510M660 240H764"/></g>
</svg>`;

/*
 * Turns a chosen Word file into question drafts, or into a Refusal whose words can be shown to the
 * person. The bytes go through readDocxParagraphs and then parseWrittenQuestions, and a result
 * without drafts is refused too. A result that is returned therefore has at least one draft, and
 * notesOn makes the warnings that go with it.
 */
import { Refusal } from '../../../../util/failure';
import { readDocxParagraphs } from './docx/docx_paragraphs';
import { parseWrittenQuestions } from './docx/written_questions';

export type WordQuestions = ReturnType<typeof parseWrittenQuestions>;

/**
 * Reads the questions of a Word file on the device. Where there are none, it fails with the reason in words.
 */
export async function readWord(file: File): Promise<WordQuestions> {
  // Goes by the name alone, before anything is read. "a.docx" passes, as the pattern needs the
  // name to end right after "doc".
  if (/\.doc$/i.test(file.name)) {
    throw new Refusal('পুরনো .doc ফাইল পড়া যায় না। Word-এ খুলে "Save As" দিয়ে .docx করে আবার দিন।');
  }
  const content = await file.arrayBuffer().catch(() => null);
  if (!content) throw new Refusal('ফাইলটি পড়া গেল না — আবার বেছে দিন।');
  const found = questionsIn(new Uint8Array(content));
  if (found.drafts.length > 0) return found;
  const none = 'Word ফাইলে কোনো লেখা পাওয়া যায়নি।';
  throw new Refusal(found.anyImage ? `${none} প্রশ্নগুলো ছবি হিসেবে থাকলে ফাইলটা PDF করে দিন।` : none);
}

function questionsIn(bytes: Uint8Array): WordQuestions {
  // Whatever either step throws, such as the SyntaxError of a broken XML tree, ends in the same
  // words.
  try {
    return parseWrittenQuestions(readDocxParagraphs(bytes));
  } catch {
    throw new Refusal('ফাইলটি পড়া গেল না — Word-এর .docx ফাইল দিন।');
  }
}

/** Warnings about the questions that were found, one a line. */
export function notesOn(found: WordQuestions): string[] {
  const { skipped, anyImage, anyMath } = found;
  const notes: [applies: boolean, note: string][] = [
    [
      found.legacyBangla,
      'ফাইলটা পুরনো (ইউনিকোড নয় এমন) বাংলা ফন্টে লেখা মনে হচ্ছে — তাই বাংলা হিজিবিজি দেখাচ্ছে। ফাইলটা PDF করে দিন, অথবা ইউনিকোডে লেখা ফাইল দিন।',
    ],
    [
      found.noMarkers,
      'ফাইলে প্রশ্নের ক্রমিক (১। ২। …) পাওয়া যায়নি, তাই প্রতিটা অনুচ্ছেদকে একটা প্রশ্ন ধরা হয়েছে — নিচে মিলিয়ে নিন।',
    ],
    [skipped > 0, `প্রথম প্রশ্নের আগের ${skipped} টি লাইন (শিরোনাম/নির্দেশনা) বাদ দেওয়া হয়েছে।`],
    [anyImage, 'ফাইলে ছবি আছে — ছবি প্রশ্নের লেখায় আসে না।'],
    [anyMath, 'ফাইলে সূত্র আছে — সেগুলো সরল লেখা হয়ে এসেছে (যেমন x^2, 1/2)।'],
    [anyImage || anyMath, 'ঠিক না লাগলে ফাইলটা PDF করে দিন — তখন শিক্ষার্থীরা হুবহু প্রশ্নপত্রটাই দেখবে।'],
    [found.truncated, 'একবারে সর্বোচ্চ ১০০টি প্রশ্ন নেওয়া হয় — বাকিগুলো বাদ গেছে।'],
  ];
  // A note that doesn't apply gives an empty array, which flatMap drops; the others keep the order
  // above.
  return notes.flatMap(([applies, note]) => (applies ? note : []));
}

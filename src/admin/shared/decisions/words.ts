import type { Kind } from './ledger_word';

const WORDS = new Map([
  ['APPROVED', 'অনুমোদিত ✓'],
  ['COURSE APPROVED', 'অনুমোদন হয়েছে — কোর্সটি খুলে গেছে'],
  ['REJECTED', 'বাতিল করা হয়েছে'],
  ['COURSE REJECTED', 'অনুরোধ বাতিল করা হয়েছে'],
  ['REMOVED', 'খাতা থেকে সরানো হয়েছে'],
]);

/** What became of a payment, as the ledger names it. */
export const wordFor = (kind: Kind, decided: string): string =>
  WORDS.get(`${kind} ${decided}`) ?? WORDS.get(decided) ?? 'আগেই সিদ্ধান্ত নেওয়া হয়েছে';

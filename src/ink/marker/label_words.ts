import { parseMarkText } from '../model/mark_labels';

/** What a mark or a note is called where it is written, and what is offered for it. */
export const MARK = {
  write: 'নম্বর লিখুন',
  change: 'নম্বর বদলান',
  hint: 'যেমন ৫ বা ২.৫',
  offer: 'এক চাপে বসান:',
  missing: 'নম্বর লিখুন',
};

export const NOTE = {
  write: 'নোট লিখুন',
  change: 'নোট বদলান',
  hint: 'যেমন: বানান ভুল',
  offer: 'চেনা কথা:',
  missing: 'কিছু লিখুন',
};

/** Asked when somebody presses beside the dialog while they write a note. */
export const UNSAVED_NOTE = {
  title: 'নোটটি না বসিয়েই বন্ধ করবেন?',
  text: 'যা লিখেছেন তা মুছে যাবে।',
  yes: 'বন্ধ করুন',
  no: 'লিখতে থাকি',
};

export const PHRASES = ['বানান ভুল', 'তথ্য ভুল', 'ভালো', 'অসম্পূর্ণ', 'প্রাসঙ্গিক নয়', 'আরও ব্যাখ্যা দরকার'];

/** A label's words as it keeps them, on one line; or what is wrong with them. */
export function readLabel(typed: string, isMark: boolean): { words: string } | { error: string } {
  const words = typed.trim().replace(/\s+/g, ' ');
  if (!words) return { error: (isMark ? MARK : NOTE).missing };
  if (isMark && parseMarkText(words) === null) {
    return { error: 'শুধু সংখ্যা লিখুন — যেমন ৫, ২.৫ বা ৭½' };
  }
  return { words };
}

/** Half a mark more, where there is a whole one. */
export function withHalf(typed: string): string {
  const text = typed.trim();
  return text === '' || text.endsWith('½') ? typed : `${text}½`;
}

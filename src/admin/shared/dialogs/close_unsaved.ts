/** The question of `useUnsaved` before a dialog with unsaved changes is closed. */
export const CLOSE_UNSAVED = {
  title: 'সংরক্ষণ না করেই বন্ধ করবেন?',
  text: 'যা লিখেছেন বা বেছেছেন তা হারিয়ে যাবে।',
  yes: 'বন্ধ করুন',
  no: 'লেখায় ফিরুন',
};

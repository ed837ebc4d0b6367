/** Asked by `useUnsaved` before a form is closed that somebody has begun to fill. */
export const CLOSE_UNSAVED = {
  title: 'সংরক্ষণ না করেই বন্ধ করবেন?',
  text: 'যা লিখেছেন বা বেছেছেন তা হারিয়ে যাবে।',
  yes: 'বন্ধ করুন',
  no: 'লেখায় ফিরুন',
};

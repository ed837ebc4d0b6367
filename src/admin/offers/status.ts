import type { Color } from '../../kit/look/box';

/** Whether people may still sign up for an offer, and whether its exam takes place. */
export const STATUSES: readonly { value: string; label: string; color: Color; note: string }[] = [
  {
    value: 'OPEN',
    label: 'নাম নেওয়া চলছে',
    color: 'teal',
    note: 'পাতায় বাটন খোলা — যে কেউ নাম লেখাতে পারবেন।',
  },
  {
    value: 'CLOSED',
    label: 'নাম নেওয়া বন্ধ',
    color: 'muted',
    note: 'পাতায় আর নাম নেওয়া হবে না; যাঁরা লিখিয়েছেন তাঁরা রিমাইন্ডার পাবেন।',
  },
  {
    value: 'CANCELLED',
    label: 'বাতিল',
    color: 'error',
    note: 'পাতায় "এই পরীক্ষাটি হচ্ছে না" দেখাবে; কোনো রিমাইন্ডার যাবে না।',
  },
];

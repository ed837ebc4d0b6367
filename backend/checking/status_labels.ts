/*
 * Gives each script status its label; the `Record` type demands one for every status.
 */
import type { Script } from '../written/scripts';

export const STATUS_LABELS: Record<Script['status'], string> = {
  DRAFT: 'লেখা চলছে',
  SUBMITTED: 'জমা পড়েছে',
  READING: 'পড়া হচ্ছে',
  READY: 'দেখার জন্য তৈরি',
  CHECKING: 'দেখা চলছে',
  CHECKED: 'দেখা শেষ',
  PUBLISHED: 'ফল প্রকাশিত',
  RETURNED: 'ফেরত',
};

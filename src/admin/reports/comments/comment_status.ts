import type { Color } from '../../../kit/look/box';

/** The states of a comment before and after an administrator has read it, in the order of the filters. */
export const COMMENT_STATUSES: { value: string; label: string; color: Color }[] = [
  { value: 'PENDING', label: 'অপেক্ষমাণ', color: 'gold' },
  { value: 'APPROVED', label: 'প্রকাশিত', color: 'teal' },
  { value: 'REJECTED', label: 'বাতিল', color: 'error' },
];

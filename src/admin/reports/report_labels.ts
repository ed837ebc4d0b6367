import type { Color } from '../../kit/look/box';
import { asText, type JsonMap } from '../../util/parse';

/** A `Map` and no plain object: a report may name any status, also "constructor". */
const STATUSES = new Map([
  ['NEW', 'নতুন'],
  ['SEEN', 'দেখা হয়েছে'],
  ['RESOLVED', 'সমাধান হয়েছে'],
]);

const CATEGORIES = new Map([
  ['EXAM', 'পরীক্ষা'],
  ['QUESTION', 'প্রশ্ন'],
  ['LOGIN', 'লগইন'],
  ['PAYMENT', 'পেমেন্ট'],
  ['APP', 'অ্যাপ'],
  ['OTHER', 'অন্যান্য'],
]);

/** How far a report is; one that doesn't say so is new. */
export const statusOf = (report: JsonMap): string => asText(report.status) || 'NEW';

export const statusLabel = (status: string): string => STATUSES.get(status) ?? status;

export const statusColor = (status: string): Color => (status === 'RESOLVED' ? 'teal' : 'green');

/** What a report is about. */
export const categoryLabel = (category: string): string => CATEGORIES.get(category) ?? category;

/*
 * Turns the status of a script into a coloured pill by way of a table. Three statuses share one
 * entry, so a student sees no difference between them.
 */
import type { Color } from '../kit/look/box';
import { Pill } from '../kit/look/pill';
import { asText } from '../util/parse';

const HANDED_IN = ['জমা হয়েছে', 'primary'] as const;

const STATUSES = new Map<string, readonly [label: string, color: Color]>([
  ['DRAFT', ['চলছে', 'tertiary']],
  ['RETURNED', ['ফেরত এসেছে', 'error']],
  ['SUBMITTED', HANDED_IN],
  ['READING', HANDED_IN],
  ['READY', HANDED_IN],
  ['CHECKING', ['দেখা হচ্ছে', 'primary']],
  ['CHECKED', ['দেখা শেষ', 'primary']],
  ['PUBLISHED', ['ফল প্রকাশিত', 'primary']],
]);

/** How far a student's script has come; without a status nobody has started it. */
export function StatusChip({ status, published }: { status: unknown; published: boolean }) {
  // A status that the table doesn't have is shown as its own text, muted.
  const [label, color] =
    status == null
      ? (['শুরু করা হয়নি', 'muted'] as const)
      : (STATUSES.get(asText(status)) ?? ([asText(status), 'muted'] as const));
  // `published` replaces the label only; the colour still follows the status.
  return <Pill color={color}>{published ? 'ফল প্রকাশিত' : label}</Pill>;
}

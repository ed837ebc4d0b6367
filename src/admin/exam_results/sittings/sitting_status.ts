import { CircleCheck, FileWarning, History, type LucideIcon, TimerOff } from 'lucide-react';
import type { Color } from '../../../kit/look/box';
import { asFlag, asText, type JsonMap } from '../../../util/parse';

interface SittingStatus {
  icon: LucideIcon;
  color: Color;
  text: string;
}

/** How a sitting stands or ended. */
export function sittingStatus(sitting: JsonMap): SittingStatus {
  const isSubmitted = asFlag(sitting.submitted);
  const isLeft = asFlag(sitting.superseded);
  const ends = `ঘড়ি শেষ ${asText(sitting.expires_label) || '—'}`;
  const text = isSubmitted
    ? `জমা ${asText(sitting.submitted_label)} • ${asText(sitting.duration_label)}`
    : isLeft
      ? `এই বসাটি ছেড়ে আবার ঢুকেছিলেন • ${ends}`
      : `জমা দেয়নি • ${ends}`;
  if (isLeft) return { icon: History, color: 'muted', text };
  if (!isSubmitted) return { icon: FileWarning, color: 'error', text };
  return asFlag(sitting.auto_submitted)
    ? { icon: TimerOff, color: 'amber', text }
    : { icon: CircleCheck, color: 'green', text };
}

/** The client and address of a sitting, and why it ended. */
export const sittingDetails = (sitting: JsonMap): string =>
  [
    asText(sitting.reason_label),
    asFlag(sitting.is_practice) && 'অনুশীলন',
    asText(sitting.app_version) && `v${asText(sitting.app_version)}`,
    asText(sitting.ip),
  ]
    .filter(Boolean)
    .join(' • ');

/**
 * The facts by which a retake or a restored paper is decided. The count of answers is one of them only for a
 * paper that can be restored: it grows while somebody writes.
 */
export const sittingFacts = (sitting: JsonMap): unknown => [
  asText(sitting.name),
  asText(sitting.submitted_label),
  asFlag(sitting.superseded),
  asFlag(sitting.restorable) && asText(sitting.draft_count),
];

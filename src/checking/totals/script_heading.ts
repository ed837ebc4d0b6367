import { asFlag, asInt, asMap, asText, type JsonMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';

/** Whose script it is, and how much there is of it. */
export function headLine({ submission, student }: JsonMap): string {
  const { pages_count, is_late } = asMap(submission);
  const late = asFlag(is_late) ? ' · দেরিতে জমা' : '';
  return `${asText(asMap(student).label)} · ${asText(pages_count) || '0'} পাতা${late}`;
}

/** The second examiner approves what the first one gave, or changes it. */
export const isSecondRound = (part: JsonMap): boolean => asInt(part.round) === 2;

/** Which part of the script is the teacher's. */
export function partLine(part: JsonMap): string {
  const label = asText(part.label);
  if (!isSecondRound(part)) return `আপনার অংশ: ${label}`;
  const { first_marks: marks, first_by: by } = part;
  if (typeof marks !== 'number') return `২য় পরীক্ষক · ${label}`;
  const first = by == null ? '১ম পরীক্ষক' : `১ম পরীক্ষক (${asText(by)})`;
  return `২য় পরীক্ষক · ${label} · ${first} দিয়েছেন ${markText(marks)} — ঠিক থাকলে অনুমোদন দিন, নইলে বদলান`;
}

import { parseMarkText } from '../../ink/model/mark_labels';

/** A mark as it was typed, read as the labels on the pages are; null for what is none, or above `most`. */
export function readTypedMark(typed: string, most: number): number | null {
  const mark = parseMarkText(typed);
  return mark !== null && mark <= most ? mark : null;
}

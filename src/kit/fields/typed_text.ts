import { ascii } from '../../util/digits';
import { clipText, textLength } from '../../util/text';

/** A field's text, and where the cursor stands in it. */
export interface Typed {
  text: string;
  caret: number;
}

/**
 * What a field keeps of an edit: digits only, Bengali ones as ASCII, and no more characters than its
 * limit. Only what the edit brought is ever cut, so typing into a full text, or into a longer one
 * that was stored earlier, loses nothing that was there before.
 */
export function keepTyped(
  before: string,
  typed: Typed,
  { digits = false, limit = Number.POSITIVE_INFINITY }: { digits?: boolean; limit?: number },
): Typed {
  const allowed = (text: string) => (digits ? ascii(text).replace(/\D/g, '') : text);
  let head = allowed(typed.text.slice(0, typed.caret));
  const tail = allowed(typed.text.slice(typed.caret));

  const over = limit === Number.POSITIVE_INFINITY ? 0 : textLength(head + tail) - limit;
  if (over > 0) {
    const old = sameStart(before.slice(0, Math.max(0, before.length - tail.length)), head);
    const cut = clipText(head, Math.max(0, textLength(head) - over));
    head = cut.length < old.length ? old : cut;
  }
  return { text: head + tail, caret: head.length };
}

function sameStart(one: string, other: string): string {
  let at = 0;
  while (at < one.length && one[at] === other[at]) at++;
  return one.slice(0, at);
}

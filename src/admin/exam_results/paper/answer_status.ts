import type { Color } from '../../../kit/look/box';
import { asInt, asText, type JsonMap } from '../../../util/parse';

/** Quicker than this, in milliseconds, nobody has read a question. */
const FAST = 1500;

const STATUSES = new Map<string, { label: string; color: Color }>([
  ['CORRECT', { label: 'সঠিক', color: 'teal' }],
  ['WRONG', { label: 'ভুল', color: 'error' }],
]);

/** How an answer was marked, and how long the question took, in words; nothing where nobody knows. */
export function answerStatus(answer: JsonMap) {
  const status = asText(answer.status);
  const spent = asInt(answer.time_spent_ms) ?? 0;
  return {
    ...(STATUSES.get(status) ?? { label: 'খালি', color: 'muted' as const }),
    isFast: spent > 0 && spent < FAST && status !== 'BLANK',
    time: spent > 0 ? `সময় ${(spent / 1000).toFixed(1)} সেকেন্ড` : '',
  };
}

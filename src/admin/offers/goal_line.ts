import { bn } from '../../util/digits';

/**
 * How far the sign-ups are from the goal. The percentage is rounded down: 100 % means that the goal is
 * reached.
 */
export function goalLine(signups: number, goal: number): string {
  const hoped = `লক্ষ্য ${bn(goal)} জন — `;
  if (signups >= goal) return `${hoped}ছুঁয়েছে ✓`;
  return `${hoped}${bn(Math.floor((signups * 100) / goal))}%, আরও ${bn(goal - signups)} জন`;
}

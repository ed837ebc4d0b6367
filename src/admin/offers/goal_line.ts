import { bn } from '../../util/digits';

/** How far the sign-ups are from what was hoped for; nobody is told of a hundredth too many. */
export function goalLine(signups: number, goal: number): string {
  const hoped = `লক্ষ্য ${bn(goal)} জন — `;
  if (signups >= goal) return `${hoped}ছুঁয়েছে ✓`;
  return `${hoped}${bn(Math.floor((signups * 100) / goal))}%, আরও ${bn(goal - signups)} জন`;
}

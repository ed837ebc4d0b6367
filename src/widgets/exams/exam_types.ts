import { BookOpenCheck, ClipboardCheck, Gift, type LucideIcon, Medal, Zap } from 'lucide-react';

interface ExamType {
  code: string;
  name: string;
  icon: LucideIcon;
}

/** The kinds of exams, in the order in which they stand everywhere. */
export const EXAM_TYPES: readonly ExamType[] = [
  { code: 'FREE', name: 'ফ্রি টেস্ট', icon: Gift },
  { code: 'SUBJECT', name: 'বিষয়ভিত্তিক পরীক্ষা', icon: BookOpenCheck },
  { code: 'FULL_MODEL', name: 'ফুল মডেল টেস্ট', icon: ClipboardCheck },
  { code: 'FINAL_MODEL', name: 'ফাইনাল মডেল টেস্ট', icon: Medal },
  { code: 'QUIZ', name: 'কুইজ', icon: Zap },
];

/*
 * Draws a small pill whose label, icon and color are looked up in one table by the course's state.
 */
import { Hourglass, LockOpen, Tag, Users } from 'lucide-react';
import { Pill } from '../../kit/look/pill';

/**
 * `as const` keeps the keys and colors literal, so a state without a row fails type checking.
 */
const STATES = {
  open: { label: 'খোলা', Icon: LockOpen, color: 'teal' },
  group: { label: 'গ্রুপ আসন', Icon: Users, color: 'teal' },
  pending: { label: 'অপেক্ষমাণ', Icon: Hourglass, color: 'deep-gold' },
  sale: { label: 'ভর্তি চলছে', Icon: Tag, color: 'orange' },
} as const;

/** How it stands between a student and a course. */
export function CourseChip({ state }: { state: keyof typeof STATES }) {
  const { label, Icon, color } = STATES[state];
  return (
    <Pill color={color} icon={<Icon size={13} />}>
      {label}
    </Pill>
  );
}

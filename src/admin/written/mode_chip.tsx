/*
 * Shows an exam's mode as a coloured tag; unlisted modes read MCQ.
 */
import { Tag } from '../shared/tag';

const NAMES = new Map([
  ['WRITTEN', 'লিখিত'],
  ['MIXED', 'মিশ্র'],
]);

/** How an exam is taken. */
export const ModeChip = ({ mode }: { mode: string }) => (
  <Tag color={mode === 'MCQ' ? 'muted' : 'primary'}>{NAMES.get(mode) ?? 'MCQ'}</Tag>
);

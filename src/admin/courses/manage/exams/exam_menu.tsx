/*
 * Builds the menu button of an exam and decides which actions it offers. The entries are worked
 * out from the exam record on each render, and the chosen value goes to onChoose untouched, so the
 * caller does the work.
 */
import {
  Copy,
  EllipsisVertical,
  Eye,
  FilePenLine,
  FolderMinus,
  ListPlus,
  Rocket,
  ScrollText,
  Share2,
  SquarePen,
  Trash2,
} from 'lucide-react';
import { MenuButton, type MenuEntry } from '../../../../kit/layers/menu';
import type { JsonMap } from '../../../../util/parse';
import { isDraft } from '../../../exams/record/exam_record';
import { hasWrittenPart, isWrittenOnly } from '../../record/exam_kind';

/**
 * These values are also the keys of the handler tables in the exam hooks, so a name changed here
 * must change there too.
 */
export type ExamAction =
  | 'publish'
  | 'edit'
  | 'add'
  | 'viewq'
  | 'userview'
  | 'written'
  | 'share'
  | 'copy'
  | 'detach'
  | 'delete';

function entriesFor(exam: JsonMap): MenuEntry<ExamAction>[] {
  const hasMcq = !isWrittenOnly(exam);
  // Conditional entries turn into false when they don't apply, which keeps the order fixed. A
  // published exam with MCQs and no written part gets eight entries: publish and written drop out.
  const entries: (MenuEntry<ExamAction> | false)[] = [
    isDraft(exam) && { value: 'publish', label: 'প্রকাশ করুন (লাইভ)', icon: <Rocket size={18} /> },
    { value: 'edit', label: 'প্রশ্ন ও নিয়ম সম্পাদনা', icon: <SquarePen size={18} /> },
    { value: 'add', label: 'প্রশ্ন যোগ করুন', icon: <ListPlus size={18} /> },
    hasMcq && { value: 'viewq', label: 'সব প্রশ্ন এক পাতায়', icon: <ScrollText size={18} /> },
    hasMcq && { value: 'userview', label: 'শিক্ষার্থীর চোখে প্রশ্নপত্র', icon: <Eye size={18} /> },
    hasWrittenPart(exam) && {
      value: 'written',
      label: 'লিখিত খাতা, শিক্ষক ও ফল',
      icon: <FilePenLine size={18} />,
    },
    { value: 'share', label: 'শেয়ার লিংক ও অ্যাক্সেস', icon: <Share2 size={18} /> },
    { value: 'copy', label: 'লিংক কপি করুন', icon: <Copy size={18} /> },
    { value: 'detach', label: 'কোর্স থেকে সরাও', icon: <FolderMinus size={18} />, apart: true },
    { value: 'delete', label: 'পরীক্ষা মুছে দিন', icon: <Trash2 size={18} />, color: 'red' },
  ];
  // Comparing with false, rather than testing for truth, lets TypeScript narrow the result to real
  // entries.
  return entries.filter((entry) => entry !== false);
}

/** All that can be done with an exam of a course. */
export const ExamMenu = (props: { exam: JsonMap; onChoose: (action: ExamAction) => unknown }) => (
  <MenuButton
    icon={<EllipsisVertical size={20} />}
    label="ব্যবস্থাপনা"
    entries={entriesFor(props.exam)}
    onChoose={props.onChoose}
  />
);

/*
 * Builds the menu beside a script's total and carries out what is picked in it. The entries are
 * worked out anew on each render from the answers in the record and the state of the grading,
 * while a pick is checked against the grading as it stands at that moment. Skipping and leaving go
 * through the grading; the questions open in a sheet filled from the record already held.
 */
import {
  BookOpenText,
  CircleQuestionMark,
  EllipsisVertical,
  List,
  SkipForward,
} from 'lucide-react';
import { MenuButton, type MenuEntry } from '../../kit/layers/menu';
import { Column } from '../../kit/look/layout';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { asMap, asRecords } from '../../util/parse';
import type { ModeProps } from '../grading/mode_view';
import { QuestionText } from '../marks/question_text';
import { openTeacherGuide } from '../teacher_guide';

type Choice = 'questions' | 'skip' | 'guide' | 'leave';

/** What else can be done with a script that gets a total. */
export function TotalMenu({ grading, held }: ModeProps) {
  const page = usePage();
  const { busy } = useValue(grading.state);
  const answers = asRecords(held.record.answers);
  const entries: MenuEntry<Choice>[] = [
    {
      value: 'questions' as const,
      label: 'প্রশ্ন ও আদর্শ উত্তর',
      icon: <CircleQuestionMark size={20} />,
    },
    {
      value: 'skip' as const,
      label: 'এড়িয়ে যান',
      icon: <SkipForward size={20} />,
      disabled: busy,
    },
    { value: 'guide' as const, label: 'খাতা দেখার নিয়ম', icon: <BookOpenText size={20} /> },
    { value: 'leave' as const, label: 'তালিকায় ফিরুন', icon: <List size={20} />, disabled: busy },
  ].filter(({ value }) => {
    // With no answers in the record the sheet would come up empty, so its entry is dropped.
    if (value === 'questions') return answers.length > 0;
    // Only skipping depends on there being more than one script to go through; the other entries
    // pass here.
    return value !== 'skip' || !grading.isSingle;
  });
  // The guide comes first because it touches no script and may open whatever is held now. The
  // other choices act on the script this menu was drawn for.
  const choose = (choice: Choice) => {
    if (choice === 'guide') return openTeacherGuide();
    // A save that was on its way may have put another script on the table.
    if (grading.state.now.held !== held) return;
    if (choice === 'skip') return grading.skip();
    if (choice === 'leave') grading.leave();
    else
      void page.sheet(() => <Questions of={answers} />, {
        maxHeight: 0.75,
        label: 'প্রশ্ন ও আদর্শ উত্তর',
      });
  };
  return <MenuButton icon={<EllipsisVertical />} label="আরও" entries={entries} onChoose={choose} />;
}

const Questions = ({ of }: { of: ReturnType<typeof asRecords> }) => (
  <Column gap={14} padding={[4, 18, 24, 18]}>
    {of.map(({ id, question }) => (
      <Column key={id} gap={6}>
        <QuestionText question={asMap(question)} />
      </Column>
    ))}
  </Column>
);

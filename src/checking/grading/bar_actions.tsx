/*
 * Chooses the buttons of the marking page's bar from what is held and how much room there is. A
 * script that gets one total has its papers in a pane beside it, or in a sheet where the pane has
 * no room; otherwise the question paper opens by itself, if there is one. The pane's state is
 * shared through `paneOpen`, so the page that draws the pane follows the toggle here.
 */
import { BookOpen, PanelRightClose, PanelRightOpen, RotateCcw } from 'lucide-react';
import { Button, IconButton } from '../../kit/look/button';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { openQuestionPaper } from '../../widgets/question_paper/open_question_paper';
import type { Grading } from './grading';
import { isTotal } from './held_item';
import { paneOpen, togglePane, useRoomForPane } from './pane_open';
import { PaperPane } from './paper_pane';
import { ReturnDialog } from './return_dialog';

/** In the bar: what there is to read, and the way back to the student for a bad scan. */
export function BarActions({ grading }: { grading: Grading }) {
  const page = usePage();
  const { held, busy, setup } = useValue(grading.state);
  const isRoomy = useRoomForPane();
  const isPaneOpen = useValue(paneOpen);
  const openPane = () =>
    void page.sheet(() => <PaperPane grading={grading} isSheet />, { label: READING });
  // Reads the state at the moment of the press, not the one last drawn. The script is pinned in
  // `about` because another may be held by the time the dialog sends its reason; sendBack is told
  // which one was meant.
  const giveBack = () => {
    const { now } = grading.state;
    if (!now.held || now.busy) return;
    const about = now.held;
    void page.dialog<void>((close) => (
      <ReturnDialog send={(reason) => grading.sendBack(about, reason)} onDone={close} />
    ));
  };
  return (
    <>
      {isTotal(held) && isRoomy && (
        <Button
          kind="text"
          fit
          icon={isPaneOpen ? <PanelRightClose size={20} /> : <PanelRightOpen size={20} />}
          onPress={togglePane}
          data-key="pane-toggle"
        >
          {isPaneOpen ? 'প্রশ্ন/উত্তরপত্র লুকান' : 'প্রশ্ন/উত্তরপত্র দেখান'}
        </Button>
      )}
      {isTotal(held) && !isRoomy && (
        <IconButton icon={<BookOpen />} label={READING} onPress={openPane} data-key="pane-open" />
      )}
      {!isTotal(held) && setup.paper.length > 0 && (
        <IconButton
          icon={<BookOpen />}
          label="প্রশ্নপত্র"
          onPress={() => openQuestionPaper(page, setup.paper)}
        />
      )}
      {held && (
        <IconButton icon={<RotateCcw />} label="খাতা ফেরত দিন" disabled={busy} onPress={giveBack} />
      )}
    </>
  );
}

/**
 * Used by functions above that run only after the module has loaded.
 */
const READING = 'প্রশ্নপত্র ও উত্তরপত্র';

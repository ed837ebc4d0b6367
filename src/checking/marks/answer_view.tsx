import type { ModeProps } from '../grading/mode_view';
import { ScriptViewer } from '../grading/script_viewer';
import { AnswerPanel } from './answer_panel';
import { MarkingSplit } from './marking_split';

/** One answer of one student after the other: its pages, and the mark for it. */
export const AnswerView = ({ grading, held }: ModeProps) => (
  <MarkingSplit
    held={held}
    share={0.42}
    pages={<ScriptViewer grading={grading} held={held} />}
    marks={<AnswerPanel key={held.turn} grading={grading} held={held} />}
  />
);

import type { ModeProps } from '../grading/mode_view';
import { ScriptViewer } from '../grading/script_viewer';
import { MarkingSplit } from './marking_split';
import { WholeScriptPanel } from './whole_script_panel';

/** One student's whole script: its pages, and a mark for each question. */
export const WholeScriptView = ({ grading, held }: ModeProps) => (
  <MarkingSplit
    held={held}
    share={0.5}
    pages={<ScriptViewer grading={grading} held={held} />}
    marks={<WholeScriptPanel key={held.turn} grading={grading} held={held} />}
  />
);

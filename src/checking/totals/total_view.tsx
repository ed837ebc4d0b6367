import type { ModeProps } from '../grading/mode_view';
import { ScriptViewer } from '../grading/script_viewer';

/** The pages alone, for now. */
export const TotalView = (props: ModeProps) => <ScriptViewer {...props} />;

import { AnswerView } from '../marks/answer_view';
import { WholeScriptView } from '../marks/whole_script_view';
import { TotalView } from '../totals/total_view';
import type { Grading } from './grading';
import { type HeldItem, isTotal } from './held_item';

/**
 * How a way of marking is added: a view that gets these two, chosen below by what the item itself says.
 *
 * It shows `<ScriptViewer>` and, beside or below it, the marks (`MarkingSplit`, `PanelFrame`). What
 * the teacher enters for one item stands in a part of the view with `key={held.turn}`, so that the
 * next one begins anew; the viewer has no key, so that the pen stays in the hand.
 *
 * It gives back through `grading`, whose `state` it reads by `useValue`:
 * - `save({ send, hasArrived })` sends the marks by the request that `send` makes, all ink before them, and
 *   lays the next item on the table. It fails as the request does, and where the script has got other
 *   photos or marks meanwhile, which are then shown: say why, and keep what was entered.
 *   A total names `grading.skipped`, and asks for a next script unless `grading.isSingle`.
 * - `skip()`, `skip(note)` and `leave()` are the ways out; the page's bar gives scripts back.
 *
 * All of them heed the one flag `state.busy`, so a view only draws it: nothing happens twice, and nothing
 * that comes late hits the next script. Who asks the teacher something first looks, after the answer,
 * whether `state.now.held` is still the same. Keys are heard by `useMarkingKeys`.
 */
export interface ModeProps {
  grading: Grading;
  held: HeldItem;
}

/** What lies open, with the marks that it is to get. */
export function ModeView(props: ModeProps) {
  if (props.held.is === 'answer') return <AnswerView {...props} />;
  return isTotal(props.held) ? <TotalView {...props} /> : <WholeScriptView {...props} />;
}

import './totals.css';
import { useLayoutEffect, useState } from 'react';
import { useValue } from '../../kit/look/use_value';
import { PartFoot } from '../../kit/page/part_foot';
import { asFlag } from '../../util/parse';
import { useKeysOnPage } from '../grading/marking_keys';
import type { ModeProps } from '../grading/mode_view';
import { ScriptViewer } from '../grading/script_viewer';
import { NothingLeft } from './nothing_left';
import { ScriptTotal } from './script_total';
import { TotalPanel } from './total_panel';

/** A whole script, or a part of it, that gets one mark: the pages, with the pen in the hand, and the total. */
export function TotalView({ grading, held }: ModeProps) {
  const { meId } = useValue(grading.state);
  const box = useKeysOnPage(held.turn);
  const [total, setTotal] = useState(() => new ScriptTotal(grading, held, meId));
  if (total.held !== held) setTotal(new ScriptTotal(grading, held, meId));
  useLayoutEffect(() => total.followInk(), [total]);
  const isRead = asFlag(held.record.readonly);
  return (
    <div ref={box} className="total-view">
      <ScriptViewer
        grading={grading}
        held={held}
        // Where nothing is left to mark, a finger that scrolls must leave no ink.
        startDrawing={!isRead}
        hasTotal={!isRead}
      />
      <PartFoot>
        {isRead ? (
          <NothingLeft grading={grading} held={held} />
        ) : (
          <TotalPanel key={held.turn} grading={grading} total={total} />
        )}
      </PartFoot>
    </div>
  );
}

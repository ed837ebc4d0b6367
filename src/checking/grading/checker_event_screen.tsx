import './grading.css';
import { useEffect, useState } from 'react';
import { useValue } from '../../kit/look/use_value';
import { Page } from '../../kit/page/page';
import { useBackGuard, usePage } from '../../kit/page/page_context';
import type { SavedArgs } from '../../resume/resumable';
import { BarActions } from './bar_actions';
import { Grading } from './grading';
import { isTotal } from './held_item';
import { KeptPlace } from './kept_place';
import { LoadingView } from './loading_view';
import { ModeView } from './mode_view';
import { paneOpen, togglePane, useRoomForPane } from './pane_open';
import { PaperPane } from './paper_pane';
import { StartView } from './start_view';

interface Props {
  id: number;
  title?: string | null;
  /** Only this script. */
  submission?: number | null;
}

/** Where a teacher marks the scripts of one exam, one after the other. */
export function CheckerEventScreen({ id, title, submission = null }: Props) {
  const page = usePage();
  const [grading] = useState(() => new Grading({ examId: id, submission }, page));
  useEffect(() => {
    grading.start();
    return () => void grading.end();
  }, [grading]);
  // From a script the way back leads to the exam's list, and only from there off the page. Who had opened
  // this one script only, or can't wait for a save, leaves the page at once.
  useBackGuard(() => {
    const { held, busy } = grading.state.now;
    if (!held || busy || grading.isSingle) return false;
    grading.leave();
    return true;
  });
  const { held, error } = useValue(grading.state);
  const isRoomy = useRoomForPane();
  const hasPane = useValue(paneOpen) && isRoomy && isTotal(held);
  const isStart = !held && !grading.isSingle;

  return (
    <Page
      title={title ?? 'খাতা দেখা'}
      fill={!isStart}
      onPull={isStart ? grading.loadStats : undefined}
      actions={<BarActions grading={grading} />}
    >
      <div key={held?.turn} className="grading-shade" />
      {!grading.isSingle && (
        <KeptPlace seen={isStart}>
          <StartView grading={grading} title={title} />
        </KeptPlace>
      )}
      {!held && grading.isSingle && <LoadingView error={error} />}
      {held && (
        <div className="grading">
          <div className="grading-work">
            <ModeView grading={grading} held={held} />
          </div>
          {hasPane && (
            <div className="grading-pane">
              <PaperPane grading={grading} onClose={togglePane} />
            </div>
          )}
        </div>
      )}
    </Page>
  );
}

CheckerEventScreen.resumeAs = ({ id, title = null, submission = null }: Props) => ({
  id,
  title,
  sub: submission,
});
CheckerEventScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  title: saved.text('title', null),
  submission: saved.int('sub', null),
});

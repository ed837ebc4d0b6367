/*
 * Shows one page of a script in the marker, with the strip of page numbers below it when there are
 * several. The strip and the marker both move through the same index, and each move is passed on
 * to whoever opened the screen. Photos near the shown page are loaded along the way.
 */
import './pages_screen.css';
import { X } from 'lucide-react';
import { useEffect, useState } from 'react';
import { IconButton } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asText } from '../../util/parse';
import { PageMarker } from '../marker/page_marker';
import type { InkedPage } from '../model/inked_page';
import { loadPhotosAround } from '../picture/photo_cache';
import type { InkRequests } from '../saving/page_outbox';
import { PageStrip } from './page_strip';

export interface PagesScreenProps extends InkRequests {
  /**
   * Needs at least one page: the index falls back to 0 for an empty list, and the marker is then
   * handed no page.
   */
  pages: readonly InkedPage[];
  /** The page that it opens with. */
  initial: number;
  title: string;
  canDraw: boolean;
  startDrawing: boolean;
  meId: number | null;
  hasTotal?: boolean;
  /** A student reads their marked script: nobody counts which pages are still to be marked. */
  isResult?: boolean;
  /** Hears which page is shown, whenever it is another one. */
  onIndex: (index: number) => void;
}

/** A script's pages over the whole window, one at a time. */
export function PagesScreen(props: PagesScreenProps) {
  const { pages, isResult } = props;
  const page = usePage();
  // `initial` counts only at the first render and is kept in range: with three pages, 7 opens
  // index 2 and -1 opens index 0. `onIndex` is not called for this opening page.
  const [at, setAt] = useState(() => Math.max(0, Math.min(pages.length - 1, props.initial)));
  const last = pages.length - 1;
  // Runs at opening and after each move, but also whenever `pages` is a new array, so callers do
  // best to keep the same one.
  useEffect(() => {
    void loadPhotosAround(
      pages.map(({ url }) => asText(url)),
      at,
    );
  }, [pages, at]);

  // Does not check the range itself: `go` does so before calling it, and the strip disables its
  // arrows at the ends.
  const show = (index: number) => {
    setAt(index);
    props.onIndex(index);
  };
  // Tells the marker whether there was a page to go to: from index 2 of three pages, a step of 1
  // gives 3, so nothing moves and the answer is false.
  const go = (step: number) => {
    const next = at + step;
    if (next < 0 || next > last) return false;
    show(next);
    return true;
  };

  return (
    <div className="pages-screen">
      <Page
        fill
        title={
          <Text size={18} weight={400} lines={1} heading={1}>
            {`${props.title} — পাতা ${bn(at + 1)} / ${bn(pages.length)}`}
          </Text>
        }
        leading={<IconButton icon={<X />} label="বন্ধ করুন" onPress={() => page.close()} />}
        foot={last > 0 && <PageStrip {...{ pages, isResult }} current={at} onPick={show} />}
      >
        <PageMarker
          page={pages[at]!}
          canDraw={props.canDraw}
          startDrawing={props.startDrawing}
          onSave={props.onSave}
          onSaveInk={props.onSaveInk}
          onRead={props.onRead}
          onGone={props.onGone}
          scriptId={props.scriptId}
          meId={props.meId}
          hasTotal={props.hasTotal}
          onGo={go}
          multiPage={last > 0}
          hasPrev={at > 0}
          hasNext={at < last}
        />
      </Page>
    </div>
  );
}

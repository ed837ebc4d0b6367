import './script_viewer.css';
import { Maximize } from 'lucide-react';
import { useState } from 'react';
import { PageMarker } from '../../ink/marker/page_marker';
import { pageLabel } from '../../ink/model/page_ink';
import { openPagesFullscreen } from '../../ink/pages/open_pages';
import { PageStrip } from '../../ink/pages/page_strip';
import { Box } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { asText } from '../../util/parse';
import type { Grading } from './grading';
import type { HeldItem } from './held_item';

interface Props {
  grading: Grading;
  held: HeldItem;
  /** Opens with the pen in the hand. */
  startDrawing?: boolean;
  /** The marks written on the pages add up to the script's total. */
  hasTotal?: boolean;
}

/**
 * The photographed pages of what lies open, to be read and drawn on. It stays the same from one item to
 * the next, and with it the tool in the teacher's hand.
 */
export function ScriptViewer(props: Props) {
  const { grading, held, startDrawing = false, hasTotal } = props;
  const { setup, busy, meId } = useValue(grading.state);
  const [known, setKnown] = useState(held);
  const [at, setAt] = useState(0);
  const [visits, setVisits] = useState(0);
  if (held !== known) {
    setKnown(held);
    setAt(0);
  }

  const { pages } = held;
  const page = pages[at];
  if (!page) return <NoPages />;

  const last = pages.length - 1;
  const go = (step: number) => {
    if (!pages[at + step]) return false;
    setAt(at + step);
    return true;
  };
  const tools = {
    ...grading.inkRequestsOf(held),
    canDraw: setup.canAnnotate,
    meId,
    startDrawing,
    hasTotal,
  };
  const showAll = async () => {
    const shown = await openPagesFullscreen(pages, at, tools);
    if (grading.state.now.held !== held) return;
    setAt(Math.max(0, Math.min(last, shown)));
    // The new key makes a new marker, which reads the ink that was drawn in full screen.
    setVisits((count) => count + 1);
  };

  return (
    <div className="script-viewer">
      <div className="script-viewer-page">
        <PageMarker
          // Whether one may draw can be known later than the page.
          key={`${visits} ${setup.canAnnotate}`}
          {...tools}
          // A label that is written while the marks go out would be in none of them.
          isResting={busy}
          page={page}
          multiPage={last > 0}
          hasPrev={at > 0}
          hasNext={at < last}
          onGo={go}
          label={last > 0 ? pageLabel(at, pages.length) : null}
        />
        <button
          type="button"
          className="script-viewer-full"
          aria-label="পুরো পর্দায় দেখুন"
          title="পুরো পর্দায় দেখুন"
          data-key="page-fullscreen"
          disabled={busy}
          onClick={() => void showAll()}
        >
          <Maximize size={20} />
        </button>
      </div>
      <AboutPhoto flag={asText(page.quality_flag)} />
      {last > 0 && <PageStrip pages={pages} current={at} onPick={setAt} />}
      {page.question_order != null && (
        <Box background="surface" padding={[0, 12, 4, 12]}>
          <Text size={11.5} color="muted" align="center">
            {`এই পাতা প্রশ্ন ${asText(page.question_order)}-এর`}
          </Text>
        </Box>
      )}
    </div>
  );
}

const NoPages = () => (
  <div className="script-viewer-empty">
    <Text color="error" align="center">
      কোনো ছবি দেওয়া হয়নি — উত্তর দেননি ধরে নিয়ে ০ দিন।
    </Text>
  </div>
);

const FLAWS = new Map([
  ['BLUR', 'ছবিটি ঝাপসা হতে পারে'],
  ['DARK', 'ছবিটি অন্ধকার'],
  ['TINY', 'ছবিটি ছোট'],
]);

/** What is wrong with the photo. A flaw that this client doesn't know is still one. */
const AboutPhoto = ({ flag }: { flag: string }) =>
  flag && (
    <Box background="error-container" padding={[4, 12]} minHeight={8}>
      <Text size={13} color="on-error-container">
        {FLAWS.get(flag)}
      </Text>
    </Box>
  );

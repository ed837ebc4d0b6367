/*
 * Opens a marking desk over three generated page photos, in three variants: drawing allowed,
 * reading only, and pages already full of ink. Desk keeps the list of pages and the current
 * position, while PageMarker asks it to move and hands it the ink to save. Saved ink goes into one
 * object that is also reachable from the window; the pages themselves are not updated by it.
 */
import { useState } from 'react';
import { PageMarker } from '../src/ink/marker/page_marker';
import { type InkedPage, inkedPage } from '../src/ink/model/inked_page';
import { pageLabel } from '../src/ink/model/page_ink';
import { Button } from '../src/kit/look/button';
import { Column, Row } from '../src/kit/look/layout';
import { rootNavigator } from '../src/kit/page/navigator';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import type { JsonMap } from '../src/util/parse';
import { photoOfPage } from './photo_of_page';
import { Section } from './section';

/** A teacher's desk and a student's view of the same photographed pages. */
export function MarkedPages() {
  const page = usePage();
  return (
    <Section title="PageMarker">
      <Row gap={8} wrap>
        <Button fit small onPress={() => void page.push(<Desk canDraw />)}>
          খাতা দেখা
        </Button>
        <Button fit small onPress={() => void page.push(<Desk canDraw={false} />)}>
          দেখা খাতা
        </Button>
        {/* Nothing stays below it that would count in the measures. */}
        <Button fit small onPress={() => void rootNavigator.replaceAll(<Desk canDraw full />)}>
          ভরা খাতা
        </Button>
      </Row>
    </Section>
  );
}

/**
 * Differs from the `meId` of 7 given to PageMarker, so the ink on page 2 belongs to someone other
 * than the person marking.
 */
const COLLEAGUE = 4;
/**
 * `p` is a flat list of x and y in turn: these six numbers are the three points (0.1, 0.9), (0.3,
 * 0.91) and (0.5, 0.9).
 */
const THEIRS = {
  v: 1,
  strokes: [{ c: '#1F44B0', w: 0.004, p: [0.1, 0.9, 0.3, 0.91, 0.5, 0.9], a: COLLEAGUE }],
  texts: [{ k: 'm', s: '৭½', x: 0.85, y: 0.9, h: 0.06, c: '#1F44B0', a: COLLEAGUE }],
};

/** As much ink as a page ever gets: 400 strokes of 40 points, written in lines. */
const FULL = {
  v: 1,
  strokes: Array.from({ length: 400 }, (_, at) => ({
    c: '#D81B27',
    w: 0.004,
    p: Array.from({ length: 40 }, (_, step) => [
      0.05 + (at % 10) * 0.09 + step * 0.002,
      0.03 + Math.floor(at / 10) * 0.024 + 0.008 * Math.sin(step / 2 + at),
    ]).flat(),
  })),
};

/** The ink that was sent last, page by page, for the journeys to read. */
const sent: Record<number, JsonMap> = {};
// The window gets the same object that Desk writes to, so later saves show up there. Fill it, but
// do not replace it.
Object.assign(window, { sentInk: sent });

/**
 * Without `full` only page 2 carries ink. With it, all three share FULL, ten strokes to a row in
 * 40 rows: the last, number 399, lies around y 0.03 + 39 × 0.024 = 0.966, still on the page.
 */
const newPages = (full: boolean): InkedPage[] =>
  [1, 2, 3].map((id) =>
    inkedPage({
      id,
      url: photoOfPage(id),
      width: 900,
      height: 1200,
      annotations: full ? FULL : id === 2 ? THEIRS : null,
      ink_by: id === 2 ? [COLLEAGUE] : [],
    }),
  );

function Desk({ canDraw, full = false }: { canDraw: boolean; full?: boolean }) {
  const [pages] = useState(() => newPages(full));
  const [at, setAt] = useState(0);
  return (
    <Page title="খাতা" fill>
      <Column grow>
        <PageMarker
          page={pages[at]!}
          canDraw={canDraw}
          meId={7}
          startDrawing
          multiPage
          hasPrev={at > 0}
          hasNext={at < pages.length - 1}
          label={pageLabel(at, pages.length)}
          onSaveInk={async (id, strokes, texts) => {
            // A later save of the same page replaces the earlier one.
            sent[id] = { strokes, texts };
          }}
          onGo={(step) => {
            // A step off either end finds no page, such as index -1 or 3, and is refused with
            // false. This also keeps `at` valid for the `pages[at]!` above.
            if (!pages[at + step]) return false;
            setAt(at + step);
            return true;
          }}
        />
      </Column>
    </Page>
  );
}

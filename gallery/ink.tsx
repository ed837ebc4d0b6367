/*
 * Shows handwriting on page images in two ways: twelve blank pages opened in the fullscreen
 * viewers, and one page with a fixed set of strokes and texts drawn over a generated picture.
 * Positions are fractions of the page, x of its width and y of its height. The fixed ink is placed
 * by those fractions to meet the dark bar, the white paper and other ink, so picture and strokes
 * have to be changed together.
 */
import { useState } from 'react';
import { InkStroke } from '../src/ink/model/ink_stroke';
import { InkText } from '../src/ink/model/ink_text';
import { inkedPage } from '../src/ink/model/inked_page';
import { openMarkedPages, openPagesFullscreen } from '../src/ink/pages/open_pages';
import { AnnotatedPageImage } from '../src/ink/picture/annotated_page_image';
import { Chips } from '../src/kit/fields/chips';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { bn } from '../src/util/digits';
import { Value } from '../src/util/value';
import { Section } from './section';

/** A student's pages: to look at, to mark and to read. */
export function Ink() {
  const page = usePage();
  // Built once per mount, so both viewers get the same page objects. The twelve share one picture
  // and differ in their ids, 1 to 12.
  const [pages] = useState(() =>
    Array.from({ length: 12 }, (_, at) => inkedPage({ ...PAGE, id: at + 1 })),
  );
  return (
    <Section title="AnnotatedPageImage, PageStrip">
      <Row gap={8} wrap>
        <Button fit small onPress={() => void page.push(<MarkedPage />)}>
          দাগানো পাতা
        </Button>
        <Button
          fit
          small
          onPress={async () => {
            // Drawing is on from the start, but `onSaveInk` resolves without storing anything.
            const save = { canDraw: true, startDrawing: true, onSaveInk: async () => {} };
            // Pages are counted from 0 here: 1 opens the second page, and a result of 1 is shown
            // as page ২.
            const last = await openPagesFullscreen(pages, 1, save);
            showSnack(`শেষে পাতা ${bn(last + 1)}`);
          }}
        >
          পুরো পর্দায় দাগানো
        </Button>
        <Button fit small onPress={() => void openMarkedPages(pages, 3)}>
          পুরো পর্দায় পড়া
        </Button>
      </Row>
    </Section>
  );
}

/** White paper with one dark bar, and lines of writing below. */
const photo = `data:image/svg+xml,${encodeURIComponent(`
  <svg xmlns="http://www.w3.org/2000/svg" width="900" height="1200">
    <rect width="900" height="1200" fill="#fff"/>
    <rect x="90" y="120" width="720" height="60" fill="#202040"/>
    <g fill="none" stroke="#303060" stroke-width="5">${Array.from(
      { length: 10 },
      (_, line) =>
        `<path d="M90 ${560 + line * 60}q20 -40 40 0t40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0"/>`,
    ).join('')}</g>
  </svg>`)}`;

/**
 * The size must equal that of the SVG above, or the fractions of the strokes no longer fall on the
 * bar and the paper as planned.
 */
const PAGE = { id: 1, url: photo, width: 900, height: 1200 };

/** A straight line in the middle of the page's width or height, of 41 points. */
const line = (
  [x0, y0]: [number, number],
  [x1, y1]: [number, number],
  about: { color: string; width: number; highlight?: boolean },
) =>
  new InkStroke({
    ...about,
    points: Array.from({ length: 41 }, (_, at) => ({
      x: x0 + ((x1 - x0) * at) / 40,
      y: y0 + ((y1 - y0) * at) / 40,
    })),
  });

const RED = '#D81B27';
/**
 * Pen and marker have the same width, so what differs between them on screen comes from the colour
 * and `highlight`.
 */
const pen = { color: RED, width: 0.02 };
const marker = { color: '#1B8A3A', width: 0.02, highlight: true };

/**
 * `line` divides by 40 for its 41 points, so both ends are included. In the first stroke, point 0
 * has x 0.1, point 20 has 0.25, where the second pen crosses, and point 40 has 0.4. The last
 * stroke has a single point, the case of a pen that touches the paper without moving.
 */
const STROKES = [
  // Two pens cross at a quarter of the width.
  line([0.1, 0.3], [0.4, 0.3], pen),
  line([0.25, 0.2], [0.25, 0.4], pen),
  // Two markers cross at three quarters; the first one begins on the dark bar.
  line([0.75, 0.11], [0.75, 0.4], marker),
  line([0.6, 0.3], [0.9, 0.3], marker),
  new InkStroke({ ...pen, points: [{ x: 0.5, y: 0.3 }] }),
];

const label = (kind: 'm' | 'n', text: string, x: number, y: number) =>
  new InkText({ kind, text, at: { x, y }, height: 0.07, color: RED });

const TEXTS = [
  label('m', '৭½', 0.85, 0.5),
  label('m', '১০', 0.6, 0.5),
  label('n', 'ভালো হয়েছে, তবে উদাহরণ আরও দিতে হবে এবং সূত্রটি লিখতে হবে', 0.1, 0.7),
];

/**
 * The keys serve as the chips' values and labels too, so a new entry must also be added to the
 * list in MarkedPage. The marker runs from y 0.13, which is 156 of 1200 and inside the bar (120 to
 * 180), down to 0.25 on white paper, and so shows one stroke over both.
 */
const LIVE = {
  নেই: null,
  কলম: line([0.1, 0.45], [0.4, 0.45], pen),
  মার্কার: line([0.4, 0.13], [0.4, 0.25], marker),
};

function MarkedPage() {
  // A Value that stays the same object for the life of the page. The picture receives the object
  // itself, and a new stroke is written into it.
  const [live] = useState(() => new Value<{ stroke: InkStroke } | null>(null));
  const [shown, setShown] = useState<keyof typeof LIVE>('নেই');
  // The scaling is done around 25% and 30%, the point where the two pens cross, so the crossing
  // stays in place when the zoom goes from 1 to 8. The picture is told the zoom as well, since a
  // CSS transform alone would not let it know.
  const [zoom, setZoom] = useState(1);
  const [enhance, setEnhance] = useState(false);
  const show = (name: keyof typeof LIVE) => {
    const stroke = LIVE[name];
    setShown(name);
    // Null passes through as null and clears the live stroke; a stroke is wrapped in a new object
    // each time.
    live.now = stroke && { stroke };
  };
  return (
    <Page title="দাগানো পাতা">
      <ResponsiveCenter maxWidth={360} padding={0}>
        <Column gap={8}>
          <div style={{ overflow: 'hidden' }}>
            <div
              style={{ transform: `scale(${zoom})`, transformOrigin: '25% 30%' }}
              data-key="marked-page"
            >
              <AnnotatedPageImage
                page={PAGE}
                strokes={STROKES}
                texts={TEXTS}
                live={live}
                zoom={zoom}
                enhance={enhance}
              />
            </div>
          </div>
          <Chips
            label="চলমান দাগ"
            choices={(['নেই', 'কলম', 'মার্কার'] as const).map((name) => ({
              value: name,
              label: name,
            }))}
            value={shown}
            onChange={show}
          />
          <Button small onPress={() => setZoom(zoom === 1 ? 8 : 1)}>
            ৮ গুণ
          </Button>
          <Button small onPress={() => setEnhance(!enhance)}>
            গাঢ়
          </Button>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

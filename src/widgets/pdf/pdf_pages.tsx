/*
 * Lets a `PageColumn` fill a section that React itself leaves empty, and shows a badge with the
 * page being read. The column reports that page through `setShown`; a press on the badge asks for
 * a number and passes it to `goTo`.
 */
import { Maximize2 } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { usePress } from '../../kit/look/button';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { askForPage } from './jump_dialog';
import { PageColumn } from './page_column';
import type { PdfDocument } from './pdf_library';

/** A document's pages below each other, as wide as the view, to scroll, to zoom and to jump in. */
export function PdfPages({ document }: { document: PdfDocument }) {
  const page = usePage();
  const view = useRef<HTMLDivElement>(null);
  const [column, setColumn] = useState<PageColumn | null>(null);
  const [shown, setShown] = useState(1);
  const count = document.numPages;

  // For another document React runs the cleanup first, so the old column has let go of the view
  // before the new one fills it.
  useEffect(() => {
    const column = new PageColumn(document, view.current!, setShown);
    setColumn(column);
    return () => column.stop();
  }, [document]);

  const jump = async () => {
    const to = await askForPage(page, count);
    // `goTo` takes its page by `to - 1` without a check; `askForPage` has kept the number within 1
    // and `count`.
    if (to !== null) await column?.goTo(to);
  };
  const [, press] = usePress(jump);
  const badge = `${bn(shown)} / ${bn(count)}`;
  return (
    <>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it */}
      <section ref={view} className="pdf-scroll" tabIndex={0} aria-label="পিডিএফ" />
      {count > 1 ? (
        <button type="button" className="pdf-badge" title="পাতায় যান" onClick={press}>
          {badge}
          <Maximize2 size={13} />
        </button>
      ) : (
        <span className="pdf-badge">{badge}</span>
      )}
    </>
  );
}

import './page_strip.css';
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { IconButton } from '../../kit/look/button';
import { useValue } from '../../kit/look/use_value';
import { intoMiddle } from '../../kit/page/into_middle';
import { bn } from '../../util/digits';
import { asId } from '../../util/parse';
import { keysToPage } from '../marker/keys_to_page';
import { type InkedPage, watchInk } from '../model/inked_page';
import { hasInk } from '../model/page_ink';
import { unsentPages } from '../saving/ink_outbox';

interface Props {
  pages: readonly InkedPage[];
  current: number;
  onPick: (index: number) => void;
  /** The marks are final: it is only told where a teacher has drawn, not what is left. */
  isResult?: boolean;
}

/** The pages of a script by number: which one is shown, and which have been marked. */
export function PageStrip({ pages, current, onPick, isResult = false }: Props) {
  const list = useFollowing(current);
  const unsent = useValue(unsentPages);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only leaves the focus with the page
    <div className="page-strip" onMouseDown={leaveKeysWithPage}>
      <IconButton
        icon={<ChevronLeft />}
        label="আগের পাতা"
        disabled={current < 1}
        onPress={() => onPick(current - 1)}
      />
      <div ref={list} className="page-strip-list">
        {pages.map((page, at) => (
          <PageChip
            // biome-ignore lint/suspicious/noArrayIndexKey: a page is its place in the script.
            key={at}
            at={at}
            page={page}
            isUnsent={unsent.has(asId(page.id) ?? -1)}
            isCurrent={at === current}
            isResult={isResult}
            onPick={onPick}
          />
        ))}
      </div>
      {!isResult && <Seen pages={pages} />}
      <IconButton
        icon={<ChevronRight />}
        label="পরের পাতা"
        disabled={current >= pages.length - 1}
        onPress={() => onPick(current + 1)}
      />
    </div>
  );
}

/**
 * Who presses a number goes on marking: the next key is a pen's, or Enter for the marks, and doesn't press
 * that number again.
 */
function leaveKeysWithPage(event: React.MouseEvent<HTMLElement>): void {
  event.preventDefault();
  keysToPage(event.currentTarget);
}

/** Brings the page that is shown into the middle of the list whenever it is another one. */
function useFollowing(current: number) {
  const list = useRef<HTMLDivElement>(null);
  const shown = useRef(current);
  useEffect(() => {
    if (shown.current === current) return;
    shown.current = current;
    const chip = list.current?.children[current];
    if (chip) intoMiddle(list.current!, chip as HTMLElement);
  }, [current]);
  return list;
}

/** On how many of the pages a teacher has drawn. */
function Seen({ pages }: { pages: readonly InkedPage[] }) {
  const seen = useSyncExternalStore(
    (tell) => watchInk(pages, tell),
    () => pages.filter(({ ink }) => hasInk(ink.now)).length,
  );
  return (
    <span
      className="page-strip-seen"
      data-all={seen === pages.length || undefined}
      data-key="pages-seen"
    >
      {bn(seen)}/{bn(pages.length)} দেখা
    </span>
  );
}

interface ChipProps {
  at: number;
  page: InkedPage;
  /** Some of its ink waits for the line. */
  isUnsent: boolean;
  isCurrent: boolean;
  isResult: boolean;
  onPick: (index: number) => void;
}

function PageChip({ at, page, isUnsent, isCurrent, isResult, onPick }: ChipProps) {
  const isInked = hasInk(useValue(page.ink));
  const facts = [
    `পাতা ${bn(at + 1)}`,
    !isResult && (isInked ? 'দেখা হয়েছে' : 'দেখা বাকি'),
    isUnsent && 'কিছু দাগ এখনো যায়নি',
  ];
  const about = facts.filter(Boolean).join(' — ');
  return (
    <button
      type="button"
      className="page-chip"
      data-key={`page-chip-${at}`}
      data-inked={isInked || undefined}
      data-unsent={isUnsent || undefined}
      aria-current={isCurrent ? 'page' : undefined}
      aria-label={about}
      title={about}
      onClick={() => onPick(at)}
    >
      {bn(at + 1)}
    </button>
  );
}

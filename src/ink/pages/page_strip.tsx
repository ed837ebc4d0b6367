import './page_strip.css';
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { IconButton } from '../../kit/look/button';
import { useValue } from '../../kit/look/use_value';
import { intoMiddle } from '../../kit/page/into_middle';
import { bn } from '../../util/digits';
import { asId, type JsonMap } from '../../util/parse';
import { keysToPage } from '../marker/keys_to_page';
import { pageHasInk } from '../model/page_ink';
import { unsentPages } from '../saving/ink_outbox';

interface Props {
  /** Another list after each change of ink, for a marker writes it into the pages themselves. */
  pages: readonly JsonMap[];
  current: number;
  onPick: (index: number) => void;
  /** The marks are final: it is only told where a teacher has drawn, not what is left. */
  isResult?: boolean;
}

/** The pages of a script by number: which one is shown, and which have been marked. */
export function PageStrip({ pages, current, onPick, isResult = false }: Props) {
  const inked = pages.map(pageHasInk);
  const seen = inked.filter(Boolean).length;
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
        {inked.map((hasInk, at) => (
          <PageChip
            // biome-ignore lint/suspicious/noArrayIndexKey: a page is its place in the script.
            key={at}
            at={at}
            hasInk={hasInk}
            isUnsent={unsent.has(asId(pages[at]?.id) ?? -1)}
            isCurrent={at === current}
            isResult={isResult}
            onPick={onPick}
          />
        ))}
      </div>
      {!isResult && (
        <span
          className="page-strip-seen"
          data-all={seen === pages.length || undefined}
          data-key="pages-seen"
        >
          {bn(seen)}/{bn(pages.length)} দেখা
        </span>
      )}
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

interface ChipProps {
  at: number;
  hasInk: boolean;
  /** Some of its ink waits for the line. */
  isUnsent: boolean;
  isCurrent: boolean;
  isResult: boolean;
  onPick: (index: number) => void;
}

function PageChip({ at, hasInk, isUnsent, isCurrent, isResult, onPick }: ChipProps) {
  const facts = [
    `পাতা ${bn(at + 1)}`,
    !isResult && (hasInk ? 'দেখা হয়েছে' : 'দেখা বাকি'),
    isUnsent && 'কিছু দাগ এখনো যায়নি',
  ];
  const about = facts.filter(Boolean).join(' — ');
  return (
    <button
      type="button"
      className="page-chip"
      data-key={`page-chip-${at}`}
      data-inked={hasInk || undefined}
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

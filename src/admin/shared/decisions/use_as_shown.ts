import { useState } from 'react';
import { showSnack } from '../../../kit/layers/messenger';
import { useIsHere } from '../../../kit/page/is_here';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { HttpFailure } from '../../../util/failure';
import { isSameThing } from '../../../util/same';
import { surely } from '../../../util/surely';

const CHANGED = 'এর মধ্যে তথ্য বদলে গেছে, তাই কিছু পাঠানো হয়নি — নতুন তথ্য দেখে আবার চাপুন।';
const GONE = 'এটি আর এই তালিকায় নেই, তাই কিছু পাঠানো হয়নি।';

interface Shown<T, Row> {
  /** What its rows are, for telling them from others. */
  name: string;
  of: Load<T>;
  /** Loads the same, for who has left the page since the press. */
  read: () => Promise<T>;
  rows: (value: T) => readonly Row[];
  idOf: (row: Row) => unknown;
  /** What its card says and the decision is about; never what changes by itself. */
  facts: (row: Row) => unknown;
  /** Whose it is, for who reads of it elsewhere. */
  whose?: (row: Row) => string;
  /** Whether the card of a row that has gone stands on, and tells why. */
  stands?: (value: T) => boolean;
}

/**
 * For who decides about money or marks: a decision is about what the card shows. So the row is read again
 * right before one is sent. Where something else stands there by now nothing is sent, and the new card has a
 * `word` about that.
 */
export function useAsShown<T, Row>(shown: Shown<T, Row>) {
  const { name, of, read, rows, idOf, facts, whose, stands } = shown;
  const page = usePage();
  const isHere = useIsHere();
  const [words, setWords] = useState<ReadonlyMap<unknown, string>>(new Map());
  const tell = (row: Row, word: string) => {
    if (page.shown) showSnack([whose?.(row), word].filter(Boolean).join(': '));
  };
  const say = (row: Row, word: string) => {
    if (isHere()) setWords((now) => new Map(now).set(idOf(row), word));
    else if (word) tell(row, word);
  };
  const rowIn = (value: T, seen: Row) => rows(value).find((row) => idOf(row) === idOf(seen));
  const isStill = async (seen: Row): Promise<boolean> => {
    say(seen, '');
    const value = await of.newest().catch((failure: unknown) => {
      if (isGivenUp(failure)) return read();
      throw failure;
    });
    const now = rowIn(value, seen);
    if (now && isSameThing(facts(now), facts(seen))) return true;
    if (now) say(seen, CHANGED);
    else if (!isHere() || !stands?.(value)) tell(seen, GONE);
    return false;
  };
  return {
    word: (row: Row): string => words.get(idOf(row)) ?? '',
    /** Puts a word on the card; whoever has left it reads a message. */
    say,
    /** Whether it still is as its card shows it, for what is sent by other means. */
    isStill,
    /**
     * Sends what was decided about a row. Answers false where nothing was sent. Where the answer is lost, the
     * row tells whether it has worked.
     */
    decide: async (
      seen: Row,
      send: () => Promise<unknown>,
      hasWorked: (now: Row | undefined) => boolean,
    ): Promise<boolean> => {
      if (!(await isStill(seen))) return false;
      const look = (value: T) => hasWorked(rowIn(value, seen));
      await surely(`${name} ${String(idOf(seen))}`, send, read, look);
      return true;
    },
  };
}

/** The page shows something else by now, or has gone: what was pressed there still counts. */
const isGivenUp = (failure: unknown): boolean =>
  !(failure instanceof HttpFailure) || failure.kind === 'cancel';

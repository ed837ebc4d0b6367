import { useState } from 'react';
import { showSnack } from '../../../kit/layers/messenger';
import { useIsHere } from '../../../kit/page/is_here';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { isSameThing } from '../../../util/same';
import { surely } from '../../../util/surely';

const CHANGED = 'এর মধ্যে তথ্য বদলে গেছে, তাই কিছু পাঠানো হয়নি — নতুন তথ্য দেখে আবার চাপুন।';
const GONE = 'এটি আর এই তালিকায় নেই, তাই কিছু পাঠানো হয়নি।';

interface Shown<T, Row> {
  /** The kind of rows, by which their changes are told from others. */
  name: string;
  of: Load<T>;
  /**
   * Loads the rows in which a decision is looked for after a lost answer, where the page's own list can't
   * show it.
   */
  look?: () => Promise<T>;
  rows: (value: T) => readonly Row[];
  idOf: (row: Row) => unknown;
  /** The facts of a row that the decision is about; none that change by themselves. */
  facts: (row: Row) => unknown;
  /** The person that the row is about, named in messages for whoever has left the page. */
  whose?: (row: Row) => string;
  /** Whether the card of a row that has left the list stays, and says why. */
  stands?: (value: T) => boolean;
}

/**
 * For decisions about money or marks. Each is about the facts that the card shows, so the row is read again
 * right before the decision is sent. Where the facts have changed nothing is sent, and the card shows the new
 * ones with a `word` about that.
 */
export function useAsShown<T, Row>(shown: Shown<T, Row>) {
  const { name, of, rows, idOf, facts, whose, stands } = shown;
  const look = shown.look ?? of.newest;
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
    const value = await of.newest();
    const now = rowIn(value, seen);
    if (now && isSameThing(facts(now), facts(seen))) return true;
    if (now) say(seen, CHANGED);
    else if (!isHere() || !stands?.(value)) tell(seen, GONE);
    return false;
  };
  return {
    word: (row: Row): string => words.get(idOf(row)) ?? '',
    /** Shows a text on the row's card; as a message, if the person has left that page. */
    say,
    /** Whether a row is still as its card shows it, for decisions that are sent elsewhere. */
    isStill,
    /**
     * Sends a decision about a row. Answers false where nothing was sent. After a lost answer, `hasWorked`
     * tells from the row whether it has worked.
     */
    decide: async (
      seen: Row,
      send: () => Promise<unknown>,
      hasWorked: (now: Row | undefined) => boolean,
    ): Promise<boolean> => {
      if (!(await isStill(seen))) return false;
      await surely(`${name} ${String(idOf(seen))}`, send, look, (value) =>
        hasWorked(rowIn(value, seen)),
      );
      return true;
    },
  };
}

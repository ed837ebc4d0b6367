import { useState } from 'react';
import { showSnack } from '../../../kit/layers/messenger';
import { useIsHere } from '../../../kit/page/is_here';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { HttpFailure } from '../../../util/failure';
import { isSameThing } from '../../../util/same';

const CHANGED = 'এর মধ্যে তথ্য বদলে গেছে, তাই কিছু পাঠানো হয়নি — নতুন তথ্য দেখে আবার চাপুন।';
const GONE = 'এটি আর এই তালিকায় নেই, তাই কিছু পাঠানো হয়নি।';

interface Shown<T, Row> {
  of: Load<T>;
  /** Loads the same, for who has left the page since the press. */
  read: () => Promise<T>;
  rows: (value: T) => readonly Row[];
  idOf: (row: Row) => unknown;
  /** What its card says and the decision is about; never what changes by itself. */
  facts: (row: Row) => unknown;
  /** Said where the row has gone from the page; nothing where its card stays and says so. */
  gone?: string;
}

/**
 * For who decides about money or marks: a decision is about what the card shows. `isStill` reads the row
 * again, right before it is sent. Where something else stands there by now nothing may be sent, and the new
 * card has a `word` about that.
 */
export function useAsShown<T, Row>(shown: Shown<T, Row>) {
  const { of, read, rows, idOf, facts, gone = GONE } = shown;
  const page = usePage();
  const isHere = useIsHere();
  const [words, setWords] = useState<ReadonlyMap<unknown, string>>(new Map());
  const say = (row: Row, word: string) => {
    if (isHere()) setWords((now) => new Map(now).set(idOf(row), word));
    else if (word && page.shown) showSnack(word);
  };
  return {
    word: (row: Row): string => words.get(idOf(row)) ?? '',
    /** Puts a word on the card; whoever has left it reads a message. */
    say,
    isStill: async (seen: Row): Promise<boolean> => {
      say(seen, '');
      const value = await of.newest().catch((failure: unknown) => {
        if (isGivenUp(failure)) return read();
        throw failure;
      });
      const now = rows(value).find((row) => idOf(row) === idOf(seen));
      if (now && isSameThing(facts(now), facts(seen))) return true;
      if (now) say(seen, CHANGED);
      else if (gone && page.shown) showSnack(gone);
      return false;
    },
  };
}

/** The page shows something else by now, or has gone: what was pressed there still counts. */
const isGivenUp = (failure: unknown): boolean =>
  !(failure instanceof HttpFailure) || failure.kind === 'cancel';

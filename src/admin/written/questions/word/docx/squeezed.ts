/** A text whose runs of white space are cut to four characters. */
interface Squeezed {
  text: string;
  /** The place in the original text for a place in the short one. */
  origin: (at: number) => number;
}

/**
 * Shortens long runs of white space, on which patterns with several optional blanks would take forever. What
 * these patterns look at is kept: whether there is white space, whether it has a tab, and whether it ends in
 * three blanks.
 */
export function squeezed(long: string): Squeezed {
  let text = '';
  const short: number[] = [0];
  const origins: number[] = [0];
  const mark = (origin: number) => {
    short.push(text.length);
    origins.push(origin);
  };
  let last = 0;
  for (const { 0: run, index } of long.matchAll(/\s{2,}/g)) {
    text += long.slice(last, index);
    mark(index);
    last = index + run.length;
    let blanks = 0;
    while (' \u00A0'.includes(run.at(-1 - blanks) ?? '\t')) blanks += 1;
    if (run.includes('\t')) text += '\t';
    else {
      if (blanks < run.length) text += run[0];
      if (blanks >= 3) {
        mark(last - blanks);
        text += '   ';
      } else if (blanks === run.length) text += ' ';
    }
    mark(last);
  }
  text += long.slice(last);
  return {
    text,
    origin: (at) => {
      const piece = short.findLastIndex((start) => start <= at);
      return (origins[piece] ?? 0) + at - (short[piece] ?? 0);
    },
  };
}

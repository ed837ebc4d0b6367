/** A text in which no run of white space is longer than four characters. */
interface Squeezed {
  text: string;
  /** Where a place of the short text stands in the long one. */
  origin: (at: number) => number;
}

/**
 * Patterns with several optional blanks in a row take forever on a long run of them. They are tried
 * on this short form, which keeps what they look at: whether there is white space, whether it holds
 * a tab, and whether it ends in three blanks.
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

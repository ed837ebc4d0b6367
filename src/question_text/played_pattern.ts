/** Reads a character, or only looks around; or goes on in one of two ways, the first one first. */
type Move =
  { fits: (text: string, at: number) => boolean; reads: 0 | 1 } | { first: number; second: number };

/**
 * Kept from the time of loading, because `stepsTaken` replaces `exec` on the prototype with one
 * that calls `firstMatch`. Going through the replaced one here would never end.
 */
const { exec } = RegExp.prototype;
const fits = (pattern: RegExp, text: string) => exec.call(pattern, text) !== null;

/**
 * Where a pattern first matches, found as the engine finds it: from each place on it tries one way
 * after the other. `count` hears of each move.
 */
export function firstMatch(
  pattern: RegExp,
  text: string,
  from: number,
  count: (moves: number) => void,
): number | undefined {
  const moves = movesOf(pattern);
  const onlyHere = pattern.sticky || fits(/^\^[^|]*$/, pattern.source);
  // The end of the text is a place too: a pattern that reads nothing can match there.
  for (let at = from; at <= (onlyHere ? from : text.length); at++) {
    if (matches(moves, text, at, count)) return at;
  }
  return undefined;
}

/**
 * `untried` is a stack, so after a failure the latest choice is taken up first, as in
 * backtracking. Getting past the last move is a match; an empty stack means there is none from
 * this place.
 */
function matches(moves: Move[], text: string, from: number, count: (moves: number) => void) {
  const untried = [{ no: 0, at: from }];
  for (let way = untried.pop(); way; way = untried.pop()) {
    let { no, at } = way;
    while (true) {
      const move = moves[no];
      if (!move) return true;
      count(1);
      if ('first' in move) {
        // A `second` of 0 is no other way, just a jump.
        if (move.second) untried.push({ no: no + move.second, at });
        no += move.first;
      } else {
        if (!move.fits(text, at)) break;
        at += move.reads;
        no++;
      }
    }
  }
  return false;
}

const known = new Map<string, Move[]>();

/**
 * The same source with the same flags is read only once. The global and sticky flags are left out,
 * as they don't change the moves.
 */
function movesOf({ source, ignoreCase, dotAll, multiline }: RegExp): Move[] {
  const flags = `${ignoreCase ? 'i' : ''}${dotAll ? 's' : ''}${multiline ? 'm' : ''}`;
  const name = `/${source}/${flags}`;
  const moves = known.get(name) ?? read(source, flags);
  known.set(name, moves);
  return moves;
}

const LOOK_AROUND = /^(?:[$^]|\\[bB]|\(\?<?[=!](?:\\.|\[(?:\\.|[^\]\\])*\]|[^()\\])*\))/;
const CHARACTER = /^(?:\\u[\dA-Fa-f]{4}|\\x[\dA-Fa-f]{2}|\\.|\[(?:\\.|[^\]\\])*\]|[^()|])/;
const TIMES = /^(?:([*+?])|\{(\d+)(,?)(\d*)\})(\??)/;

function read(source: string, flags: string): Move[] {
  let rest = source;
  const take = (form: RegExp) => {
    const found = exec.call(form, rest);
    rest = rest.slice(found?.[0].length ?? 0);
    return found;
  };

  // Jumps are relative to their own place. `a|b` becomes four moves: a choice of +1 or +3, `a`, a
  // jump of +2 past the end, and `b`.
  const choice = (): Move[] => {
    const one = row();
    if (!take(/^\|/)) return one;
    const other = choice();
    return [
      { first: 1, second: one.length + 2 },
      ...one,
      { first: other.length + 1, second: 0 },
      ...other,
    ];
  };

  const row = (): Move[] => {
    const moves: Move[] = [];
    while (rest && !fits(/^[|)]/, rest)) moves.push(...repeated(part()));
    return moves;
  };

  const part = (): Move[] => {
    // This comes before groups and characters, since `$` and `\b` would also pass as a character.
    const place = take(LOOK_AROUND)?.[0];
    if (place) {
      const here = new RegExp(place, `${flags}y`);
      const looks = (text: string, at: number) => {
        // The test runs on the whole text from this place, not on a slice, so that a look behind
        // sees what comes before.
        here.lastIndex = at;
        return fits(here, text);
      };
      return [{ fits: looks, reads: 0 }];
    }
    if (take(/^\((?:\?:|\?<\w+>)?/)) {
      const group = choice();
      take(/^\)/);
      return group;
    }
    const one = new RegExp(`^${take(CHARACTER)![0]}$`, flags);
    return [{ fits: (text, at) => at < text.length && fits(one, text[at]!), reads: 1 }];
  };

  // Copies of the same moves can stand in a row because jumps are relative. `a{2,3}` becomes `a`,
  // `a`, a choice of +1 or +2, and `a`. `a*` becomes a choice of +1 or +3, `a`, and a jump of -2
  // back to the choice.
  const repeated = (moves: Move[]): Move[] => {
    const times = take(TIMES);
    if (!times) return moves;
    const [, sign, from, comma, to, lazy] = times;
    const least = sign ? Number(sign === '+') : Number(from);
    // `{2}` has no comma, so most equals least; `{2,}` has one but no upper number, so it has no
    // end.
    const most = sign ? (sign === '?' ? 1 : Infinity) : Number(to || (comma ? Infinity : from));
    const maybe = (inside: Move[]): Move[] => {
      const past = inside.length + 1;
      // A lazy repetition tries to go past first, a greedy one to go in first.
      return [lazy ? { first: past, second: 1 } : { first: 1, second: past }, ...inside];
    };
    const more =
      most === Infinity
        ? maybe([...moves, { first: -moves.length - 1, second: 0 }])
        : Array.from({ length: most - least }, () => maybe(moves)).flat();
    return [...Array.from({ length: least }, () => moves).flat(), ...more];
  };

  return choice();
}

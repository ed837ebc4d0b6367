import { Session } from 'node:inspector';
import { firstMatch } from './played_pattern';

/**
 * For unit tests: how much work some code does, in steps that are the same on every machine. The
 * engine tells how often each piece of script ran. What it does by itself, searching in texts and
 * matching patterns, is played here step by step. What explodes is ended, and took no end of steps.
 */
export function stepsTaken(work: () => void): number {
  played = 0;
  piecesRun();
  RegExp.prototype.exec = playedExec;
  for (const name of searches) Object.assign(String.prototype, { [name]: playedSearch(name) });
  try {
    work();
  } catch (failure) {
    if (played <= MOST) throw failure;
    return Infinity;
  } finally {
    RegExp.prototype.exec = exec;
    Object.assign(String.prototype, native);
  }
  return piecesRun() + played;
}

const MOST = 5_000_000;
let played = 0;

function play(steps: number): void {
  played += steps;
  if (played > MOST) throw new RangeError('Far too many steps');
}

const engine = new Session();
engine.connect();
engine.post('Profiler.enable');
// Before the code under test first runs: of what has run already only whole functions are counted.
engine.post('Profiler.startPreciseCoverage', { callCount: true, detailed: true });

/** How many pieces of script ran since this was last asked, without those that play the engine. */
function piecesRun(): number {
  let count = 0;
  engine.post('Profiler.takePreciseCoverage', (failure, { result }) => {
    if (failure) throw failure;
    for (const { url, functions } of result) {
      if (/steps_taken|played_pattern/.test(url)) continue;
      for (const { ranges } of functions) for (const range of ranges) count += range.count;
    }
  });
  return count;
}

const { exec } = RegExp.prototype;
const { indexOf, includes, lastIndexOf, replaceAll, split, trim, trimEnd, trimStart } =
  String.prototype;
const native = { indexOf, includes, lastIndexOf, replaceAll, split, trim, trimEnd, trimStart };
const searches = Object.keys(native) as (keyof typeof native)[];

/** It reads the whole text, but for `indexOf`, which begins and ends where it is told. */
function playedSearch(name: keyof typeof native) {
  return function (this: string, ...given: unknown[]) {
    const found = Reflect.apply(native[name], this, given);
    const from = name === 'indexOf' ? Number(given[1] ?? 0) : 0;
    const end = name === 'indexOf' && found >= 0 ? found : this.length;
    play(Math.max(1, end - from));
    return found;
  };
}

function playedExec(this: RegExp, text: string): RegExpExecArray | null {
  const from = this.global || this.sticky ? this.lastIndex : 0;
  const at = firstMatch(this, text, from, play);
  const found = exec.call(this, text);
  if (found?.index !== at) throw new Error(`${this} was not played as the engine matches it`);
  return found;
}

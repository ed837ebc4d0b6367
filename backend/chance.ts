/** Luck for demo records: from 0 to 1, the same in every world. */
export function chance(a: number, b: number): number {
  const wave = Math.sin(a * 127.1 + b * 311.7) * 43758.5453;
  return wave - Math.floor(wave);
}

/** Luck for a test that tries many ways: numbers from 0 to 1, the same ones for the same seed. */
export function luckOf(seed: number): () => number {
  let state = (seed * 48271) % 2147483647 || 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/** One of these, each with as much of a chance as its figure says. */
export function oneOf<T>(luck: () => number, things: readonly (readonly [chance: number, T])[]): T {
  let left = luck() * things.reduce((sum, [chance]) => sum + chance, 0);
  const found = things.find(([chance]) => {
    left -= chance;
    return left < 0;
  });
  return (found ?? things.at(-1)!)[1];
}

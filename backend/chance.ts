/** Luck for demo records: from 0 to 1, the same in every world. */
export function chance(a: number, b: number): number {
  const wave = Math.sin(a * 127.1 + b * 311.7) * 43758.5453;
  return wave - Math.floor(wave);
}

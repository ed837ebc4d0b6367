/** How many SMS a text takes, as the phone networks count. */
export function seg(text: string): { characters: number; segments: number; unicode: boolean } {
  const characters = [...text].length;
  const unicode = /[^\0-\x7f]/.test(text);
  const [single, part] = unicode ? [70, 67] : [160, 153];
  const segments = characters <= single ? Math.min(characters, 1) : Math.ceil(characters / part);
  return { characters, segments, unicode };
}

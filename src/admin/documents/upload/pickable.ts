const MB = 1024 * 1024;

/** Until the backend says otherwise. */
export const PDF_LIMIT = 200 * MB;
export const PICTURE_LIMIT = 12 * MB;

export const endingsOf = (kind: string): string[] =>
  kind === 'pdf' ? ['pdf'] : ['png', 'jpg', 'jpeg', 'webp'];

/** A picker may offer any file, whatever it was asked for. */
export const hasEnding = ({ name }: File, kind: string): boolean =>
  endingsOf(kind).some((ending) => name.toLowerCase().endsWith(`.${ending}`));

/** Why a file can't be taken, or nothing. */
export function faultOf(file: File, kind: string, limit: number): string | null {
  if (!hasEnding(file, kind)) {
    return kind === 'pdf' ? 'এটি PDF নয় — PDF ফাইল বেছে নিন' : 'PNG, JPG বা WEBP ছবি বেছে নিন';
  }
  if (file.size === 0) return 'ফাইলটি খালি — অন্য ফাইল বেছে নিন';
  return file.size > limit ? `ফাইল বড় — সর্বোচ্চ ${Math.trunc(limit / MB)}MB` : null;
}

/** Many PDFs at once: those that go up, and those that are left out. */
export function sorted(files: readonly File[], limit: number) {
  const whole = files.filter((file) => hasEnding(file, 'pdf') && file.size > 0);
  return {
    batch: whole.filter(({ size }) => size <= limit),
    tooLarge: whole.filter(({ size }) => size > limit),
    unfit: files.filter((file) => !whole.includes(file)),
  };
}

/** The title of a document that has none but its file's name. */
export const titleOf = (name: string): string =>
  name
    .replace(/\.pdf$/i, '')
    .replaceAll('_', ' ')
    .trim() || name;

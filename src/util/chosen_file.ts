import { endingOf } from './file_type';

/** What somebody may be asked for. */
export type FileKind = 'pdf' | 'image';

const ENDINGS = { pdf: ['pdf'], image: ['png', 'jpg', 'jpeg', 'webp'] };
const REFUSALS = {
  pdf: 'এটি PDF নয় — PDF ফাইল বেছে নিন',
  image: 'PNG, JPG বা WEBP ছবি বেছে নিন',
};

/**
 * What a file is, as the ending of its name: messengers hand on a PDF without one. Then its type says it,
 * and where the phone doesn't know that either, its first bytes. Empty where nothing tells.
 */
async function formOf(file: File): Promise<string> {
  const ending = endingOf(file.name);
  if (ending) return ending;
  if (file.type && file.type !== 'application/octet-stream') return file.type.replace(/.*\//, '');
  const start = await file
    .slice(0, 5)
    .text()
    .catch(() => '');
  return start === '%PDF-' ? 'pdf' : '';
}

/** Whether a file is what was asked for: a picker may offer any. Where nothing tells, it may be a photo. */
export async function isOneOf(file: File, ...kinds: FileKind[]): Promise<boolean> {
  const form = await formOf(file);
  return form ? kinds.some((kind) => ENDINGS[kind].includes(form)) : kinds.includes('image');
}

/** A file under a name with the ending of its kind, for whoever tells files apart by that. */
export async function withEnding(file: File): Promise<File> {
  const ending = endingOf(file.name) ? '' : await formOf(file);
  return ending ? new File([file], `${file.name}.${ending}`, { type: file.type }) : file;
}

export interface FileLimit {
  /** The largest file that is taken, in bytes. */
  most: number;
  /** What is said of a larger one. */
  tooLarge: string;
  /** Also pictures of kinds that not every browser can show. */
  anyPicture?: boolean;
}

/** Why a chosen file can't be taken, or nothing. */
export async function refusalOf(
  file: File,
  kind: FileKind,
  { most, tooLarge, anyPicture = false }: FileLimit,
): Promise<string | null> {
  const isPicture = anyPicture && kind === 'image' && file.type.startsWith('image/');
  if (!isPicture && !(await isOneOf(file, kind))) return REFUSALS[kind];
  if (file.size === 0) return 'ফাইলটি খালি — অন্য ফাইল বেছে নিন';
  return file.size > most ? tooLarge : null;
}

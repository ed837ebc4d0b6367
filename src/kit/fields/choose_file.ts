import { pickFile } from '../../device/file_picker';
import { type FileKind, type FileLimit, refusalOf } from '../../util/chosen_file';
import { showSnack } from '../layers/messenger';

/** For a list of endings, some galleries offer only what has the first of them. */
const ACCEPT = { pdf: '.pdf', image: 'image/*' };

/** Lets the person choose a PDF or a picture. One that can't be taken is refused, and counts as none. */
export async function chooseFile(kind: FileKind, limit: FileLimit): Promise<File | null> {
  const file = await pickFile(ACCEPT[kind]);
  const refusal = file && (await refusalOf(file, kind, limit));
  if (refusal) showSnack(refusal);
  return refusal ? null : file;
}

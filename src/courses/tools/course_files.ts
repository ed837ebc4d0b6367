import { asId, asInt, asRecords, asText, type JsonMap } from '../../util/parse';
import { sizeLabel } from '../../widgets/pdf/file_size';

/** Files that stand together. Those in no folder have none of its names. */
export interface FileGroup {
  /** What the group is opened by. */
  key: number | '#loose';
  name: string;
  description: string;
  files: JsonMap[];
}

/** A course's files by folder, those in none at the end. A folder without files is left out. */
export function fileGroups(files: JsonMap[], folders: JsonMap[]): FileGroup[] {
  const known = asRecords(folders);
  const folderOf = (file: JsonMap) => asId(file.folder_id);
  const loose = files.filter((file) => !known.some(({ id }) => id === folderOf(file)));
  return [
    ...known.map((folder) => ({
      key: folder.id,
      name: asText(folder.name),
      description: asText(folder.description).trim(),
      files: files.filter((file) => folderOf(file) === folder.id),
    })),
    { key: '#loose' as const, name: 'অন্যান্য', description: '', files: loose },
  ].filter(({ files }) => files.length > 0);
}

/** What a file is, in the words of whoever added it, or else its kind and size. */
export function fileLine(file: JsonMap): string {
  const description = asText(file.description).trim();
  if (description) return description;
  if (file.kind === 'link') return 'বাইরের লিংক';
  const kind = (asText(file.kind) || 'pdf').toUpperCase();
  const size = asInt(file.size_kb) ?? 0;
  return size < 1 ? kind : `${kind} • ${sizeLabel(size)}`;
}

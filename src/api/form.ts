import { fileType } from '../util/file_type';

/** A file as a part of a request, typed by its name. */
export const filePart = (bytes: Uint8Array<ArrayBuffer>, name: string): File =>
  new File([bytes], name, { type: fileType(name) ?? 'application/octet-stream' });

/** A multipart body with its parts in the given order; a part without a value is left out. */
export function form(parts: Record<string, string | number | File | null | undefined>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(parts)) {
    if (value != null) body.append(name, typeof value === 'number' ? String(value) : value);
  }
  return body;
}

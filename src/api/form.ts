/** The files that the client sends. */
const TYPES = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['webp', 'image/webp'],
  ['pdf', 'application/pdf'],
  ['csv', 'text/csv'],
  ['txt', 'text/plain'],
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
]);

export function filePart(bytes: Uint8Array<ArrayBuffer>, name: string): File {
  const extension = name.split('.').at(-1)?.toLowerCase() ?? '';
  return new File([bytes], name, { type: TYPES.get(extension) ?? 'application/octet-stream' });
}

/** A multipart body with its parts in the given order; a part without a value is left out. */
export function form(parts: Record<string, string | number | File | null | undefined>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(parts)) {
    if (value != null) body.append(name, typeof value === 'number' ? String(value) : value);
  }
  return body;
}

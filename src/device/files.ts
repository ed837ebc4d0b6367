const named = (e: unknown) => (e instanceof DOMException ? e.name : '');

/** Lets the user save a file. False when the user chose no place. */
export async function saveBytes(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<boolean> {
  if (window.showSaveFilePicker) {
    try {
      const place = await window.showSaveFilePicker({ suggestedName: name });
      const file = await place.createWritable();
      await file.write(bytes);
      await file.close();
      return true;
    } catch (e) {
      if (named(e) === 'AbortError') return false;
      // The tap was too long ago to ask for a place: download instead.
      if (named(e) !== 'SecurityError') throw e;
    }
  }
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([bytes]));
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return true;
}

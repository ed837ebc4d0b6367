/**
 * Lets the person choose a file with one of these endings. Call it within the tap. Older browsers
 * don't say that nobody chose: the promise then stays open, so nothing may wait for it.
 */
export function pickFile(...endings: string[]): Promise<File | null> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = endings.map((ending) => `.${ending}`).join(',');
  const chosen = new Promise<File | null>((resolve) => {
    input.onchange = () => resolve(input.files?.[0] ?? null);
    input.oncancel = () => resolve(null);
  });
  input.click();
  return chosen;
}

/** The file's bytes in Base64. The browser works it out beside the page, which goes on. */
export function inBase64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => {
      const address = String(reader.result);
      resolve(address.slice(address.indexOf(',') + 1));
    };
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

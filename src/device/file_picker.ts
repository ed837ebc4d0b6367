/** The browser clears an input that nobody holds out of its memory, and what is chosen meanwhile is lost. */
const held = new Set<HTMLInputElement>();

/**
 * Lets the person choose files, in their order. Call it within the tap. Older browsers don't say that
 * nobody chose: the promise then stays open, so nothing may wait for it.
 */
export function pickFiles(
  how: Partial<Pick<HTMLInputElement, 'accept' | 'capture' | 'multiple'>>,
): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', ...how });
  held.add(input);
  return new Promise((resolve) => {
    const end = () => {
      held.delete(input);
      resolve([...(input.files ?? [])]);
    };
    input.onchange = end;
    input.oncancel = end;
    input.click();
  });
}

/** Lets the person choose one file, as `pickFiles` does with several. */
export async function pickFile(accept: string): Promise<File | null> {
  const [file] = await pickFiles({ accept });
  return file ?? null;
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

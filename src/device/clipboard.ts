/** Puts the text on the clipboard; rejects when the platform refuses. */
export async function writeClipboard(text: string): Promise<void> {
  await navigator.clipboard.writeText(text);
}

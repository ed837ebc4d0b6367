/*
 * Saves a file through the phone's dialog: the bytes cross first, in pieces under one id, then
 * `save` asks for the place.
 */
import { registerPlugin } from '@capacitor/core';

interface SaveDialog {
  add(part: { id: number; first: boolean; piece: string }): Promise<void>;
  save(file: { id: number; name: string }): Promise<{ saved: boolean }>;
}

const saveDialog = registerPlugin<SaveDialog>('SaveDialog');

/** How many bytes go over the bridge to the phone's native side at once. */
const PIECE = 300_000;

let lastId = 0;

export async function saveBytes(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<boolean> {
  const id = ++lastId;
  // Awaiting each piece keeps them in order. The test for 0 sends an empty file as one empty
  // piece.
  for (let at = 0; at === 0 || at < bytes.length; at += PIECE) {
    const piece = base64(bytes.subarray(at, at + PIECE));
    await saveDialog.add({ id, first: at === 0, piece });
  }
  return (await saveDialog.save({ id, name })).saved;
}

const base64 = (bytes: Uint8Array): string =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));

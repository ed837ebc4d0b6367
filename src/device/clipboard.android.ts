import { Clipboard } from '@capacitor/clipboard';

/** A web view may refuse its own clipboard. */
export const writeClipboard = (text: string): Promise<void> => Clipboard.write({ string: text });

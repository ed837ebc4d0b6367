import { openOutside } from '../../device/links';
import { showSnack } from '../../kit/layers/messenger';
import { asText, isMap, type JsonMap } from '../../util/parse';

/** Everything else is a picture. */
export const isPdf = ({ kind }: JsonMap): boolean => kind === 'pdf';

export const firstPaperPdf = (files: readonly unknown[]): JsonMap | undefined =>
  files.filter(isMap).find(isPdf);

/** Hands a file of a question paper to the phone's own browser. */
export function openPaperExternally({ url }: JsonMap): void {
  const address = asText(url);
  const isOpen = /^https?:/i.test(address) && openOutside(address);
  if (!isOpen) showSnack('PDF খোলা গেল না — আবার চেষ্টা করুন।');
}

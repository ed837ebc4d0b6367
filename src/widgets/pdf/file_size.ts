import { bn } from '../../util/digits';

const KB = 1024;
const MB = KB * KB;

/** How much of a PDF has come, in round figures: ‘৩ MB’. */
export const pdfMb = (bytes: number): string =>
  bn(bytes >= MB ? `${Math.round(bytes / MB)} MB` : `${Math.round(bytes / KB)} KB`);

/** A file's size as lists tell it, in ASCII digits: ‘640 KB’, ‘1.3 MB’. */
export const sizeLabel = (kilobytes: number): string =>
  kilobytes < KB ? `${kilobytes} KB` : `${(kilobytes / KB).toFixed(1)} MB`;

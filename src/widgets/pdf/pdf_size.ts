import { bn } from '../../util/digits';

const KB = 1024;
const MB = KB * KB;

/** How much of a file there is, in round figures: ‘৩ MB’. */
export const pdfMb = (bytes: number): string =>
  bn(bytes >= MB ? `${Math.round(bytes / MB)} MB` : `${Math.round(bytes / KB)} KB`);
